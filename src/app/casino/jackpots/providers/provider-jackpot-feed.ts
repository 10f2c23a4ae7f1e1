import { inject } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { MessageUtilService } from '../../../core/push/message-util-service';
import type { PushFrame } from '../../../core/push/push-frame';
import { VudoApi } from '../../../core/requests/vudo-api';
import { responseOrNull } from '../../../core/session/response-of';

/** Jackpot values by the provider's own field names. */
export type ProviderJackpotData = Readonly<Record<string, unknown>>;

/** Fields that are only needed for the transport. */
const TRANSPORT_FIELDS = ['COMMAND', 'ZIP', 'rmqExchange', 'rmqMessageTtl', 'rmqRoutingKey'];

/** These endpoints require a content type, although the requests have no body. */
export const JSON_REQUEST_OPTIONS = { headers: { 'Content-Type': 'application/json; charset=UTF-8' } };

/** The latest jackpot values of one provider: loaded at startup, then updated by pushes. */
export abstract class ProviderJackpotFeed {
  protected readonly api = inject(VudoApi);
  private readonly messages = inject(MessageUtilService);
  private readonly jackpotData = new BehaviorSubject<ProviderJackpotData | null>(null);

  async loadInitialJackpotData(): Promise<void> {
    if (!this.isEnabled()) return;
    const data = await responseOrNull(this.fetchJackpot());
    // A push that arrived in the meantime is newer.
    if (data && !this.getJackpotData()) this.publishJackpotData(this.formatData(this.destructData(data)));
  }

  /** The bodies of these commands are never compressed. */
  updateData({ body }: PushFrame): void {
    const message = body ? this.messages.decodeMessage<{ data?: ProviderJackpotData }>(body, false) : null;
    if (message?.data) this.publishJackpotData(this.formatData(this.destructData(message.data)));
  }

  publishJackpotData(data: ProviderJackpotData): void {
    this.jackpotData.next(data);
  }

  getJackpotData(): ProviderJackpotData | null {
    return this.jackpotData.value;
  }

  getJackpotDataAsObs(): Observable<ProviderJackpotData | null> {
    return this.jackpotData.asObservable();
  }

  destructData(data: ProviderJackpotData): ProviderJackpotData {
    return Object.fromEntries(Object.entries(data).filter(([name]) => !TRANSPORT_FIELDS.includes(name)));
  }

  formatData(data: ProviderJackpotData): ProviderJackpotData {
    const fields = Object.entries(data).map(([name, value]) => [
      name,
      value === 'null' ? null : this.formatField(name, value),
    ]);
    return Object.fromEntries(fields);
  }

  protected abstract isEnabled(): boolean;

  protected abstract fetchJackpot(): Observable<ProviderJackpotData>;

  protected formatField(_name: string, value: unknown): unknown {
    return value;
  }
}

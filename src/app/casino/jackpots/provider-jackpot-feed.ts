import { inject } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { MessageUtilService } from '../../core/push/message-util-service';
import type { PushFrame } from '../../core/push/push-frame';

/** A provider's jackpot values by name, as the provider names them. */
export type ProviderJackpotData = Readonly<Record<string, unknown>>;

/** Fields that only served the transport. */
const TRANSPORT_FIELDS = ['COMMAND', 'ZIP', 'rmqExchange', 'rmqMessageTtl', 'rmqRoutingKey'];

/** The last jackpot values of one provider. */
export abstract class ProviderJackpotFeed {
  private readonly messages = inject(MessageUtilService);
  private readonly jackpotData = new BehaviorSubject<ProviderJackpotData | null>(null);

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

  protected destructData(data: ProviderJackpotData): ProviderJackpotData {
    return Object.fromEntries(Object.entries(data).filter(([name]) => !TRANSPORT_FIELDS.includes(name)));
  }

  protected formatData(data: ProviderJackpotData): ProviderJackpotData {
    const fields = Object.entries(data).map(([name, value]) => [
      name,
      value === 'null' ? null : this.formatField(name, value),
    ]);
    return Object.fromEntries(fields);
  }

  protected formatField(_name: string, value: unknown): unknown {
    return value;
  }
}

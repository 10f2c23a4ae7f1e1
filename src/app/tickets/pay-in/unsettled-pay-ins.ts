import { Service, inject } from '@angular/core';
import { Storage } from '../../core/session/storage';
import { UserInfoService } from '../../core/user/user-info-service';
import type { Ticket } from '../slip/ticket';
import type { TicketProcessor } from '../slip/ticket-processor';

interface PayIn {
  readonly uuid: string;
  /** Who bet on what with what stake; the odds may have moved since. */
  readonly bet: string;
}

const STORAGE_KEY = 'unsettled-payins';

/**
 * Pay-ins of which nobody knows yet whether the platform has taken them: a lost answer, a restart. The same
 * bet goes out again under the same uuid, by which the platform knows one ticket from two.
 */
@Service()
export class UnsettledPayIns {
  private readonly storage = inject(Storage);
  private readonly userInfo = inject(UserInfoService);
  private readonly payIns = new Map<string, PayIn>();
  private readonly loaded = this.load();

  constructor() {
    // A slip that two tabs pay in at the same time is one bet, too.
    this.storage.onOtherTab([STORAGE_KEY], () => {
      this.payIns.clear();
      void this.load();
    });
  }

  whenLoaded(): Promise<void> {
    return this.loaded;
  }

  /** The uuid of this very bet, if it is unsettled. */
  uuidOf(processor: TicketProcessor): string | undefined {
    const payIn = this.payIns.get(processor.getStorageKey());
    return payIn?.bet === this.betOf(processor.getTicket()) ? payIn.uuid : undefined;
  }

  has(uuid: string | null | undefined): boolean {
    return [...this.payIns.values()].some((payIn) => payIn.uuid === uuid);
  }

  add(processor: TicketProcessor, uuid: string): void {
    this.payIns.set(processor.getStorageKey(), { uuid, bet: this.betOf(processor.getTicket()) });
    this.save();
  }

  settle(uuid: string | null | undefined): void {
    for (const [draft, payIn] of this.payIns) if (payIn.uuid === uuid) this.payIns.delete(draft);
    this.save();
  }

  private async load(): Promise<void> {
    const stored = await this.storage.get<[string, PayIn][]>(STORAGE_KEY);
    if (!Array.isArray(stored)) return;
    for (const [draft, payIn] of stored) if (!this.payIns.has(draft)) this.payIns.set(draft, payIn);
  }

  private save(): void {
    this.storage
      .set(STORAGE_KEY, [...this.payIns])
      .catch((error) => console.warn('An unsettled pay-in is not stored', error));
  }

  /** Another user's ticket, or one for a shop, is not this one. */
  private betOf({ payin, systems }: Ticket): string {
    const user = this.userInfo.iUserInfoData.value?.uuid;
    const parts = Array.from(systems.values(), ({ hits, matches }) => [
      hits,
      ...Array.from(matches.values(), ({ code, tipTypes }) => [
        code,
        ...Array.from(tipTypes, ([key, { specialValue }]) => [key, specialValue]),
      ]),
    ]);
    return JSON.stringify([user, payin, ...parts]);
  }
}

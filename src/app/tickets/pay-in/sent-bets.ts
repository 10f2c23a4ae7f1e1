import { Service, inject } from '@angular/core';
import { Storage } from '../../core/session/storage';
import { UserInfoService } from '../../core/user/user-info-service';
import type { Ticket } from '../slip/ticket';
import { betUuid } from './bet-uuid';

interface SentBet {
  readonly uuid: string;
  readonly isBetBuilder: boolean;
  readonly user?: string;
  readonly sentAt: number;
  /** If refused, the same bet gets another uuid next time, in every tab. */
  readonly isRefused?: boolean;
}

const STORAGE_KEY = 'sent-bets';
/** If the platform has not accepted a bet after this time in milliseconds, it never will. */
const LONGEST_WAY = 24 * 3_600_000;

/** Creates the uuids of sent bets, and stores these bets until their result is known. */
@Service()
export class SentBets {
  private readonly storage = inject(Storage);
  private readonly userInfo = inject(UserInfoService);
  /** Shared by all tabs: refused bets, and bets whose result is unknown. */
  private bets: readonly SentBet[] = [];
  private readonly sentHere = new Map<string, SentBet>();
  /**
   * Only for this tab: another one may still show the slip of an accepted ticket, and must send it with the same
   * uuid.
   */
  private readonly settled = new Set<string>();
  private readonly loaded = this.load();

  constructor() {
    this.storage.onOtherTab([STORAGE_KEY], () => void this.load());
  }

  whenLoaded(): Promise<void> {
    return this.loaded;
  }

  /** Returns the uuid for a bet. It stays the same for the same bet of this user until the result is known. */
  uuidOf(slipUuid: string, content: unknown): string {
    return this.uuidsOf(slipUuid, content, this.user()).at(-1)!;
  }

  /** Whether the slip still contains the bet that this tab or another one has sent with this uuid. */
  isOn(ticket: Ticket, uuid: string): boolean {
    const bet = this.sentHere.get(uuid) ?? this.find(uuid);
    return !!bet && this.uuidsOf(ticket.uuid, ticket.getJson(), bet.user).includes(uuid);
  }

  add(uuid: string, isBetBuilder: boolean): void {
    const bet = { uuid, isBetBuilder, user: this.user(), sentAt: Date.now() };
    this.sentHere.set(uuid, bet);
    this.keep([...this.others(uuid), bet]);
  }

  refuse(uuid: string): void {
    const bet = this.find(uuid);
    if (bet) this.keep([...this.others(uuid), { ...bet, isRefused: true }]);
    else this.settled.add(uuid);
  }

  settle(uuid: string): void {
    this.settled.add(uuid);
    this.keep(this.others(uuid));
  }

  /** The user's own bets whose result is unknown. */
  unsettled(): readonly SentBet[] {
    return this.bets.filter(({ user, isRefused }) => user === this.user() && !isRefused);
  }

  /** Returns the uuids of earlier attempts whose result is known, followed by the one for the next attempt. */
  private uuidsOf(slipUuid: string, content: unknown, user: string | undefined): readonly string[] {
    const uuids: string[] = [];
    do uuids.push(betUuid(slipUuid, [user, uuids.length, content]));
    while (this.isKnown(uuids.at(-1)!));
    return uuids;
  }

  private isKnown(uuid: string): boolean {
    return this.settled.has(uuid) || !!this.find(uuid)?.isRefused;
  }

  private find(uuid: string): SentBet | undefined {
    return this.bets.find((bet) => bet.uuid === uuid);
  }

  private others(uuid: string): readonly SentBet[] {
    return this.bets.filter((bet) => bet.uuid !== uuid);
  }

  private keep(bets: readonly SentBet[]): void {
    this.bets = bets.filter(({ sentAt }) => sentAt > Date.now() - LONGEST_WAY);
    this.storage
      .set(STORAGE_KEY, this.bets)
      .catch((error) => console.warn('A bet on its way is not stored', error));
  }

  private async load(): Promise<void> {
    const stored = await this.storage.get<readonly SentBet[]>(STORAGE_KEY);
    if (Array.isArray(stored)) this.bets = stored;
  }

  private user(): string | undefined {
    return this.userInfo.iUserInfoData.value?.uuid;
  }
}

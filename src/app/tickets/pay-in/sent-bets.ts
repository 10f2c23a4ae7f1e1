import { Service, inject } from '@angular/core';
import { Storage } from '../../core/session/storage';
import { UserInfoService } from '../../core/user/user-info-service';
import type { Ticket } from '../slip/ticket';
import { betUuid } from './bet-uuid';

export interface SentBet {
  readonly uuid: string;
  readonly isBetBuilder: boolean;
  readonly user?: string;
  readonly sentAt: number;
  /** If refused, the same bet gets another uuid next time, in every tab. */
  readonly isRefused?: boolean;
}

const STORAGE_KEY = 'sent-bets';
/** If the platform has not accepted a bet after this time in milliseconds, it never will. */
const MAX_PENDING_TIME = 24 * 3_600_000;

/** Creates the uuids of sent bets, and stores these bets until their result is known. */
@Service()
export class SentBets {
  private readonly storage = inject(Storage);
  private readonly userInfo = inject(UserInfoService);
  /** Shared by all tabs: refused bets, and bets whose result is unknown. */
  private bets: readonly SentBet[] = [];
  private readonly sentFromThisTab = new Map<string, SentBet>();
  /**
   * Only for this tab: another one may still show the slip of an accepted ticket, and must send it with the same
   * uuid.
   */
  private readonly resolvedUuids = new Set<string>();
  private readonly loaded = this.load();

  constructor() {
    this.storage.onChangeInOtherTab([STORAGE_KEY], () => void this.load());
  }

  whenLoaded(): Promise<void> {
    return this.loaded;
  }

  /** Returns the uuid for a bet. It stays the same for the same bet of this user until the result is known. */
  uuidOf(slipUuid: string, content: unknown): string {
    return this.attemptUuids(slipUuid, content, this.user()).at(-1)!;
  }

  /** Whether the slip still contains the bet that this tab or another one has sent with this uuid. */
  isOnSlip(ticket: Ticket, uuid: string): boolean {
    const bet = this.sentFromThisTab.get(uuid) ?? this.find(uuid);
    return !!bet && this.attemptUuids(ticket.uuid, ticket.getJson(), bet.user).includes(uuid);
  }

  add(uuid: string, isBetBuilder: boolean): void {
    const bet = { uuid, isBetBuilder, user: this.user(), sentAt: Date.now() };
    this.sentFromThisTab.set(uuid, bet);
    this.store([...this.betsExcept(uuid), bet]);
  }

  markRefused(uuid: string): void {
    const bet = this.find(uuid);
    if (bet) this.store([...this.betsExcept(uuid), { ...bet, isRefused: true }]);
    else this.resolvedUuids.add(uuid);
  }

  markResolved(uuid: string): void {
    this.resolvedUuids.add(uuid);
    this.store(this.betsExcept(uuid));
  }

  /** The user's own bets whose result is unknown. */
  unconfirmed(): readonly SentBet[] {
    return this.bets.filter(({ user, isRefused }) => user === this.user() && !isRefused);
  }

  /** Returns the uuids of earlier attempts whose result is known, followed by the one for the next attempt. */
  private attemptUuids(slipUuid: string, content: unknown, user: string | undefined): readonly string[] {
    const uuids: string[] = [];
    do uuids.push(betUuid(slipUuid, [user, uuids.length, content]));
    while (this.hasKnownResult(uuids.at(-1)!));
    return uuids;
  }

  private hasKnownResult(uuid: string): boolean {
    return this.resolvedUuids.has(uuid) || !!this.find(uuid)?.isRefused;
  }

  private find(uuid: string): SentBet | undefined {
    return this.bets.find((bet) => bet.uuid === uuid);
  }

  private betsExcept(uuid: string): readonly SentBet[] {
    return this.bets.filter((bet) => bet.uuid !== uuid);
  }

  private store(bets: readonly SentBet[]): void {
    this.bets = bets.filter(({ sentAt }) => sentAt > Date.now() - MAX_PENDING_TIME);
    this.storage
      .set(STORAGE_KEY, this.bets)
      .catch((error) => console.warn('Could not store a bet that was sent:', error));
  }

  private async load(): Promise<void> {
    const stored = await this.storage.get<readonly SentBet[]>(STORAGE_KEY);
    if (Array.isArray(stored)) this.bets = stored;
  }

  private user(): string | undefined {
    return this.userInfo.iUserInfoData.value?.uuid;
  }
}

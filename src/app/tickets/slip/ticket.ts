import { randomUuid } from '../random-uuid';
import type { CombinationCalculator } from './combination-calculator';
import { type StoredShape, fromStored, toStored } from './stored-form';
import type { TicketMatch } from './ticket-match';
import { STORED_SYSTEM, type TicketSystem, bySystemId } from './ticket-system';

/** A bet that an outside bet builder put together. */
export interface BetBuilderBet {
  readonly betBuilderData: unknown;
  readonly matchCode: number;
  readonly provider: string;
  readonly payin?: number;
}

/** The bet slip; amounts are in the display currency. */
export class Ticket {
  /** Before every pay-in it becomes that of the bet, which keeps most of it (pay-in/bet-uuid.ts). */
  uuid = randomUuid();
  /** The sum of all combinations' odds. */
  maxOdd?: number;
  minOdd?: number;
  noOfCombinations?: number;
  /** Wins with bonuses, within the largest payout, without tax. */
  minWin?: number;
  maxWin?: number;
  systems = new Map<string, TicketSystem>();
  bonusPercent?: number;
  bonusValue?: number;
  systemSelected = false;
  /** Only until such a bet is paid in. */
  betBuilder: BetBuilderBet | null = null;
  happyHourBonusPercent?: number;
  happyHourBonusValue?: number;
  /** The part of the stake that is tax. */
  payinTaxValue?: number;
  winTaxValue?: { readonly min: number; readonly max: number };
  /** The gift that has given the stake. */
  giftUuid?: string | null;
  /** The ticket that this one was copied from on somebody's recommendation. */
  refTicketUuid?: string | null;

  constructor(
    public payin: number | null,
    /** When its user made the slip or last changed it. */
    public lastUpdateTmstmp: number,
  ) {}

  getSystemsAsArray(): TicketSystem[] {
    return [...this.systems.values()].sort(bySystemId);
  }

  getMatchesAsArray(): TicketMatch[] {
    return this.getSystemsAsArray().flatMap((system) => system.getMatchesAsArray());
  }

  /** A change is newer than all that its tab knows, also while the device sets its clock back. */
  refreshTmstmp(now: number): void {
    this.lastUpdateTmstmp = Math.max(now, this.lastUpdateTmstmp + 1);
  }

  calculateNumberOfCombinations(calculator: CombinationCalculator): void {
    const { numOfCombination, maxOdd, minOdd } = calculator.max(this.systems);
    this.minOdd = minOdd;
    this.maxOdd = maxOdd;
    this.noOfCombinations = numOfCombination;
  }

  /** What a normal pay-in sends: tips with their odds, never what may be won. */
  getJson() {
    return {
      payin: this.payin,
      systems: this.getSystemsAsArray().map((system) => system.getJson()),
      apiVersion: 'v3',
      uuid: this.uuid,
      giftUuid: this.giftUuid,
      refTicketUuid: this.refTicketUuid,
    };
  }

  getBetBuilderJson(provider?: string) {
    return {
      betBuilderData: this.betBuilder?.betBuilderData,
      payin: this.payin,
      matchCode: this.betBuilder?.matchCode,
      apiVersion: 'v2',
      uuid: this.uuid,
      provider,
    };
  }
}

export type TicketJson = ReturnType<Ticket['getJson']>;

const STORED_TICKET = (now: number): StoredShape<Ticket> => ({
  create: () => new Ticket(null, now),
  fields: {
    uuid: 'text',
    payin: 'number',
    maxOdd: 'number',
    minOdd: 'number',
    noOfCombinations: 'number',
    minWin: 'number',
    maxWin: 'number',
    systems: { mapOf: () => STORED_SYSTEM, key: 'text' },
    bonusPercent: 'number',
    bonusValue: 'number',
    systemSelected: 'flag',
    lastUpdateTmstmp: 'number',
    happyHourBonusPercent: 'number',
    happyHourBonusValue: 'number',
    payinTaxValue: 'number',
    winTaxValue: 'object',
    giftUuid: 'text',
    refTicketUuid: 'text',
  },
});

export function storeTicket(ticket: Ticket): Record<string, unknown> {
  return toStored(ticket, STORED_TICKET(0));
}

/** Throws where the stored value is no slip. */
export function readTicket(stored: unknown, now: number): Ticket {
  return fromStored(stored, STORED_TICKET(now));
}

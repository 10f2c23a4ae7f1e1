import { randomUuid } from '../random-uuid';
import type { CombinationCalculator } from './combination-calculator';
import { type StoredShape, fromStored, toStored } from './stored-form';
import type { TicketMatch } from './ticket-match';
import { STORED_SYSTEM, type TicketSystem, bySystemId } from './ticket-system';

export interface BetBuilderBet {
  readonly betBuilderData: unknown;
  readonly matchCode: number;
  readonly provider: string;
  readonly payin?: number;
}

/** The bet slip; amounts are in the display currency. */
export class Ticket {
  /**
   * Replaced before every pay-in by the uuid of the bet, which only changes the first eight digits
   * (pay-in/bet-uuid.ts).
   */
  uuid = randomUuid();
  /** Sum of the odds of all combinations. */
  maxOdd?: number;
  minOdd?: number;
  noOfCombinations?: number;
  /** Possible wins after tax, with bonuses and limited to the maximum payout. */
  minWin?: number;
  maxWin?: number;
  systems = new Map<string, TicketSystem>();
  bonusPercent?: number;
  bonusValue?: number;
  systemSelected = false;
  /** Set only until this bet is sent. */
  betBuilder: BetBuilderBet | null = null;
  happyHourBonusPercent?: number;
  happyHourBonusValue?: number;
  /** Tax contained in the stake. */
  payinTaxValue?: number;
  winTaxValue?: { readonly min: number; readonly max: number };
  /** The gift that pays the stake. */
  giftUuid?: string | null;
  /** The recommended ticket that this one was copied from. */
  refTicketUuid?: string | null;

  constructor(
    public payin: number | null,
    /** Time when the user created or last changed the slip. */
    public lastUpdateTmstmp: number,
  ) {}

  getSystemsAsArray(): TicketSystem[] {
    return [...this.systems.values()].sort(bySystemId);
  }

  getMatchesAsArray(): TicketMatch[] {
    return this.getSystemsAsArray().flatMap((system) => system.getMatchesAsArray());
  }

  /** Sets the time of the last change. It always increases, even if the device's clock is set back. */
  refreshTmstmp(now: number): void {
    this.lastUpdateTmstmp = Math.max(now, this.lastUpdateTmstmp + 1);
  }

  calculateNumberOfCombinations(calculator: CombinationCalculator): void {
    const { numOfCombination, maxOdd, minOdd } = calculator.max(this.systems);
    this.minOdd = minOdd;
    this.maxOdd = maxOdd;
    this.noOfCombinations = numOfCombination;
  }

  /** Body of a normal pay-in: tips with their odds, but no calculated wins. */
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

const storedTicketShape = (now: number): StoredShape<Ticket> => ({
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
  return toStored(ticket, storedTicketShape(0));
}

/** Throws if the stored value is no slip. */
export function readTicket(stored: unknown, now: number): Ticket {
  return fromStored(stored, storedTicketShape(now));
}

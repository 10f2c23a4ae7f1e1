import { NO_LINE } from '../odds/special-value';
import type { LiveOdd, LiveOddsMap } from './live-odds-map';
import type { WireBet } from './live-records';
import { type Outcome, hasSameOutcomes, sharedOutcomes } from './market-outcomes';

/** The latest version of a bet, without the odds that a later bet has taken over. */
export interface StoredBet {
  readonly id: number;
  matchLiveId: number | undefined;
  readonly specialValue: string | undefined;
  liveBetStatus: string;
  disabled: boolean | undefined;
  lastChangeTime: number;
  outcomes: readonly Outcome[];
  /** The odds of `outcomes`, in the same order. */
  values: number[];
}

/**
 * The odds of one match. Most of them are never shown, so they are stored compactly and changed in place.
 * Readers get records that don't change.
 */
export class MatchOdds {
  private readonly bets = new Map<number, StoredBet>();
  /** The bets that have odds, in order of arrival. Each outcome occurs only once per line. */
  private readonly betsWithOdds: StoredBet[] = [];
  private map: LiveOddsMap | undefined;

  constructor(private readonly useBetPickAsKey: boolean) {}

  /** Returns the same map until an odd changes, and `undefined` before the first bet. */
  read(): LiveOddsMap | undefined {
    if (this.betsWithOdds.length) this.map ??= this.createOddsMap();
    return this.map;
  }

  has(key: string, specialValue: string | undefined): boolean {
    return this.betsWithOdds.some(
      (bet) => isOfLine(bet, specialValue) && bet.outcomes.some((outcome) => this.keyOf(outcome) === key),
    );
  }

  keyOf({ tipType, betPickCode }: Outcome): string {
    return this.useBetPickAsKey ? String(betPickCode) : tipType;
  }

  /** Outcomes that the bet doesn't contain stay as they were. */
  put({ id, mId, sv, st, d, lct, om = {} }: WireBet): StoredBet {
    this.map = undefined;
    let bet = this.bets.get(id);
    // Most changes only contain new values for the same odds.
    if (bet && bet.specialValue === sv && hasSameOutcomes(om, bet.outcomes)) {
      bet.matchLiveId = mId;
      bet.liveBetStatus = st;
      bet.disabled = d;
      bet.lastChangeTime = lct;
    } else {
      const outcomes = sharedOutcomes(om);
      bet = {
        id,
        matchLiveId: mId,
        specialValue: sv,
        liveBetStatus: st,
        disabled: d,
        lastChangeTime: lct,
        outcomes,
        values: outcomes.map(() => 0),
      };
      if (outcomes.length) this.add(bet);
      this.bets.set(id, bet);
    }
    const { outcomes, values } = bet;
    for (let i = 0; i < outcomes.length; i++) values[i] = om[outcomes[i]!.tipType]!.ov;
    return bet;
  }

  changeTimes(): Map<number, number> {
    return new Map(Array.from(this.bets.values(), ({ id, lastChangeTime }) => [id, lastChangeTime]));
  }

  changeTimeOf(betId: number): number | undefined {
    return this.bets.get(betId)?.lastChangeTime;
  }

  clearChangeTimes(): void {
    this.bets.clear();
  }

  /** Returns the bets that have odds. */
  getBets(): readonly StoredBet[] {
    return [...this.betsWithOdds];
  }

  remove(bet: StoredBet): void {
    this.map = undefined;
    const index = this.betsWithOdds.indexOf(bet);
    if (index >= 0) this.betsWithOdds.splice(index, 1);
    if (this.bets.get(bet.id) === bet) this.bets.delete(bet.id);
  }

  /**
   * Removes the odds of the new bet from the bets that had them before. If one of those has none left, the new
   * bet takes its position.
   */
  private add(bet: StoredBet): void {
    const keys = bet.outcomes.map((outcome) => this.keyOf(outcome));
    const isTaken = (outcome: Outcome) => keys.includes(this.keyOf(outcome));
    let position = this.betsWithOdds.length;
    for (let i = position - 1; i >= 0; i--) {
      const other = this.betsWithOdds[i]!;
      if (!isOfLine(other, bet.specialValue) || !other.outcomes.some(isTaken)) continue;
      other.values = other.values.filter((_, index) => !isTaken(other.outcomes[index]!));
      other.outcomes = other.outcomes.filter((outcome) => !isTaken(outcome));
      if (other.outcomes.length) continue;
      this.betsWithOdds.splice(i, 1);
      position = i;
    }
    if (position === this.betsWithOdds.length) this.betsWithOdds.push(bet);
    else this.betsWithOdds.splice(position, 0, bet);
  }

  private createOddsMap(): LiveOddsMap {
    const map = new Map<string, Map<string, LiveOdd>>();
    for (const bet of this.betsWithOdds) {
      const { id: betId, matchLiveId: matchId, specialValue, disabled, liveBetStatus } = bet;
      const line = lineOf(specialValue);
      bet.outcomes.forEach((outcome, i) => {
        const { tipType, betPickCode } = outcome;
        const value = bet.values[i]!;
        const key = this.keyOf(outcome);
        let lines = map.get(key);
        if (!lines) {
          lines = new Map();
          map.set(key, lines);
        }
        lines.set(line, {
          betId,
          matchId,
          tipType,
          specialValue,
          disabled,
          liveBetStatus,
          value,
          betPickCode,
        });
      });
    }
    return map;
  }
}

function isOfLine(bet: StoredBet, specialValue: string | undefined): boolean {
  return lineOf(bet.specialValue) === lineOf(specialValue);
}

function lineOf(specialValue: string | undefined): string {
  return specialValue || NO_LINE;
}

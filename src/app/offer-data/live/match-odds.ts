import { DEFAULT_SPEC_VALUE, type LiveOdd, type LiveOddsMap } from './live-odds-map';
import { type LiveBet, type WireBet, parseBetObj } from './live-records';

/** A bet as it last came, with the odds that it then had. */
export interface StoredBet {
  readonly id: number;
  matchLiveId: number | undefined;
  readonly specialValue: string | undefined;
  liveBetStatus: string;
  disabled: boolean | undefined;
  lastChangeTime: number;
  odds: readonly StoredOdd[];
}

interface StoredOdd {
  /** Of several bets with the same outcome and line, the one that came last. */
  bet: StoredBet;
  tipType: string;
  betPickCode: number;
  value: number;
}

/**
 * The odds of one match. Nobody looks at most of them, so they are kept small and change in place;
 * whoever looks gets records that stay as they are.
 */
export class MatchOdds {
  private bets = new Map<number, StoredBet>();
  /** Of each key one odd a line, in order of arrival. */
  private readonly odds = new Map<string, StoredOdd[]>();
  private readonly useBetPickAsKey: boolean;
  private map: LiveOddsMap | undefined;

  constructor(useBetPickAsKey: boolean) {
    this.useBetPickAsKey = useBetPickAsKey;
  }

  /** The same map until an odd changes; none before the first bet. */
  read(): LiveOddsMap | undefined {
    if (this.odds.size) this.map ??= mapOf(this.odds);
    return this.map;
  }

  has(key: string, specialValue: string | undefined): boolean {
    return !!this.find(key, specialValue);
  }

  keyOf(tipType: string, betPickCode: number): string {
    return this.useBetPickAsKey ? String(betPickCode) : tipType;
  }

  /** Outcomes that the bet doesn't name stay as they were. */
  put(wire: WireBet): StoredBet {
    this.map = undefined;
    const known = this.bets.get(wire.id);
    if (known && renew(known, wire)) return known;

    const bet = parseBetObj(wire);
    const stored = storedBet(bet);
    stored.odds = [...bet.odds].map(([tipType, { oddValue, betPickCode }]) => {
      const key = this.keyOf(tipType, betPickCode);
      const odd: StoredOdd = { bet: stored, tipType, betPickCode, value: oddValue };
      const old = this.find(key, bet.specialValue);
      if (old) return Object.assign(old, odd);
      this.odds.set(key, [...(this.odds.get(key) ?? []), odd]);
      return odd;
    });
    this.bets.set(bet.id, stored);
    return stored;
  }

  changeTimes(): Map<number, number> {
    return new Map(Array.from(this.bets.values(), ({ id, lastChangeTime }) => [id, lastChangeTime]));
  }

  changeTimeOf(betId: number): number | undefined {
    return this.bets.get(betId)?.lastChangeTime;
  }

  forgetChangeTimes(): void {
    this.bets = new Map();
  }

  all(): ReadonlySet<StoredBet> {
    return new Set([...this.odds.values()].flat().map(({ bet }) => bet));
  }

  /** A key that loses all of its odds stays. */
  remove(bet: StoredBet): void {
    this.map = undefined;
    for (const odd of bet.odds) {
      const key = this.keyOf(odd.tipType, odd.betPickCode);
      const lines = this.odds.get(key);
      if (lines && odd.bet === bet) lines.splice(lines.indexOf(odd), 1);
    }
    if (this.bets.get(bet.id) === bet) this.bets.delete(bet.id);
  }

  private find(key: string, specialValue: string | undefined): StoredOdd | undefined {
    const line = lineOf(specialValue);
    return this.odds.get(key)?.find(({ bet }) => lineOf(bet.specialValue) === line);
  }
}

/** Most changes bring nothing but new values for the same odds: they are read straight from the wire. */
function renew(stored: StoredBet, { sv, mId, st, d, lct, om = {} }: WireBet): boolean {
  let count = 0;
  for (const tipType in om) {
    const odd = stored.odds[count++];
    const isSame = odd?.bet === stored && odd.tipType === tipType && odd.betPickCode === om[tipType]!.bpc;
    if (!isSame) return false;
  }
  if (count !== stored.odds.length || stored.specialValue !== sv) return false;
  for (const odd of stored.odds) odd.value = om[odd.tipType]!.ov;
  stored.matchLiveId = mId;
  stored.liveBetStatus = st;
  stored.disabled = d;
  stored.lastChangeTime = lct;
  return true;
}

function storedBet(bet: LiveBet): StoredBet {
  const { id, matchLiveId, specialValue, liveBetStatus, disabled, lastChangeTime } = bet;
  return { id, matchLiveId, specialValue, liveBetStatus, disabled, lastChangeTime, odds: [] };
}

function mapOf(odds: ReadonlyMap<string, readonly StoredOdd[]>): LiveOddsMap {
  const map = new Map<string, Map<string, LiveOdd>>();
  for (const [key, lines] of odds) {
    const records = new Map<string, LiveOdd>();
    for (const { bet, tipType, betPickCode, value } of lines) {
      const { id, matchLiveId, specialValue, disabled, liveBetStatus } = bet;
      records.set(lineOf(specialValue), {
        betId: id,
        matchId: matchLiveId,
        tipType,
        specialValue,
        disabled,
        liveBetStatus,
        value,
        betPickCode,
      });
    }
    map.set(key, records);
  }
  return map;
}

function lineOf(specialValue: string | undefined): string {
  return specialValue || DEFAULT_SPEC_VALUE;
}

/** A jackpot as the platform sends it. Pushed records may contain numbers as strings. */
export interface Jackpot {
  /** Increases with every run of the jackpot. */
  jackpotId?: number;
  jackpotConfigId?: number | string;
  amount?: number | string;
  ccy?: string;
  /** 0 running, 1 won, -1 ended. */
  status?: number | string;
  winningTicket?: string;
  winningLocation?: string;
  winningAddress?: string;
  winningDateTime?: number;
  lastChangeTime?: number;
  winningUserUuid?: string;
  type?: string;
}

/** The platform's response for one jackpot configuration. */
export interface JackpotDataEntry {
  readonly activeJackpot?: Jackpot | null;
  readonly winningJackpot?: Jackpot | null;
  readonly contestCode?: string | null;
}

/** By configuration id. */
export type JackpotData = Readonly<Record<string, JackpotDataEntry>>;

/** What a casino jackpot belongs to. */
export type JackpotKind = 'CASINO' | 'CONTEST' | 'SCHEDULED' | 'TICKET_TEMPLATE';

/** Types of sports-betting jackpots. `SB_EVENT_LIVE` is played only on specific live matches. */
export const SportsJackpotType = { SB_LIVE: 'sb_live', SB_EVENT_LIVE: 'sb_event_live' } as const;

export type SportsJackpotType = (typeof SportsJackpotType)[keyof typeof SportsJackpotType];

/**
 * Returns whether to ignore a record, because responses and pushes can arrive out of order. A record is outdated
 * if it belongs to an earlier run or has an earlier change time. A running jackpot without a valid amount is
 * ignored, too.
 */
export function isOutdated(record: Jackpot, stored: Jackpot | null | undefined): boolean {
  if (!stored) return false;
  const amount = Number(record.amount);
  if (Number(record.status) === 0 && !(amount >= 0 && amount <= Number.MAX_SAFE_INTEGER)) return true;
  const runDifference = Number(record.jackpotId) - Number(stored.jackpotId);
  return (
    runDifference < 0 ||
    (runDifference === 0 && Number(record.lastChangeTime) < Number(stored.lastChangeTime))
  );
}

/** Returns the response, with records that are already outdated replaced by those from newer pushes. */
export function withNewerPushes(response: JackpotDataEntry, stored: JackpotDataEntry = {}): JackpotDataEntry {
  const newest = (field: 'activeJackpot' | 'winningJackpot') => {
    const record = response[field];
    return record && isOutdated(record, stored[field]) ? stored[field] : record;
  };
  return { ...response, activeJackpot: newest('activeJackpot'), winningJackpot: newest('winningJackpot') };
}

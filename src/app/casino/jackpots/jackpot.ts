/** A jackpot as the platform reports it. Pushed records may carry numbers as text. */
export interface Jackpot {
  /** Every run of a jackpot has a higher one. */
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

/** What the platform answers for one jackpot configuration. */
export interface JackpotDataEntry {
  readonly activeJackpot?: Jackpot | null;
  readonly winningJackpot?: Jackpot | null;
  readonly contestCode?: string | null;
}

/** By configuration id. */
export type JackpotData = Readonly<Record<string, JackpotDataEntry>>;

/** What a jackpot of the casino belongs to. */
export type JackpotKind = 'CASINO' | 'CONTEST' | 'SCHEDULED' | 'TICKET_TEMPLATE';

/** The sports-betting jackpots; the second kind names the live matches it is played on. */
export const SportsJackpotType = { SB_LIVE: 'sb_live', SB_EVENT_LIVE: 'sb_event_live' } as const;

export type SportsJackpotType = (typeof SportsJackpotType)[keyof typeof SportsJackpotType];

/**
 * Answers and pushes overtake each other: what belongs to an earlier run, or is older, changes no figure. Nor does
 * what runs and names no sum of money.
 */
export function isOutdated(record: Jackpot, held: Jackpot | null | undefined): boolean {
  if (!held) return false;
  const amount = Number(record.amount);
  if (Number(record.status) === 0 && !(amount >= 0 && amount <= Number.MAX_SAFE_INTEGER)) return true;
  const runs = Number(record.jackpotId) - Number(held.jackpotId);
  return runs < 0 || (runs === 0 && Number(record.lastChangeTime) < Number(held.lastChangeTime));
}

/** What the platform has answered, but where a push has overtaken the answer. */
export function withNewerPushes(answer: JackpotDataEntry, held: JackpotDataEntry = {}): JackpotDataEntry {
  const newest = (field: 'activeJackpot' | 'winningJackpot') => {
    const record = answer[field];
    return record && isOutdated(record, held[field]) ? held[field] : record;
  };
  return { ...answer, activeJackpot: newest('activeJackpot'), winningJackpot: newest('winningJackpot') };
}

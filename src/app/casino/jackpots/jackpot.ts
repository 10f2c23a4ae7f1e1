/** A jackpot as the platform reports it. Pushed records may carry numbers as text. */
export interface Jackpot {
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

/** What a jackpot of the casino belongs to. */
export type JackpotKind = 'CASINO' | 'CONTEST' | 'SCHEDULED' | 'TICKET_TEMPLATE';

/** The sports-betting jackpots; the second kind names the live matches it is played on. */
export const SportsJackpotType = { SB_LIVE: 'sb_live', SB_EVENT_LIVE: 'sb_event_live' } as const;

export type SportsJackpotType = (typeof SportsJackpotType)[keyof typeof SportsJackpotType];

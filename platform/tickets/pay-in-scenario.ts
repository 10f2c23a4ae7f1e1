import type { Decision } from './pay-ins.ts';

/** Set by tests: what happens to the next bets. */
export interface PayInScenario {
  readonly times?: number;
  readonly refusal?: {
    readonly messageCode: number;
    /** Replace the usual text and parameters of this code. */
    readonly message?: string;
    readonly messageParams?: readonly string[];
    /** Reports the refusal for the first match of the slip. */
    readonly isOnMatch?: boolean;
  };
  /** Closes the connection before or after the bet is placed. */
  readonly drop?: 'before' | 'after';
  /** Places the bet, but answers only after this many milliseconds. */
  readonly delay?: number;
  /** Places the bet, but never answers. */
  readonly isSilent?: boolean;
  /** The operator's decision, which is then needed for any stake. */
  readonly operator?: Decision;
}

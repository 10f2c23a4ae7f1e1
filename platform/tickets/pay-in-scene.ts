import type { Decision } from './pay-in-desk.ts';

/** How a test wants the next pay-in to go. */
export interface PayInScene {
  readonly times?: number;
  readonly refusal?: {
    readonly messageCode: number;
    /** In place of the usual text and parameters of the code. */
    readonly message?: string;
    readonly messageParams?: readonly string[];
    /** Tied to the first match of the slip. */
    readonly isOnMatch?: boolean;
  };
  /** The line is cut before or after the ticket is taken. */
  readonly drop?: 'before' | 'after';
  /** The ticket is taken and the answer comes so many milliseconds later. */
  readonly delay?: number;
  /** The ticket is taken and nobody answers. */
  readonly isSilent?: boolean;
  /** The operator is asked whatever the stake, and says this. */
  readonly operator?: Decision;
}

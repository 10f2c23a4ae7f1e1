import type { PushBroker } from '../../platform/push/push-broker.ts';
import { type Fault, LINES } from '../pay-ins/faults.ts';

/** What can go wrong with a deposit or a withdrawal. */
export interface CashierFault extends Fault {
  /** What the bank does with the first card, by its last digits. */
  readonly card?: string;
  /**
   * What its owner does while the bank asks: he closes the client and opens it again, loads the bank's page anew,
   * or goes back to the one before.
   */
  readonly atBank?: 'closes' | 'reloads' | 'goes back';
  /** The phone sleeps right after the tap. */
  readonly sleeps?: boolean;
}

export const FAULTS: readonly CashierFault[] = [
  {},
  { taps: 2 },
  { taps: 3 },
  { line: 'late' },
  ...LINES,
  { taps: 2, card: '0010' },
  { card: '0010', atBank: 'closes' },
  { card: '0010', atBank: 'reloads' },
  { card: '0010', atBank: 'goes back' },
  { sleeps: true },
  { card: '0051' },
  { card: '0044' },
  { card: '0069' },
  { restart: 0 },
  { restart: 60 },
  { restart: 300, taps: 2 },
];

/** From now on users hear everything twice, the second time after what is newer. */
export function repeatNews(push: PushBroker): void {
  const toUser = push.toUser.bind(push);
  let last: Parameters<typeof toUser> | undefined;
  push.toUser = (...news) => {
    toUser(...news);
    if (last) toUser(...last);
    last = news;
  };
}

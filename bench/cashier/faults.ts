import type { PushBroker } from '../../platform/push/push-broker.ts';
import { type Fault, CONNECTION_FAULTS } from '../pay-ins/faults.ts';

/** What can go wrong with a deposit or a withdrawal. */
export interface CashierFault extends Fault {
  /** Last digits of the first card, which decide how the bank responds. */
  readonly card?: string;
  /**
   * What the user does on the bank's page: returns to the client and opens the bank's page in a new tab, reloads
   * the bank's page, or goes back to the previous page.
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
  ...CONNECTION_FAULTS,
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

/** From now on, sends every push message to users a second time, after the next message. */
export function repeatPushMessages(push: PushBroker): void {
  const toUser = push.sendToUser.bind(push);
  let last: Parameters<typeof toUser> | undefined;
  push.sendToUser = (...message) => {
    toUser(...message);
    if (last) toUser(...last);
    last = message;
  };
}

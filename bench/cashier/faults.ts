import { type Fault, LINES } from '../pay-ins/faults.ts';

/** What can go wrong with a deposit or a withdrawal. */
export interface CashierFault extends Fault {
  /** What the bank does with the first card, by its last digits. */
  readonly card?: string;
  /** The client is closed while the bank asks, and opened again. */
  readonly closesAtBank?: boolean;
}

export const FAULTS: readonly CashierFault[] = [
  {},
  { taps: 2 },
  { taps: 3 },
  { line: 'late' },
  ...LINES,
  { taps: 2, card: '0010' },
  { card: '0010', closesAtBank: true },
  { card: '0051' },
  { card: '0044' },
  { card: '0069' },
  { restart: 0 },
  { restart: 60 },
  { restart: 300, taps: 2 },
];

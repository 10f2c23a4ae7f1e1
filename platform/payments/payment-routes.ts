import type { Platform } from '../platform.ts';
import { registerMpayDeposits } from './mpay-deposits.ts';
import { registerTerminalDeposits } from './terminal-deposits.ts';
import { registerWithdrawals } from './withdrawal-routes.ts';

/** Every way to pay registers its own addresses. */
export function registerPayments(platform: Platform): void {
  registerMpayDeposits(platform);
  registerTerminalDeposits(platform);
  registerWithdrawals(platform);
}

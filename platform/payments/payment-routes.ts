import type { Router } from '../http/router.ts';
import { OUTSIDE } from '../outside/party-settings.ts';
import type { Platform } from '../platform.ts';
import { registerBankAccounts } from './bank-accounts/bank-account-routes.ts';
import { registerAllSecure } from './cards/all-secure/all-secure.ts';
import { registerAsoft } from './cards/asoft.ts';
import { registerBank } from './cards/bank-page.ts';
import { CardDesk } from './cards/card-desk.ts';
import { registerMonri } from './cards/monri/monri-routes.ts';
import { registerCardPage } from './cards/card-page.ts';
import { registerCashPoints } from './cash/cash-points.ts';
import { registerPayoutTans } from './cash/payout-tans.ts';
import { registerTerminalDeposits } from './cash/terminal-deposits.ts';
import { depositLimits } from './deposit-limits.ts';
import { registerHostedCard } from './cards/hosted-card.ts';
import { registerVouchers } from './vouchers/voucher-routes.ts';
import { registerMpayDeposits } from './wallets/mpay-deposits.ts';
import { registerPaymentPage } from './payment-page.ts';
import { registerTransfers } from './transfers.ts';
import { registerMpayWithdrawals } from './wallets/mpay-withdrawals.ts';
import { registerWallets } from './wallets/wallets.ts';
import { registerWithdrawals } from './withdrawal-routes.ts';

/** Every way to pay registers its own addresses. */
export function registerPayments(root: Router, platform: Platform): void {
  const outside = root.below(OUTSIDE);
  const cards = new CardDesk(platform.money, depositLimits(platform));
  registerBank(outside, platform, cards);
  registerBankAccounts(platform);
  registerCashPoints(platform);
  const openCardPage = registerCardPage(outside, platform, cards);
  registerAllSecure(outside, platform, cards);
  registerAsoft(outside, platform, cards, openCardPage);
  registerHostedCard(outside, platform, cards, openCardPage);
  registerMonri(outside, platform, cards, openCardPage);
  registerMpayDeposits(platform);
  registerMpayWithdrawals(platform);
  registerPayoutTans(platform);
  const openPaymentPage = registerPaymentPage(outside, platform);
  registerTerminalDeposits(platform, openPaymentPage);
  registerTransfers(platform);
  registerVouchers(platform);
  registerWallets(outside, platform, openPaymentPage);
  registerWithdrawals(platform);
}

import type { BankAccount } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../../http/envelope.ts';
import type { Platform } from '../../platform.ts';
import { WRONG_NUMBER } from './bank-accounts.ts';

/** Codes by which clients filter bank accounts. */
const STATUS_NAMES: Readonly<Record<string, BankAccount['verificationStatus']>> = {
  '-1': 'DENIED',
  '0': 'IN_PROGRESS',
  '1': 'VERIFIED',
  '2': 'VALID_NOT_VERIFIED',
};

export function registerBankAccounts({ vudo, steering, sessions, accounts, bankAccounts }: Platform): void {
  vudo.get(
    '/profile/bankAccounts.json',
    forUsers(sessions, (account, { query }) => {
      const status = query.get('status');
      const wanted = status === null ? null : STATUS_NAMES[status];
      return accepted(
        account.bankAccounts.filter((one) => wanted === null || one.verificationStatus === wanted),
      );
    }),
  );
  vudo.get(
    '/profile/defaultBankAccount.json',
    forUsers(sessions, (account) => accepted(account.bankAccounts[0]?.bankAccount)),
  );
  vudo.post('/profile/checkBankAccountNumberFormat.html', (exchange) =>
    /^\d{15,18}$/.test(exchange.form().get('bankAccountNumber') ?? '')
      ? accepted()
      : refused(translateFor(exchange, WRONG_NUMBER)),
  );
  /** Ends the check of the documents: "verify" or "deny". */
  steering.post('/bank-accounts/:username/:decision', ({ params }) => {
    const account = accounts.byUsername(params['username']!);
    if (account) bankAccounts.decide(account, params['decision'] === 'deny' ? 'DENIED' : 'VERIFIED');
    return account?.bankAccounts ?? [];
  });
}

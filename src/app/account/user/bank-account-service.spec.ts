import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { setUpSession } from '../../../testing/session-fixture';
import { BankAccountService } from './bank-account-service';

it.each([
  [undefined, undefined, [1]],
  [false, 'true', [1, 2]],
  [true, undefined, [2]],
])(
  'with validation skipped: %s, unverified accounts allowed: %s, returns the accounts with status %j',
  (skips, takes, statuses) => {
    const { platform, settings } = setUpSession();
    settings.icParams = { enableWithdrawalWithNotVerifiedBankAccount: takes };
    settings.parameterValueMap = { VUDO_SKIP_BANK_ACCOUNT_VALIDATION: { value: skips, level: 'ROOT' } };
    let accounts: readonly object[] | undefined;
    TestBed.inject(BankAccountService)
      .getAccountsForWithdraw()
      .subscribe((list) => (accounts = list));
    const answers = statuses.map((status) =>
      platform.expectOne(({ urlWithParams }) => urlWithParams.includes(`status=${status}`)),
    );
    // The accounts are in the order of the statuses, not of the responses.
    for (const [i, answer] of [...answers.entries()].reverse()) answer.flush({ data: [{ id: statuses[i] }] });
    expect(accounts).toEqual(statuses.map((id) => ({ id })));
  },
);

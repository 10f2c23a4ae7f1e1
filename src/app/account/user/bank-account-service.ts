import { Service, inject } from '@angular/core';
import { type Observable, forkJoin, map } from 'rxjs';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { BankAccountStatus, type VerificationStatus } from './bank-account-status';
import { UserService } from './user-service';

export interface BankAccount {
  readonly bankAccount: string;
  readonly verificationStatus: VerificationStatus | BankAccountStatus;
  readonly ctime: number;
  readonly id: number;
  readonly userUuid: string;
}

/** Loads the user's bank accounts, and those to which they can withdraw money. */
@Service()
export class BankAccountService {
  private readonly users = inject(UserService);
  private readonly parameters = inject(ParameterUtils);

  getBankAccounts(status?: BankAccountStatus | null): Observable<VudoResponse<readonly BankAccount[]>> {
    return this.users.getBankAccounts(status) as Observable<VudoResponse<readonly BankAccount[]>>;
  }

  /** The operator decides whether an account must be verified with a document. */
  getAccountsForWithdraw(): Observable<readonly BankAccount[]> {
    const isVerificationSkipped = !!this.parameters.getParameterValue('VUDO_SKIP_BANK_ACCOUNT_VALIDATION');
    const canUseUnverified =
      isVerificationSkipped || this.parameters.isIcParameterOn('enableWithdrawalWithNotVerifiedBankAccount');
    const statuses = [
      ...(isVerificationSkipped ? [] : [BankAccountStatus.VERIFIED]),
      ...(canUseUnverified ? [BankAccountStatus.VALID_NOT_VERIFIED] : []),
    ];
    const responses = forkJoin(statuses.map((status) => this.getBankAccounts(status)));
    return responses.pipe(map((lists) => lists.flatMap(({ data }) => (Array.isArray(data) ? data : []))));
  }

  isMultipleBankAccountsAllowed(): boolean {
    return !!this.parameters.getParameterValue('VUDO_MAX_BANK_ACCOUNT_NUMBER');
  }
}

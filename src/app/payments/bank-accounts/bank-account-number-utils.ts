import { Service, inject } from '@angular/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { bankIdsIn, normalizedAccountNumber } from './bank-account-number';

/** Validates bank account numbers by the rules of the operator's country. */
@Service()
export class BankAccountNumberUtils {
  private readonly parameters = inject(ParameterUtils);

  /**
   * Returns the number in the platform's format, or `null` if it is invalid. `bankIds` defaults to
   * `VALID_BANK_ID_CODES`.
   */
  validateBankAccountNumber(typed: string | null | undefined, bankIds?: string | null): string | null {
    try {
      if (!typed?.trim()) throw new Error('Bank account number is null or empty!');
      const ids = bankIds?.trim() || this.parameters.getParameterValue<string>('VALID_BANK_ID_CODES')?.trim();
      if (!ids) throw new Error('There is no bank codes for validation!');
      const format = this.parameters.getParameterValue<string>('CHECKING_ACCOUNT_FORMAT') ?? '';
      return normalizedAccountNumber(typed.trim(), format, bankIdsIn(ids));
    } catch (error) {
      console.warn(`Validation error: ${(error as Error).message}`);
      return null;
    }
  }
}

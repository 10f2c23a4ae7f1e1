import { Pipe, inject, type PipeTransform } from '@angular/core';
import { ParameterUtils } from '../settings/parameter-utils';
import { dashedAccountNumber } from './account-number';

@Pipe({ name: 'bankAccount' })
export class BankAccountPipe implements PipeTransform {
  private readonly parameters = inject(ParameterUtils);

  transform(accountNumber: string | null | undefined, _ignored?: unknown): string {
    if (!accountNumber) return '';
    const isPlain = this.parameters.getIcParameterValue('bankAccountShowDashes') === 'false';
    return isPlain ? accountNumber : dashedAccountNumber(accountNumber);
  }
}

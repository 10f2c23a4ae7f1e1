import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';

/** The operator's notes about withdrawals at a shop or to a bank account. */
@Service()
export class PayoutBettingShopService {
  private readonly api = inject(VudoApi);

  getInfoForWithdrawal(withdrawalOnBankAccount = false): Observable<readonly string[]> {
    const query = { withdrawalOnBankAccount: withdrawalOnBankAccount || null };
    return this.api
      .get<readonly string[]>('/profile/infoForWithdrawal.json', query)
      .pipe(requireField('length'));
  }
}

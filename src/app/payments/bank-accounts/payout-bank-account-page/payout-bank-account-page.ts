import { Component, inject, linkedSignal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { form, required } from '@angular/forms/signals';
import { type Routes, RouterLink } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { BankAccountService } from '../../../account/user/bank-account-service';
import { Page } from '../../../chrome/page/page';
import { BankAccountPipe } from '../../../core/pipes/bank-account-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_PARTS } from '../../../shared-ui/forms/form-parts';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { ActiveWithdrawal } from '../../active-withdrawal';
import { amountWriter } from '../../amount-writer';
import { ownPayout } from '../../own-payout';
import { WithdrawalRequestCard } from '../../withdrawal-request/withdrawal-request';

/** Pays money out to one of the user's bank accounts. */
@Component({
  selector: 'qz-payout-bank-account',
  imports: [
    AmountInput,
    BankAccountPipe,
    FORM_PARTS,
    Failure,
    LoadingSpinner,
    Page,
    RouterLink,
    SendButton,
    TranslatePipe,
    WithdrawalRequestCard,
  ],
  providers: [ActiveWithdrawal],
  templateUrl: './payout-bank-account-page.html',
  styleUrl: '../../payment-page.css',
})
export class PayoutBankAccountPage {
  private readonly bankAccounts = inject(BankAccountService);
  private readonly settings = inject(AppSettings);
  private readonly translate = inject(TranslateService);

  protected readonly active = inject(ActiveWithdrawal);
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly administration = `/${AppNavigationRoutes.BANK_ACCOUNT_ADMINISTRATION}`;
  protected readonly currency = this.settings.ccyForDisplay;
  protected readonly edition = this.settings.properties?.['instanceCode'];
  /** Shown only: the platform judges the amount. */
  protected readonly least = inject(ParameterUtils).getParameterValue<number>(
    'VUDO_WITHDRAWAL_BANK_MIN_REQUEST_AMMOUNT',
  );
  protected readonly write = amountWriter();
  protected readonly payout = ownPayout('BACC');
  protected readonly accounts = rxResource({
    params: this.active.owner,
    stream: () => this.bankAccounts.getAccountsForWithdraw(),
  });
  /** The user's own account is chosen, where money may be paid to it. */
  protected readonly typed = linkedSignal(() => {
    const numbers = (this.accounts.hasValue() ? this.accounts.value() : []).map((one) => one.bankAccount);
    const own = this.active.ownAccount();
    const bankAccount = numbers.find((number) => number === own) ?? numbers[0] ?? '';
    return { amount: null as number | null, bankAccount, answer: '' };
  });
  protected readonly form = form(
    this.typed,
    (path) => {
      required(path.amount, { message: 'withdrawal.dialog_insert_amount' });
      required(path.bankAccount, { message: 'withdrawal_request.error_bank_account_not_be_empty' });
      required(path.answer, {
        message: 'user.choose_secret_answer',
        when: () => !!this.payout.question(),
      });
    },
    { submission: { action: async () => void (await this.withdraw()) } },
  );

  constructor() {
    this.active.onRequest(() => this.form().reset({ ...this.typed(), amount: null, answer: '' }));
  }

  private async withdraw(): Promise<void> {
    const { amount, bankAccount, answer } = this.typed();
    const shop = this.payout.shops()[0]?.betLocationCode ?? null;
    const request = this.payout.ask({ amount: amount!, shop, bankAccount, answer });
    const header = this.translate.instant('withdrawal.dialog_header');
    await this.active.send('pay', request, header);
  }
}

export const PayoutBankAccountPageModule: Routes = [{ path: '', component: PayoutBankAccountPage }];

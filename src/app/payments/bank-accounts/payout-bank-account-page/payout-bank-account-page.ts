import { Component, inject, linkedSignal } from '@angular/core';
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
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { ActiveWithdrawal } from '../../active-withdrawal';
import { amountFormatter } from '../../amount-formatter';
import { operatorPayout } from '../../operator-payout';
import { userResource } from '../../user-resource';
import { WithdrawalRequestCard } from '../../withdrawal-request/withdrawal-request';

interface FormSource {
  readonly userUuid: string | undefined;
  readonly ownAccount: string | null | undefined;
  readonly numbers: readonly string[];
}

interface FormValues {
  readonly amount: number | null;
  readonly bankAccount: string;
  readonly answer: string;
}

const EMPTY: FormValues = { amount: null, bankAccount: '', answer: '' };

@Component({
  selector: 'qz-payout-bank-account-page',
  imports: [
    AmountInput,
    BankAccountPipe,
    FORM_IMPORTS,
    Failure,
    LoadingSpinner,
    SkinElements,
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
  /** Only shown to the user. The platform checks the amount. */
  protected readonly minimum = inject(ParameterUtils).getParameterValue<number>(
    'VUDO_WITHDRAWAL_BANK_MIN_REQUEST_AMMOUNT',
  );
  protected readonly insertAmount = amountFormatter();
  protected readonly payout = operatorPayout('BACC');
  protected readonly accounts = userResource(() => this.bankAccounts.getAccountsForWithdraw());
  /**
   * Selects the user's own account, if it can receive withdrawals. The input is cleared when another user logs in.
   */
  protected readonly typed = linkedSignal<FormSource, FormValues>({
    source: () => ({
      userUuid: this.active.userUuid(),
      ownAccount: this.active.ownAccount(),
      numbers: (this.accounts.value() ?? []).map((account) => account.bankAccount),
    }),
    computation: ({ userUuid, ownAccount, numbers }, last) => {
      const typed = last && last.source.userUuid === userUuid ? last.value : EMPTY;
      const bankAccount = [typed.bankAccount, ownAccount].find(
        (number) => number && numbers.includes(number),
      );
      return { ...typed, bankAccount: bankAccount ?? numbers[0] ?? '' };
    },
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
    { submission: { action: () => this.submitWithdrawal() } },
  );

  constructor() {
    this.active.onRequest(() => this.form().reset({ ...this.typed(), amount: null, answer: '' }));
  }

  /** The user may have added an account on the other page. */
  ionViewWillEnter(): void {
    if (this.accounts.value()) this.accounts.reload();
  }

  private async submitWithdrawal(): Promise<void> {
    const { amount, bankAccount, answer } = this.typed();
    const shop = this.payout.shops()[0]?.betLocationCode ?? null;
    const request = this.payout.createRequest({ amount: amount!, shop, bankAccount, answer });
    const header = this.translate.instant('withdrawal.dialog_header');
    await this.active.send('pay', request, header);
  }
}

export const PayoutBankAccountPageModule: Routes = [{ path: '', component: PayoutBankAccountPage }];

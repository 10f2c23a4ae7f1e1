import { Component, computed, inject } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { form, required, validate } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { type BankAccount, BankAccountService } from '../../../account/user/bank-account-service';
import { BankAccountStatus, statusNumber } from '../../../account/user/bank-account-status';
import { UPLOAD_TIMEOUT, UserService } from '../../../account/user/user-service';
import { Page } from '../../../chrome/page/page';
import { BankAccountPipe } from '../../../core/pipes/bank-account-pipe';
import { UserRequests } from '../../../core/session/user-requests';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { UserInfoService } from '../../../core/user/user-info-service';
import { BankAccountNumberUtils } from '../bank-account-number-utils';
import { type DocumentFile, base64Of } from '../../../registration/verification/document-converter';
import { DocumentSlot } from '../../../registration/verification/document-slot/document-slot';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { NumberInput } from '../../../shared-ui/forms/number-input';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';

const MAX_DIGITS = 18;
const EMPTY = { bankAccount: '', document: null as DocumentFile | null };
const STATUS_ICONS = {
  [BankAccountStatus.DENIED]: 'icon-error',
  [BankAccountStatus.IN_PROGRESS]: 'icon-waiting',
  [BankAccountStatus.VERIFIED]: 'icon-ok',
  [BankAccountStatus.VALID_NOT_VERIFIED]: 'icon-ok',
};

/** Lists the user's bank accounts. A form adds another one, with a document that proves who owns it. */
@Component({
  selector: 'qz-bank-account-administration-page',
  imports: [
    BankAccountPipe,
    DocumentSlot,
    FORM_IMPORTS,
    Failure,
    LoadingSpinner,
    NumberInput,
    SkinElements,
    Page,
    SendButton,
    TranslatePipe,
  ],
  templateUrl: './bank-account-administration-page.html',
  styleUrls: ['../../payment-page.css', './bank-account-administration-page.css'],
})
export class BankAccountAdministrationPage {
  private readonly bankAccounts = inject(BankAccountService);
  private readonly dialogs = inject(UserDialogs);
  private readonly numbers = inject(BankAccountNumberUtils);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly users = inject(UserService);

  private readonly format = this.parameters.getParameterValue<string>('CHECKING_ACCOUNT_FORMAT');
  private readonly bankIds = this.parameters.getParameterValue<string>('VALID_BANK_ID_CODES');
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  private readonly userUuid = computed(() => this.user()?.uuid);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly maxAccounts =
    this.parameters.getParameterValue<number>('VUDO_MAX_BANK_ACCOUNT_NUMBER') || 0;
  /** New accounts are valid without a document. */
  protected readonly skipsProof = !!this.parameters.getParameterValue('VUDO_SKIP_BANK_ACCOUNT_VALIDATION');
  protected readonly accounts = rxResource({
    params: this.userUuid,
    stream: () => this.bankAccounts.getBankAccounts().pipe(map(({ data }) => data ?? [])),
  });
  protected readonly isFull = computed(
    () => !!this.maxAccounts && this.accounts.hasValue() && this.accounts.value().length >= this.maxAccounts,
  );
  protected readonly typed = perUserSignal(() => EMPTY);
  protected readonly form = form(
    this.typed,
    (path) => {
      required(path.bankAccount, { message: 'withdrawal_request.error_bank_account_not_be_empty' });
      validate(path.bankAccount, ({ value }) =>
        !value() || this.validateBankAccount(value())
          ? null
          : { kind: 'number', message: 'global.error_bank_account_number', atOnce: true },
      );
      if (!this.skipsProof) required(path.document);
    },
    { submission: { action: () => this.register() } },
  );
  protected readonly statusNumber = statusNumber;
  protected readonly statusIcons = STATUS_ICONS;

  /** Converts the number to the platform's format: banks print it without leading zeros. */
  protected normalizeNumber(): void {
    this.form.bankAccount().value.update((number) => this.validateBankAccount(number) ?? number);
  }

  /**
   * Returns `null` if the number is not valid in this country. The length is checked here, because the rule
   * `maxLength` also limits the field, and would cut off a pasted number with dashes.
   */
  private validateBankAccount(number: string): string | null {
    if (number.length > MAX_DIGITS) return null;
    if (!this.format || this.format === 'DISABLE') return number;
    return this.numbers.validateBankAccountNumber(number, this.bankIds);
  }

  private async register(): Promise<void> {
    this.normalizeNumber();
    const { bankAccount, document } = this.typed();
    const userUuid = this.userUuid();
    const file = document ? await base64Of(document.blob) : 'null';
    // Another user may have logged in while the document was read.
    if (this.userUuid() !== userUuid) return;
    const request = this.users.uploadVerificationDocument(
      file,
      'CC',
      document?.type,
      Date.now(),
      bankAccount,
    );
    const response = await this.userRequests.responseFor(request, UPLOAD_TIMEOUT);
    if (response === undefined) return;
    // Not the UUID from above, because a missing record of the user may have loaded since.
    const senderUuid = this.userUuid();
    const isAccepted = response ? response.vudoResponseStatus === 'OK' : await this.hasArrived(bankAccount);
    // Another user may have logged in during that check.
    if (this.userUuid() !== senderUuid) return;
    if (response && isAccepted) this.append(bankAccount);
    if (response || isAccepted) this.form().reset(EMPTY);
    await this.dialogs.ask({
      header: this.translate.instant('withdrawal.dialog_header'),
      subHeader: isAccepted
        ? this.translate.instant('withdrawal.bank_account_sent_for_verification')
        : (response?.message ??
          this.translate.instant('withdrawal.bank_account_sent_for_verification_error')),
    });
  }

  private append(bankAccount: string): void {
    // The list has failed to load. Once it loads, it contains the account.
    if (!this.accounts.hasValue()) return void this.accounts.reload();
    const verificationStatus = this.skipsProof ? 'VALID_NOT_VERIFIED' : 'IN_PROGRESS';
    const added: BankAccount = {
      bankAccount,
      verificationStatus,
      ctime: Date.now(),
      id: -99,
      userUuid: '-99',
    };
    this.accounts.set([...this.accounts.value(), added]);
  }

  /** Checks whether the account was added although the response was lost. */
  private async hasArrived(bankAccount: string): Promise<boolean> {
    const accounts = (await this.userRequests.responseFor(this.bankAccounts.getBankAccounts()))?.data;
    if (accounts) this.accounts.set(accounts);
    return !!accounts?.some((account) => account.bankAccount === bankAccount);
  }
}

export const BankAccountAdministrationPageModule: Routes = [
  { path: '', component: BankAccountAdministrationPage },
];

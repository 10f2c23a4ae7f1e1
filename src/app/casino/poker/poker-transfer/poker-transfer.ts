import { UpperCasePipe } from '@angular/common';
import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { form, max, min, required } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { catchError, map, of, throwError } from 'rxjs';
import { UserService } from '../../../account/user/user-service';
import { isRefusal, nullIfNoContent } from '../../../core/requests/response-operators';
import { responseOrNull } from '../../../core/session/response-of';
import { UserRequests } from '../../../core/session/user-requests';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { BalanceService } from '../../../core/user/balance-service';
import { AmountSteps } from '../../../shared-ui/amount-steps/amount-steps';
import { stepDown, stepUp, parseSteps } from '../../../shared-ui/money-steps';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { PokerService } from '../poker-service';

/** How long the platform may need after its response to update both balances, in ms. */
const BALANCE_UPDATE_DELAY = 1500;

/** The user's money in their account and in the poker room. Missing until it is loaded. */
interface Wallets {
  readonly online?: number;
  readonly poker?: number;
}

/** Transfers money between the user's account and their wallet in the poker room, in either direction. */
@Component({
  selector: 'qz-poker-transfer',
  imports: [AmountInput, AmountSteps, FORM_IMPORTS, ModalHeader, SendButton, TranslatePipe, UpperCasePipe],
  templateUrl: './poker-transfer.html',
  styleUrl: './poker-transfer.css',
})
export class PokerTransfer {
  private readonly currencyFormat = inject(CurrencyFormatPipe);
  private readonly dialogs = inject(UserDialogs);
  private readonly parameters = inject(ParameterUtils);
  private readonly pokerService = inject(PokerService);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly users = inject(UserService);

  protected readonly isTransferring = this.pokerService.isTransferring;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly fromOnlineToPoker = signal(true);
  /** A balance that isn't loaded counts as 0, so that nothing can be transferred from it. */
  private readonly wallets = signal<Wallets>({});
  private readonly source = computed(
    () => this.wallets()[this.fromOnlineToPoker() ? 'online' : 'poker'] ?? 0,
  );

  protected readonly typed = signal({ amount: this.getIncreasePayinSteps()[0] ?? null });
  protected readonly form = form(
    this.typed,
    ({ amount }) => {
      required(amount, { message: 'profile_transfer.enter_amount' });
      min(amount, 0.01, { message: 'profile_transfer.enter_amount' });
      max(amount, this.source, { message: 'poker_error.insufficient_funds' });
    },
    { submission: { action: () => this.send() } },
  );

  constructor() {
    // Load the balances now, and again after changes, for example by another tab or a transfer that seemed lost.
    inject(BalanceService)
      .getInternetBalanceSubject()
      .pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe(() => void this.refreshUserBalances());
  }

  protected getIncreasePayinSteps(): readonly number[] {
    return parseSteps(this.parameters.getParameterValue('VUDO_INCREASE_DEPOSIT_PAYIN'));
  }

  protected decreaseAmount(): void {
    this.typed.update(({ amount }) => ({ amount: stepDown(this.getIncreasePayinSteps(), amount) }));
  }

  protected increaseAmount(): void {
    this.typed.update(({ amount }) => ({ amount: stepUp(this.getIncreasePayinSteps(), amount) }));
  }

  protected changeTransferDirection(): void {
    this.fromOnlineToPoker.update((toPoker) => !toPoker);
  }

  protected close(): void {
    void this.dialogs.close('pokerTransfer');
  }

  private async send(): Promise<void> {
    this.isTransferring.set(true);
    await this.move().finally(() => this.isTransferring.set(false));
  }

  /**
   * Sends the transfer once, without a retry, and ends when the user has closed the message about its outcome.
   */
  private async move(): Promise<void> {
    // Read the values now: later changes in the form are not validated.
    const amount = this.typed().amount!;
    const toPoker = this.fromOnlineToPoker();
    const move = toPoker ? this.pokerService.moveToPoker(amount) : this.pokerService.moveFromPoker(amount);
    const request = move.pipe(
      nullIfNoContent,
      map((response) => response?.VudoResponse.message ?? null),
      catchError((error) =>
        isRefusal(error) ? of<string>(this.translate.instant('global.error')) : throwError(() => error),
      ),
    );
    const response = await this.userRequests.responseFor(request);
    if (response === undefined) return;
    const booked = new Promise((resolve) => setTimeout(resolve, BALANCE_UPDATE_DELAY)).then(() =>
      this.refreshUserBalances(),
    );
    const message = response || this.unknownOutcomeMessage(await booked);
    // The amount in the form may now exceed the balance. Reset the form, so that it shows no error for it.
    this.form().reset();
    const header = this.translate.instant('global_transfer');
    await this.dialogs.ask({ header, message });
  }

  /** Shows the current balances instead of an outcome, because another tab may have moved the same amount. */
  private unknownOutcomeMessage({ online, poker }: Wallets): string {
    const wallets = [
      ['pinPoker.online_bill', online],
      ['pinPoker.poker_bill', poker],
    ] as const;
    const sums = wallets
      .filter(([, balance]) => balance !== undefined)
      .map(([name, balance]) => `${this.translate.instant(name)}: ${this.currencyFormat.transform(balance)}`);
    return [this.translate.instant('withdrawal.no_answer'), ...sums].join('<br>');
  }

  /** Returns the balances that could be loaded. The others keep their last value. */
  private async refreshUserBalances(): Promise<Wallets> {
    const take = (read: Wallets) => {
      this.wallets.update((wallets) => ({ ...wallets, ...read }));
      return read;
    };
    const online = responseOrNull(this.users.getUserAccountInfo()).then((account) =>
      account?.balance == null ? {} : take({ online: account.balance }),
    );
    const poker = responseOrNull(this.pokerService.getPokerBalance()).then((response) => {
      const { status, balance } = response?.pinPokerBalance ?? {};
      return status === 'OK' && balance != null ? take({ poker: balance }) : {};
    });
    return { ...(await online), ...(await poker) };
  }
}

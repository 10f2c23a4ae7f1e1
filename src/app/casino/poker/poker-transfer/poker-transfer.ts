import { UpperCasePipe } from '@angular/common';
import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { form, max, min, required } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { catchError, map, of, throwError } from 'rxjs';
import { UserService } from '../../../account/user/user-service';
import { isRefusal, orNull } from '../../../core/requests/answered';
import { answerOrNull } from '../../../core/session/answer-of';
import { UserRequests } from '../../../core/session/user-requests';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { BalanceService } from '../../../core/user/balance-service';
import { AmountSteps } from '../../../shared-ui/amount-steps/amount-steps';
import { stepDown, stepUp, stepsOf } from '../../../shared-ui/money-steps';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_PARTS } from '../../../shared-ui/forms/form-parts';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { PokerService } from '../poker-service';

/** How long the platform may take after its answer until both wallets tell of a move. */
const BOOKING = 1500;

/** What the user has in his account and in the poker room; missing until it is known. */
interface Wallets {
  readonly online?: number;
  readonly poker?: number;
}

/** Moves money between the user's account and his wallet in the poker room, either way. */
@Component({
  selector: 'qz-poker-transfer',
  imports: [AmountInput, AmountSteps, FORM_PARTS, ModalHeader, SendButton, TranslatePipe, UpperCasePipe],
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

  protected readonly isMoving = this.pokerService.isMoving;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly fromOnlineToPoker = signal(true);
  /** What is not known yet can't be moved. */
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
    // At once, and again when another tab, or a move that was thought lost, has changed it.
    inject(BalanceService)
      .getInternetBalanceSubject()
      .pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe(() => void this.refreshUserBalances());
  }

  protected getIncreasePayinSteps(): readonly number[] {
    return stepsOf(this.parameters.getParameterValue('VUDO_INCREASE_DEPOSIT_PAYIN'));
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
    this.isMoving.set(true);
    await this.move().finally(() => this.isMoving.set(false));
  }

  /** Ends once the user has read what became of it, and is never sent again by itself. */
  private async move(): Promise<void> {
    // What is changed from here on has not been looked at.
    const amount = this.typed().amount!;
    const toPoker = this.fromOnlineToPoker();
    const move = toPoker ? this.pokerService.moveToPoker(amount) : this.pokerService.moveFromPoker(amount);
    const request = move.pipe(
      orNull,
      map((answer) => answer?.VudoResponse.message ?? null),
      catchError((error) =>
        isRefusal(error) ? of<string>(this.translate.instant('global.error')) : throwError(() => error),
      ),
    );
    const answer = await this.userRequests.answerFor(request);
    if (answer === undefined) return;
    const booked = new Promise((resolve) => setTimeout(resolve, BOOKING)).then(() =>
      this.refreshUserBalances(),
    );
    const message = answer || this.tellUnknown(await booked);
    // What it left of the wallet may be less than the amount that still stands there.
    this.form().reset();
    const header = this.translate.instant('global_transfer');
    await this.dialogs.ask({ header, message });
  }

  /** Another tab may have moved as much: so the user is told what there is, not what has happened. */
  private tellUnknown({ online, poker }: Wallets): string {
    const wallets = [
      ['pinPoker.online_bill', online],
      ['pinPoker.poker_bill', poker],
    ] as const;
    const sums = wallets
      .filter(([, balance]) => balance !== undefined)
      .map(([name, balance]) => `${this.translate.instant(name)}: ${this.currencyFormat.transform(balance)}`);
    return [this.translate.instant('withdrawal.no_answer'), ...sums].join('<br>');
  }

  /** Ends with what has been read; a wallet that can't be is thought to be as it was. */
  private async refreshUserBalances(): Promise<Wallets> {
    const take = (read: Wallets) => {
      this.wallets.update((wallets) => ({ ...wallets, ...read }));
      return read;
    };
    const online = answerOrNull(this.users.getUserAccountInfo()).then((account) =>
      account?.balance == null ? {} : take({ online: account.balance }),
    );
    const poker = answerOrNull(this.pokerService.getPokerBalance()).then((answer) => {
      const { status, balance } = answer?.pinPokerBalance ?? {};
      return status === 'OK' && balance != null ? take({ poker: balance }) : {};
    });
    return { ...(await online), ...(await poker) };
  }
}

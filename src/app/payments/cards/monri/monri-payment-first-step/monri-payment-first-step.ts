import { Component, type Signal, computed, inject, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { FormField, form } from '@angular/forms/signals';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type Observable, switchMap } from 'rxjs';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../../core/user/per-user-signal';
import { userResource } from '../../../user-resource';
import { CardChoice, type CardOption } from '../../card-choice/card-choice';
import { type CardFlowFlag, CardPaymentHelperService, ofOrigin } from '../card-payment-helper-service';
import { MonriPaymentService } from '../monri-payment-service';
import { RemoveSavedCards } from '../remove-saved-cards/remove-saved-cards';

export interface FirstStepPaymentData {
  readonly amount: number;
  /** `true` to pay with the saved card, `false` for a new one. */
  readonly saveCard: boolean;
}

/** Lets the user choose the card. */
@Component({
  selector: 'qz-monri-payment-first-step',
  imports: [CardChoice, FormField, IonSpinner, RemoveSavedCards, TranslatePipe],
  templateUrl: './monri-payment-first-step.html',
  styleUrl: './monri-payment-first-step.css',
})
export class MonriPaymentFirstStep {
  readonly payinCardFirstStepAmount = input.required<number | null>();
  readonly payinMinAmount = input<number>();
  readonly payinMaxAmount = input<number>();
  /** The payment method whose flags apply. */
  readonly origin = input.required<string>();
  readonly submitAmountEventEmitter = output<FirstStepPaymentData>();

  private readonly helper = inject(CardPaymentHelperService);
  private readonly translate = inject(TranslateService);
  private readonly enableMonriSavingCards =
    inject(ParameterUtils).getParameterValue('VUDO_ENABLE_MONRI_FOR_SAVING_CARDS') === true;
  private readonly monri = inject(MonriPaymentService);
  protected readonly savedCard = userResource(() => this.monri.getMonriSavedCards());
  protected readonly hasSavedCard = computed(() => !!this.savedCard.value()?.string);

  protected readonly chosen = perUserSignal(() => ({ saveCard: null as boolean | null }));
  protected readonly form = form(this.chosen);
  protected readonly options = computed((): readonly CardOption<boolean>[] => {
    const icon = 'icon-payin-card';
    const fresh = { value: false, icon, text: this.translate.instant('card_payment.new_card') };
    const saved = { value: true, icon, text: this.translate.instant('profile.use_saved_card') };
    return this.enableMonriSavingCards && this.hasSavedCard() ? [fresh, saved] : [fresh];
  });

  protected readonly isBusy = this.toFlagSignal(this.helper.getLoading());
  private readonly isDisabled = this.toFlagSignal(this.helper.getDisableButton());
  private readonly data = computed((): FirstStepPaymentData | null => {
    const amount = this.payinCardFirstStepAmount();
    const { saveCard } = this.chosen();
    const isWithin =
      amount !== null &&
      amount >= (this.payinMinAmount() ?? amount) &&
      amount <= (this.payinMaxAmount() ?? amount);
    return isWithin && saveCard !== null ? { amount, saveCard } : null;
  });
  protected readonly canSubmit = computed(() => !!this.data() && !this.isDisabled());

  /** Ignores a second tap while the first one is processed. */
  protected submit(): void {
    const data = this.data();
    if (data && this.canSubmit() && !this.isBusy()) this.submitAmountEventEmitter.emit(data);
  }

  /** Resets the choice, because the chosen card may have been removed. */
  protected reloadSavedCard(): void {
    this.chosen.set({ saveCard: null });
    this.savedCard.reload();
  }

  private toFlagSignal(flags: Observable<CardFlowFlag>): Signal<boolean> {
    const own = toObservable(this.origin).pipe(switchMap((origin) => flags.pipe(ofOrigin(origin))));
    return toSignal(own, { initialValue: false });
  }
}

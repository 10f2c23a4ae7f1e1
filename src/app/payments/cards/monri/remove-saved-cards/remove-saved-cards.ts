import { Component, inject, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { UserRequests } from '../../../../core/session/user-requests';
import { UserDialogs } from '../../../../shared-ui/user-dialogs';
import { MonriPaymentService } from '../monri-payment-service';

@Component({
  selector: 'qz-remove-saved-cards',
  imports: [TranslatePipe],
  template: `
    {{ 'monri.cards.remove' | translate }}
    <button type="button" class="qz-link-button in-text" (click)="removeSaved()">
      {{ 'ipay.here' | translate }}
    </button>
  `,
  styleUrl: './remove-saved-cards.css',
})
export class RemoveSavedCards {
  readonly removed = output<void>();
  private readonly dialogs = inject(UserDialogs);
  private readonly monri = inject(MonriPaymentService);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);

  protected async removeSaved(): Promise<void> {
    const { role } = await this.dialogs.ask({
      header: this.translate.instant('global.confirm-question'),
      buttons: [
        { text: this.translate.instant('monri_payment.cancel'), role: 'cancel' },
        { text: this.translate.instant('monri_payment.ok'), role: 'confirm' },
      ],
    });
    if (role !== 'confirm') return;
    const response = await this.userRequests.responseFor(this.monri.removeCards());
    if (response === undefined) return;
    const isDone = response === true;
    const text = isDone ? 'monri.cards.removed.successfull' : 'monri.cards.removed.unsuccessfull';
    await this.dialogs.ask({
      header: `${this.translate.instant(text)} !`,
      buttons: [{ text: 'Ok', role: 'cancel' }],
    });
    if (isDone) this.removed.emit();
  }
}

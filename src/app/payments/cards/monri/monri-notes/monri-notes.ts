import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AppSettings } from '../../../../core/settings/app-settings';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import type { CardLogo } from '../../card-logos';
import { CardNotes } from '../../card-notes/card-notes';

/** Notes about the payment, with the cards that the gateway accepts in each country. */
@Component({
  selector: 'qz-monri-notes',
  imports: [CardNotes, TranslatePipe],
  template: `
    <qz-card-notes
      helpPage="externalLinks.monriHelpPage"
      [heading]="heading | translate"
      [logos]="logos"
      [minimum]="minimum()"
    />
  `,
})
export class MonriNotes {
  readonly minimum = input<number>();

  private readonly edition = inject(AppSettings).properties?.instanceCode;
  private readonly hasVisa =
    this.edition === 'korme' &&
    inject(ParameterUtils).getParameterValue('VUDO_ENABLE_VISA_PAYMENTS') === true;

  protected readonly heading = this.headingOf();
  protected readonly logos = this.acceptedCards();

  private headingOf() {
    if (this.edition === 'korrs') return 'profile.payin_way_of_payment_dina';
    if (this.edition !== 'korme') return 'profile.payin_way_of_payment';
    return this.hasVisa ? 'profile.payin_way_of_payment_korme_visa' : 'profile.payin_way_of_payment_korme';
  }

  private acceptedCards(): readonly CardLogo[] {
    if (this.edition === 'korrs')
      return ['mastercardSecure', 'maestro', 'visaVerified', 'dina', 'visa', 'mastercard', 'monri'];
    if (this.hasVisa)
      return ['mastercardSecure', 'maestro', 'visaVerified', 'mastercard', 'monri', 'visaSecure'];
    return ['mastercardSecure', 'maestro', 'mastercard', 'monri'];
  }
}

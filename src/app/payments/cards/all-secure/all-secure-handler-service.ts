import { Service, inject } from '@angular/core';
import { TranslateService, _ } from '@ngx-translate/core';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import type { CardErrors } from './allsecure-payment-page/card-fields';

const MESSAGES: Readonly<Record<string, string>> = {
  number: _('payment.pan_invalid'),
  cvv: _('payment.cvv_invalid'),
  month: _('payment.expiry_date_invalid'),
  year: _('payment.expiry_date_invalid'),
  card_holder: _('payment.card_holder_name_invalid'),
  first_name: _('payment.card_holder_name_invalid'),
  last_name: _('payment.card_holder_name_invalid'),
};

/** Shows errors of payments through the gateway. */
@Service()
export class AllSecureHandlerService {
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);

  async presentAlert(header?: string | null, message?: string): Promise<void> {
    await this.dialogs.ask({
      header: header || this.translate.instant('profile.payin_card'),
      message,
      buttons: [{ text: this.translate.instant('global.ok'), role: 'cancel' }],
    });
  }

  /** Shows only the first error. */
  async processErrorMessages(errors: CardErrors): Promise<void> {
    const [first] = errors ?? [];
    // texts: payment.* global.error
    if (first) await this.presentAlert(this.translate.instant(this.getErrrorMessage(first.attribute)));
  }

  getErrrorMessage(attribute: string): string {
    return MESSAGES[attribute] ?? 'global.error';
  }
}

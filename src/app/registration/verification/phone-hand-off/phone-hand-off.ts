import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { QrCode } from '../../../shared-ui/qr-code/qr-code';
import { SiteAddress } from '../site-address';

/**
 * Shows a QR code on desktop. With it, the user continues on their phone, as the identity check needs its
 * camera.
 */
@Component({
  selector: 'qz-phone-hand-off',
  imports: [QrCode, TranslatePipe],
  template: `
    <p>{{ 'incode.info.message1' | translate: { companyName } }}</p>
    <p>{{ 'incode.info.message2' | translate }}</p>
    <p>{{ 'incode.info.qr_code_1' | translate }}</p>
    <p>{{ 'incode.info.qr_code_2' | translate }}</p>
    <qz-qr-code [address]="address" />
  `,
  host: { class: 'qz-steps' },
})
export class PhoneHandOff {
  protected readonly companyName = inject(ParameterUtils).getIcParameterValue('company') ?? '';
  protected readonly address = inject(SiteAddress).ofVerification();
}

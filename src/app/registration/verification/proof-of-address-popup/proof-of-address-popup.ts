import { Component, computed, inject, input } from '@angular/core';
import { Modals } from '../../../core/overlays/modals';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { QrCode } from '../../../shared-ui/qr-code/qr-code';
import { SiteAddress } from '../site-address';
import { PROOFS, type ProofType } from '../proof-type';

/**
 * Shows a QR code on desktop. With it, the user continues on their phone, where they photograph the documents.
 */
@Component({
  selector: 'qz-proof-of-address-popup',
  imports: [ModalHeader, QrCode, TranslatePipe],
  template: `
    <qz-modal-header [title]="proof().title | translate" (closed)="close()" />
    <div class="qz-dialog-body qz-steps">
      <p>{{ proof().description | translate: { companyName } }}</p>
      <p>{{ 'incode.info.qr_code_1' | translate }}</p>
      <p>{{ 'incode.info.qr_code_2' | translate }}</p>
      <qz-qr-code [address]="address()" />
    </div>
  `,
})
export class ProofOfAddressPopup {
  readonly type = input.required<ProofType>();

  protected readonly companyName = inject(ParameterUtils).getIcParameterValue('company')?.toLowerCase() ?? '';
  protected readonly proof = computed(() => PROOFS[this.type()]);
  protected readonly address = computed(() =>
    this.addresses.withSession(this.addresses.of(AppNavigationRoutes[this.proof().route])),
  );
  private readonly addresses = inject(SiteAddress);
  private readonly modals = inject(Modals);

  protected close(): void {
    void this.modals.dismiss();
  }
}

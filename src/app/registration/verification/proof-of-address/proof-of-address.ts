import { Component, computed, inject, input, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { IncodeService } from '../incode-service';
import { ExternalVerification } from '../external-verification';
import { PROOFS, type ProofType } from '../proof-type';

/** Asks for the type of document with which the user wants to prove their address or bank account. */
@Component({
  selector: 'qz-proof-of-address',
  imports: [IonSpinner, TranslatePipe],
  template: `
    <h1>{{ proof().title | translate }}</h1>
    <p>{{ proof().description | translate: { companyName } }}</p>
    @if (documents().length > 1) {
      <p>{{ 'choose_an_option' | translate }}</p>
    }
    @for (document of documents(); track document) {
      <button type="button" class="qz-button" [disabled]="loading()" (click)="start(document)">
        <!-- texts: incode.proofOfAddress.* -->
        {{ 'incode.proofOfAddress.' + document | translate }}
      </button>
    }
    @if (loading()) {
      <ion-spinner name="dots" [attr.aria-label]="'global.please_wait' | translate" />
    }
  `,
  host: { class: 'qz-steps' },
})
export class ProofOfAddress {
  readonly type = input.required<ProofType>();

  private readonly parameters = inject(ParameterUtils);
  private readonly incode = inject(IncodeService);
  private readonly external = inject(ExternalVerification);
  protected readonly companyName = this.parameters.getIcParameterValue('company')?.toLowerCase() ?? '';
  protected readonly proof = computed(() => PROOFS[this.type()]);
  protected readonly documents = computed(() => {
    const codes = this.parameters.getIcParameterValue(this.proof().documents) ?? '';
    return codes.split('#').filter(Boolean);
  });
  protected readonly loading = signal(false);

  protected async start(documentType: string): Promise<void> {
    if (this.loading()) return;
    this.loading.set(true);
    await this.external.open(this.incode.initProofOfAddressSession(documentType), true);
    this.loading.set(false);
  }
}

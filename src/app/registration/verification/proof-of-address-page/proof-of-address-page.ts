import { Component, inject } from '@angular/core';
import { ActivatedRoute, type Routes } from '@angular/router';
import { ProofOfAddress } from '../proof-of-address/proof-of-address';
import type { ProofType } from '../proof-type';
import { LoginRequiredPage } from '../login-required-page/login-required-page';

/** Lets the user prove their address or their bank account with documents. */
@Component({
  selector: 'qz-proof-of-address-page',
  imports: [ProofOfAddress, LoginRequiredPage],
  template: `
    <qz-login-required-page>
      <ng-template #content><qz-proof-of-address [type]="type" /></ng-template>
    </qz-login-required-page>
  `,
})
export class ProofOfAddressPage {
  protected readonly type = inject(ActivatedRoute).snapshot.data['type'] as ProofType;
}

export const ProofOfAddressModule: Routes = [{ path: '', component: ProofOfAddressPage }];

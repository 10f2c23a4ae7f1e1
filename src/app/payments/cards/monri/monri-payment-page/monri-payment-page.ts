import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../../chrome/page/page';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../../../routing/named-routes';
import { MonriComponentsPayment } from '../monri-components-payment/monri-components-payment';
import { MonriPayment } from '../monri-payment/monri-payment';

/** Deposits by card, with the gateway's card fields or on its own page. The operator's settings decide which. */
@Component({
  selector: 'qz-monri-payment-page',
  imports: [MonriComponentsPayment, MonriPayment, Page, TranslatePipe],
  template: `
    <qz-page isForm [backTo]="menu" [title]="'profile.payin_card' | translate">
      @if (hasCardFields) {
        <qz-monri-components-payment />
      } @else {
        <qz-monri-payment />
      }
    </qz-page>
  `,
})
export class MonriPaymentPage {
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly hasCardFields = inject(ParameterUtils).isIcParameterOn('showMonriComponentsForm');
}

export const MonriPaymentPageModule: Routes = [{ path: '', component: MonriPaymentPage }];

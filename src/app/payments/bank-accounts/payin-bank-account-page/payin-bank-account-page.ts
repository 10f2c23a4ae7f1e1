import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { Page } from '../../../chrome/page/page';
import { InfoPages } from '../../../core/device/info-pages';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Frame } from '../../../shared-ui/frame/frame';
import { SkinElements } from '../../../shared-ui/skin-elements';

/** Shows the operator's page about deposits by bank transfer. */
@Component({
  selector: 'qz-payin-bank-account-page',
  imports: [Frame, SkinElements, Page],
  template: `
    <qz-page isForm [backTo]="menu">
      <qz-payin-bank-account>
        <qz-iframe [url]="address" [hideCloseButton]="true" />
      </qz-payin-bank-account>
    </qz-page>
  `,
})
export class PayinBankAccountPage {
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly address = inject(InfoPages).addressOf('externalLinks.payinBankAccount');
}

export const PayinBankAccountPageModule: Routes = [{ path: '', component: PayinBankAccountPage }];

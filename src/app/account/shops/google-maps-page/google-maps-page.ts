import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { ShopMap } from '../shop-map/shop-map';

/** Shows the operator's betting shops. */
@Component({
  selector: 'qz-google-maps-page',
  imports: [Page, ShopMap, TranslatePipe],
  template: `
    <qz-page
      showBack
      [backTo]="viewType() === 'DESKTOP' ? menu : undefined"
      [title]="'profile.payin_on_location' | translate"
    >
      <qz-shop-map isMain />
    </qz-page>
  `,
})
export class GoogleMapsPage {
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
}

export const GoogleMapsPageModule: Routes = [{ path: '', component: GoogleMapsPage }];

import { Component, computed, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { userResource } from '../../user-resource';
import { walletLink } from '../wallet-link';

/** Links to a wallet that is offered under two brands. */
@Component({
  selector: 'qz-v-cash-page',
  imports: [Failure, LoadingSpinner, SkinElements, Page, TranslatePipe],
  templateUrl: './v-cash-page.html',
  styleUrl: '../../payment-page.css',
})
export class VCashPage {
  private readonly parameters = inject(ParameterUtils);
  private readonly users = inject(UserInfoService);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly isVcash = this.parameters.isIcParameterOn('useVcashBranding');
  protected readonly user = userResource(() => this.users.pollIUserInfo());
  protected readonly link = computed(() =>
    walletLink(this.user.value(), {
      isOn: this.parameters.isParameterOn('VUDO_ENABLE_TCASH'),
      address: this.parameters.getIcParameterValue('tcashBaseUrl'),
      walletId: this.parameters.getIcParameterValue('tcashWalletId'),
    }),
  );
}

export const VCashPageModule: Routes = [{ path: '', component: VCashPage }];

import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { BehaviorSubject } from 'rxjs';
import { UserInfoService } from '../../../core/user/user-info-service';
import { IdentificationStatus } from '../../../core/user/user-status';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { PageLifecycle } from '../../../shared-ui/page-lifecycle';
import { IncodeVerification } from '../incode-verification/incode-verification';
import { UserPage } from '../user-page/user-page';

/** Where the outside check of the identity starts, and where it leads back to. */
@Component({
  selector: 'qz-incode-verification-page',
  imports: [IncodeVerification, TranslatePipe, UserPage],
  template: `
    <qz-user-page>
      <ng-template #content>
        <h1>{{ 'data_verification' | translate }}</h1>
        <qz-incode-verification [lifecycle$]="lifecycle$" />
      </ng-template>
    </qz-user-page>
  `,
})
export class IncodeVerificationPage {
  protected readonly lifecycle$ = new BehaviorSubject<PageLifecycle>(PageLifecycle.OnInit);
  private readonly userInfo = inject(UserInfoService);
  private readonly nav = inject(NavController);

  ionViewWillEnter(): void {
    this.lifecycle$.next(PageLifecycle.WillEnter);
    void this.passVerified();
  }

  ionViewWillLeave(): void {
    this.lifecycle$.next(PageLifecycle.WillLeave);
  }

  /**
   * A registration goes on with its second step; who has finished his came for his money. No way leads back:
   * there is nothing left to do here.
   */
  private async passVerified(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (user?.identificationStatus !== IdentificationStatus.VERIFIED) return;
    const { FINISH_REGISTRATION, USER_PAYMENTS } = AppNavigationRoutes;
    const isFinished = user.registrationStatus == null;
    await this.nav.navigateForward(`/${isFinished ? USER_PAYMENTS : FINISH_REGISTRATION}`, {
      replaceUrl: true,
    });
  }
}

export const IncodeVerificationPageModule: Routes = [{ path: '', component: IncodeVerificationPage }];

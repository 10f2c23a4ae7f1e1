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
import { LoginRequiredPage } from '../login-required-page/login-required-page';

/** The page where the external identity check starts, and to which it returns. */
@Component({
  selector: 'qz-incode-verification-page',
  imports: [IncodeVerification, TranslatePipe, LoginRequiredPage],
  template: `
    <qz-login-required-page>
      <ng-template #content>
        <h1>{{ 'data_verification' | translate }}</h1>
        <qz-incode-verification [lifecycle$]="lifecycle$" />
      </ng-template>
    </qz-login-required-page>
  `,
})
export class IncodeVerificationPage {
  protected readonly lifecycle$ = new BehaviorSubject<PageLifecycle>(PageLifecycle.OnInit);
  private readonly userInfo = inject(UserInfoService);
  private readonly nav = inject(NavController);

  ionViewWillEnter(): void {
    this.lifecycle$.next(PageLifecycle.WillEnter);
    void this.redirectVerifiedUser();
  }

  ionViewWillLeave(): void {
    this.lifecycle$.next(PageLifecycle.WillLeave);
  }

  /**
   * A verified user has nothing left to do here. Opens the second step of their registration or, if that is
   * finished, the payments page, as they have come here to withdraw money. Replaces this page in the history.
   */
  private async redirectVerifiedUser(): Promise<void> {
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

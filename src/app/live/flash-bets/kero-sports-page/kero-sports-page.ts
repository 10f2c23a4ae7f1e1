import { Component, inject, signal } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { Page } from '../../../chrome/page/page';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { FlashBetsLogin } from '../flash-bets-login';
import { KeroSports } from '../kero-sports/kero-sports';
import { KeroWidgetService } from '../kero-widget-service';

/** Page for flash bets, which require a login. */
@Component({
  selector: 'qz-kero-sports-page',
  imports: [EmptyState, KeroSports, Page, TranslatePipe],
  template: `
    <qz-page showBack searchOnPage>
      @if (isLoggedIn()) {
        <qz-kero-sports />
      } @else {
        <qz-empty-state
          [message]="'global.message.haveToLogin' | translate"
          [action]="'login.dialog_header' | translate"
          (act)="login.openLogin()"
        />
      }
    </qz-page>
  `,
})
export class KeroSportsPage {
  protected readonly login = inject(LoginHandlerService);

  private readonly authState = inject(AuthStateService);
  private readonly widget = inject(KeroWidgetService);
  private readonly flashBetsLogin = inject(FlashBetsLogin);
  protected readonly isLoggedIn = signal(this.authState.isAuthenticated());

  ionViewDidEnter(): void {
    this.isLoggedIn.set(this.authState.isAuthenticated());
    if (this.isLoggedIn()) this.widget.renderStream();
    else void this.flashBetsLogin.requestLogin();
  }

  /** Runs before the next page is entered, which may have its own widget. */
  ionViewWillLeave(): void {
    this.widget.cleanupPage();
  }
}

export const KeroSportsPageModule: Routes = [{ path: '', component: KeroSportsPage }];

import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { OverlayService } from '../../core/overlays/overlay-service';

/** Tells the user that flash bets require a login, then opens the login. */
@Service()
export class FlashBetsLogin {
  private readonly login = inject(LoginHandlerService);
  private readonly overlays = inject(OverlayService);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);

  async requestLogin(): Promise<void> {
    const { url } = this.router;
    const message = this.translate.instant('global.message.haveToLogin');
    const alert = await this.overlays.alert({ message, cssClass: 'custom-modal' });
    await alert.onDidDismiss();
    // The user may have gone back while the message was open.
    if (this.router.url === url) this.login.openLogin();
  }
}

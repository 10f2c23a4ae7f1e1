import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { UtilsService } from '../../core/device/utils-service';
import { responseOf } from '../../core/session/response-of';
import { AuthService } from '../../core/session/auth-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { IncodeService, type SessionStart } from './incode-service';
import { VerificationAlert } from './verification-alert';

/** How long the user can read the message about the redirect, in ms. */
const READING_TIME = 2000;

/** Opens the external identity service, which returns the user to this site when it is finished. */
@Service()
export class ExternalVerification {
  private readonly auth = inject(AuthService);
  private readonly incode = inject(IncodeService);
  private readonly alerts = inject(VerificationAlert);
  private readonly browser = inject(InAppBrowserService);
  private readonly utils = inject(UtilsService);
  private readonly translate = inject(TranslateService);
  private readonly router = inject(Router);
  private readonly user = inject(UserInfoService).iUserInfoData;

  /**
   * Resolves when the page can be used again, even if the session could not be started. If the user has left the
   * page meanwhile, nothing is opened.
   */
  async open(start: Observable<SessionStart>, isProof = false): Promise<void> {
    const page = this.router.url;
    const userUuid = this.user.value?.uuid;
    const hasLeftPage = () => this.router.url !== page;
    try {
      const { string: address } = await responseOf(start);
      if (!address || hasLeftPage()) return;
      await this.showRedirectMessage();
      // Another user may have logged in in another tab. The check would then verify their account.
      if (!hasLeftPage() && (await this.auth.isSameUser(userUuid))) this.openAddress(address);
    } catch (error) {
      await this.alerts.show(await this.incode.getErrorText(error, isProof));
    }
  }

  private async showRedirectMessage(): Promise<void> {
    const alert = await this.alerts.show(this.translate.instant('incode.info.redirect_to_verification'));
    await new Promise((resolve) => setTimeout(resolve, READING_TIME));
    await alert.dismiss();
  }

  private openAddress(address: string): void {
    if (this.utils.isNative()) this.browser.openExternalLinkInDefaultBrowser(address);
    else this.browser.openExternalLinkInCurrentTab(address);
  }
}

import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { UtilsService } from '../../core/device/utils-service';
import { answerOf } from '../../core/session/answer-of';
import { AuthService } from '../../core/session/auth-service';
import { IncodeService, type SessionStart } from './incode-service';
import { VerificationAlert } from './verification-alert';

/** Time enough to read where the user is led. */
const READING_TIME = 2000;

/** Leads from a page to the outside identity service, which leads the user back when it has done. */
@Service()
export class OutsideSession {
  private readonly auth = inject(AuthService);
  private readonly incode = inject(IncodeService);
  private readonly alerts = inject(VerificationAlert);
  private readonly browser = inject(InAppBrowserService);
  private readonly utils = inject(UtilsService);
  private readonly translate = inject(TranslateService);
  private readonly router = inject(Router);

  /**
   * Ends when the page can be used again, whatever became of the start. Who has left the page meanwhile stays
   * where he is.
   */
  async open(start: Observable<SessionStart>, isProof = false): Promise<void> {
    const page = this.router.url;
    const isLeft = () => this.router.url !== page;
    try {
      const { string: address } = await answerOf(start);
      if (!address || isLeft()) return;
      await this.announce();
      // Another tab may have logged somebody else in, whose account it would be proven for.
      if (!isLeft() && (await this.auth.keepsUser())) this.leaveFor(address);
    } catch (error) {
      await this.alerts.show(await this.incode.reasonOf(error, isProof));
    }
  }

  private async announce(): Promise<void> {
    const alert = await this.alerts.show(this.translate.instant('incode.info.redirect_to_verification'));
    await new Promise((resolve) => setTimeout(resolve, READING_TIME));
    await alert.dismiss();
  }

  private leaveFor(address: string): void {
    if (this.utils.isNative()) this.browser.openExternalLinkInDefaultBrowser(address);
    else this.browser.openExternalLinkInCurrentTab(address);
  }
}

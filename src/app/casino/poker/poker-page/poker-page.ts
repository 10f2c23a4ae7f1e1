import { Component, DOCUMENT, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { EMPTY, Subject, catchError, filter, fromEvent, switchMap } from 'rxjs';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { UserService } from '../../../account/user/user-service';
import { Page } from '../../../chrome/page/page';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { responseOrNull } from '../../../core/session/response-of';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { addressInLanguage } from '../../../core/texts/address-in-language';
import type { IUserInfo } from '../../../core/user/user-info';
import { UserInfoService } from '../../../core/user/user-info-service';
import { DocumentStatus } from '../../../core/user/user-status';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { RegistrationHelperService } from '../../../registration/registration-helper-service';
import { IncodeService } from '../../../registration/verification/incode-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { SideScroll } from '../../../shared-ui/side-scroll/side-scroll';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import type { PinPokerDetails } from '../poker-details';
import { PokerService } from '../poker-service';
import { TournamentSchedule } from '../tournament-schedule/tournament-schedule';

/** Shows the activity in the poker room, and opens the room or a transfer of money. */
@Component({
  selector: 'qz-poker-page',
  imports: [Page, SideScroll, TournamentSchedule, TranslatePipe],
  templateUrl: './poker-page.html',
  styleUrl: './poker-page.css',
})
export class PokerPage {
  private readonly authState = inject(AuthStateService);
  private readonly browser = inject(InAppBrowserService);
  private readonly dialogs = inject(UserDialogs);
  private readonly incode = inject(IncodeService);
  private readonly login = inject(LoginHandlerService);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);
  private readonly pokerService = inject(PokerService);
  private readonly registration = inject(RegistrationHelperService);
  private readonly translate = inject(TranslateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly users = inject(UserService);

  /** Read when the page is created. Later changes by the operator apply to a new page. */
  protected readonly pinpokerLinks = this.linksFor(inject(ViewTypeService).isViewTypeDesktop() ? 'Desk' : '');
  protected readonly showImportantNoticePokerDisclaimer = this.parameters.isIcParameterOn(
    'showImportantNoticePokerDisclaimer',
  );
  private readonly openPinPokerInExternal = this.parameters.isIcParameterOn('openPinPokerInExternal');
  private readonly disablePinPokerVerification = this.parameters.isIcParameterOn(
    'disablePinPokerVerification',
  );
  private readonly pinpokerUrl = inject(AppSettings).properties?.['pinpoker.download'];

  protected readonly details = signal<PinPokerDetails | null>(null);
  /**
   * `true` if the poker room does not know the user yet. They must open it once before they can transfer money.
   */
  private needsFirstVisit = false;
  private readonly transfers = new Subject<void>();

  constructor() {
    this.transfers
      .pipe(
        switchMap(() => this.userInfo.pollIUserInfo().pipe(catchError(() => EMPTY))),
        takeUntilDestroyed(),
      )
      .subscribe((user) => void this.offerTransfer(user));
    // The user may have returned from the poker room, which knows them by now.
    const document = inject(DOCUMENT);
    fromEvent(document, 'visibilitychange')
      .pipe(
        filter(() => document.visibilityState === 'visible'),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.getPokerBalance());
  }

  ionViewWillEnter(): void {
    this.needsFirstVisit = false;
    void this.getPinPokerDetails();
    void this.getPokerBalance();
  }

  protected async openPoker(): Promise<void> {
    if (!this.authState.isAuthenticated()) return this.login.openLogin();
    const session = await responseOrNull(this.users.getSessonId());
    if (!session?.string) return;
    if (!this.openPinPokerInExternal) await this.nav.navigateForward(`/${AppNavigationRoutes.POKER_GAME}`);
    else if (this.pinpokerUrl) {
      const address = `${this.pinpokerUrl}?tokenID=${encodeURIComponent(session.string)}`;
      this.browser.openExternalLinkInDefaultBrowser(address);
    }
  }

  protected openPokerTransfer(): void {
    if (this.authState.isAuthenticated()) this.transfers.next();
    else this.login.openLogin();
  }

  protected openExternalLinkInModal(link: string): void {
    const address = addressInLanguage(link, this.translate.getCurrentLang() ?? '');
    void this.browser.openExternalLinkInModal(address);
  }

  private async offerTransfer(user: IUserInfo | null): Promise<void> {
    if (user?.documentStatus === DocumentStatus.REQUIRED && !this.disablePinPokerVerification) {
      return this.showVerifyIdentityAlert();
    }
    if (this.needsFirstVisit) {
      await this.dialogs.ask({
        header: this.translate.instant('global_transfer'),
        message: this.translate.instant('poker_transfer_redirection_message'),
        onConfirm: () => void this.openPoker(),
      });
      return;
    }
    await this.dialogs.open('pokerTransfer', async () => {
      const { PokerTransfer } = await import('bundles/casino');
      return { component: PokerTransfer };
    });
  }

  private async showVerifyIdentityAlert(): Promise<void> {
    if (this.incode.isIncodeEnabled()) return this.registration.initRegistration();
    await this.dialogs.ask({
      header: this.translate.instant('transaction.type.T'),
      message: this.translate.instant('pinpoker.identity-verification.necessity'),
      buttons: [
        {
          text: this.translate.instant('identity_verification.verify_identity'),
          handler: () =>
            void this.nav.navigateForward(`/${AppNavigationRoutes.PROFILE_IDENTITY_VERIFICATION}`),
        },
      ],
    });
  }

  private async getPinPokerDetails(): Promise<void> {
    const details = await responseOrNull(this.pokerService.getPinPokerDetails());
    if (details) this.details.set(details);
  }

  private async getPokerBalance(): Promise<void> {
    const response = await responseOrNull(this.pokerService.getPokerBalance());
    this.needsFirstVisit = response?.pinPokerBalance?.status === 'PNR';
  }

  private linksFor(suffix: string) {
    const link = (name: string) => this.parameters.getIcParameterValue(`pinpoker.${name}${suffix}`);
    return {
      advice: link('advice'),
      gameRules: link('gameRules'),
      termsAndConditions: link('termsAndConditions'),
    };
  }
}

export const PokerPageModule: Routes = [{ path: '', component: PokerPage }];

import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { isFullWebAddress } from '../core/device/address-scheme';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { type Alert, OverlayService } from '../core/overlays/overlay-service';
import { responseOrNull } from '../core/session/response-of';
import { UserInfoService } from '../core/user/user-info-service';
import { IdentificationStatus } from '../core/user/user-status';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { RegistrationService } from './signup/registration-service';
import { IdentityVerification } from './verification/identity-verification';
import { IncodeService } from './verification/incode-service';
import { AppNavigationRoutes } from '../routing/named-routes';

/** Opens the next step of an unfinished registration, and shows the result of an account activation. */
@Service()
export class RegistrationHelperService {
  private readonly userInfo = inject(UserInfoService);
  private readonly registration = inject(RegistrationService);
  private readonly incode = inject(IncodeService);
  private readonly identity = inject(IdentityVerification);
  private readonly viewType = inject(ViewTypeService);
  private readonly overlays = inject(OverlayService);
  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);
  private readonly nav = inject(NavController);
  private readonly location = inject(Location);

  /**
   * The identity check comes first if the edition has one. On mobile, its page opens without asking the platform
   * whether the user may verify their identity.
   */
  async initRegistration(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    const isVerified = user?.identificationStatus === IdentificationStatus.VERIFIED;
    const { FINISH_REGISTRATION, INCODE_VERIFICATION } = AppNavigationRoutes;
    if (isVerified || !this.incode.isIncodeEnabled())
      await this.nav.navigateForward(`/${FINISH_REGISTRATION}`);
    else if (this.viewType.isViewTypeMobile()) await this.nav.navigateForward(`/${INCODE_VERIFICATION}`);
    else await this.identity.start();
  }

  /** The return address comes from a link in an e-mail. It is ignored if it isn't a web address. */
  async activationAlert(
    header: string,
    subHeader: string | null | undefined,
    status: string,
    returnAddress?: string | null,
    retry?: () => void,
  ): Promise<void> {
    // The activation link works only once. If a phone reloads the page later, it must not show an error for the
    // active account.
    if (status === 'OK') this.location.replaceState(`/${AppNavigationRoutes.HOME}`);
    await this.overlays.alert({
      header,
      subHeader: subHeader ?? undefined,
      ...this.alertOptions(status, returnAddress, retry),
    });
  }

  async activationCodeDialog(
    message: string,
    id: string,
    em: string,
    returnAddress?: string | null,
  ): Promise<void> {
    const reopenDialog = () => void this.activationCodeDialog(message, id, em, returnAddress);
    const activate = async ({ code }: { readonly code: string }) => {
      const response = await responseOrNull(this.registration.activateAccount(id, em, code.trim()));
      if (!response) return;
      const header = this.translate.instant('registration.dialog_title');
      await this.activationAlert(
        header,
        response.message,
        response.vudoResponseStatus,
        returnAddress,
        reopenDialog,
      );
    };
    await this.overlays.alert({
      message,
      inputs: [{ name: 'code', type: 'text' }],
      backdropDismiss: true,
      onConfirm: (values) => void activate(values),
    });
  }

  private alertOptions(
    status: string,
    returnAddress?: string | null,
    retry?: () => void,
  ): Pick<Alert, 'onConfirm' | 'buttons'> {
    if (returnAddress && isFullWebAddress(returnAddress)) {
      return { onConfirm: () => this.browser.openExternalLinkInApp(returnAddress) };
    }
    if (status !== 'OK') return { onConfirm: retry };
    const buttons = [
      { text: this.translate.instant('global.cancel'), role: 'cancel', cssClass: 'secondary' },
      {
        text: this.translate.instant('header.login'),
        handler: () => void this.nav.navigateBack(`/${AppNavigationRoutes.LOGIN}`),
      },
    ];
    return { buttons };
  }
}

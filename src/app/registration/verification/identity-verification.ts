/*
 * Asks the platform whether the user may verify, and then navigates, hands over to the phone or
 * explains the refusal. The components of the two dialogs are imported only when a dialog is
 * opened, and get their text as a property.
 */
import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { IncodeService } from './incode-service';

/**
 * `showHandOff` and `closePopup` must use the same name, as it is the only link between opening
 * and closing.
 */
const HAND_OFF = 'incode-verification-popup';

/** Starts the identity check, which requires the camera of a phone. */
@Service()
export class IdentityVerification {
  private readonly incode = inject(IncodeService);
  private readonly viewType = inject(ViewTypeService);
  private readonly dialogs = inject(UserDialogs);
  private readonly nav = inject(NavController);

  /** On mobile, opens the page for it. On desktop, a dialog passes the user on to their phone. */
  async start(): Promise<void> {
    // A failed request doesn't throw here but counts as a refusal with a text, so no error
    // handling is needed.
    const { success, message } = await this.incode.checkIfUserIsAllowedToVerify();
    // Desktop users get this dialog in either case. A refusal is shown inside it, and `message` is
    // `null` if they are allowed.
    if (!this.viewType.isViewTypeMobile()) await this.showHandOff(message);
    else if (success) await this.nav.navigateForward(`/${AppNavigationRoutes.INCODE_VERIFICATION}`);
    else await this.showRefusal(message);
  }

  closePopup(): Promise<void> {
    return this.dialogs.close(HAND_OFF);
  }

  private async showHandOff(errorMessage: string | null): Promise<void> {
    await this.dialogs.open(HAND_OFF, async () => {
      const { IncodeVerificationPopup } = await import('bundles/registration');
      const componentProps = { errorMessage };
      return { component: IncodeVerificationPopup, componentProps, cssClass: 'finish-reg-modal' };
    });
  }

  /**
   * Only reached after a refusal on mobile, where `message` contains the reason.
   */
  private async showRefusal(message: string | null): Promise<void> {
    await this.dialogs.open('verification-refused', async () => {
      const { DefaultModal } = await import('bundles/every-visit');
      const componentProps = { message };
      return { component: DefaultModal, componentProps, cssClass: 'custom-modal custom-modal-basic' };
    });
  }
}

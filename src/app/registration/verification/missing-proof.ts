import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { responseOf } from '../../core/session/response-of';
import type { IUserInfo } from '../../core/user/user-info';
import { IdentificationStatus } from '../../core/user/user-status';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { IdentityVerification } from './identity-verification';
import { IncodeService, IncodeVerificationStatus } from './incode-service';
import { PROOFS, type ProofType } from './proof-type';
import { VerificationAlert } from './verification-alert';

/** Opens the verification that the user must still complete before they can withdraw money. */
@Service()
export class MissingProof {
  private readonly incode = inject(IncodeService);
  private readonly identity = inject(IdentityVerification);
  private readonly alerts = inject(VerificationAlert);
  private readonly viewType = inject(ViewTypeService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly nav = inject(NavController);

  /** Rejects if the platform doesn't tell what is missing. */
  async askFor({ identificationStatus }: IUserInfo): Promise<void> {
    if (identificationStatus !== IdentificationStatus.REQUIRED) {
      // The first proof for which the platform returns a status decides. The next ones aren't checked.
      const bankAccount = await responseOf(this.incode.isProofOfBankAccountRequired());
      if (bankAccount) return this.demand('proof-of-bank-account', bankAccount);
      const address = await responseOf(this.incode.isProofOfAddressRequired());
      if (address) return this.demand('proof-of-address', address);
    }
    void this.identity.start();
  }

  /** Does nothing if the proof is valid. */
  private async demand(type: ProofType, status: string): Promise<void> {
    if (status === IncodeVerificationStatus.IN_PROGRESS) {
      await this.alerts.show(await this.translate.getAsync('data_verification_in_progress'));
    } else if (status === IncodeVerificationStatus.REQUIRED) {
      await this.openProof(type);
    }
  }

  private async openProof(type: ProofType): Promise<void> {
    if (this.viewType.isViewTypeMobile()) {
      void this.nav.navigateForward(`/${AppNavigationRoutes[PROOFS[type].route]}`);
      return;
    }
    await this.dialogs.open('proof-of-address-popup', async () => {
      const { ProofOfAddressPopup } = await import('bundles/registration');
      return { component: ProofOfAddressPopup, componentProps: { type }, cssClass: 'finish-reg-modal' };
    });
  }
}

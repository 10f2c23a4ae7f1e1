import { Service, inject } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../core/overlays/overlay-service';
import type { IUserInfo } from '../core/user/user-info';
import { UserInfoService } from '../core/user/user-info-service';

const IDENTITY_TO_VERIFY = 4;
const DOCUMENTS_TO_PROVE = 0;

/** Keeps payouts closed until the user's identity and documents are proved. */
@Service()
export class IncodeGuardService implements CanActivate {
  private readonly userInfo = inject(UserInfoService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  readonly incodeGuard = async (): Promise<boolean> => {
    const user = await this.userInfo.getIUserInfo();
    if (!user || !mustProve(user)) return true;
    void this.askForProof();
    return false;
  };

  canActivate(): Promise<boolean> {
    return this.incodeGuard();
  }

  private async askForProof(): Promise<void> {
    await this.overlays.alert({
      header: await this.translate.getAsync('data_verification'),
      message: await this.translate.getAsync('data_verification_required'),
      buttons: ['OK'],
    });
  }
}

function mustProve({ identificationStatus, registrationStatus, documentStatus }: IUserInfo): boolean {
  return (
    identificationStatus === IDENTITY_TO_VERIFY ||
    (registrationStatus == null && documentStatus === DOCUMENTS_TO_PROVE)
  );
}

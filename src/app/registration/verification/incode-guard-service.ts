import { Injector, Service, inject } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { DocumentStatus, IdentificationStatus } from '../../core/user/user-status';
import { VerificationAlert } from './verification-alert';

/** Keeps payouts closed until the user's identity and documents are proved, and leads him to the proof. */
@Service()
export class IncodeGuardService implements CanActivate {
  private readonly userInfo = inject(UserInfoService);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);

  readonly incodeGuard = async (): Promise<boolean> => {
    const user = await this.userInfo.getIUserInfo();
    if (user && !hasToProve(user)) return true;
    await this.askForProof(user);
    return false;
  };

  canActivate(): Promise<boolean> {
    return this.incodeGuard();
  }

  /** Downloaded only for those who have something to prove, since the guard comes with the first page. */
  private async askForProof(user: IUserInfo | null): Promise<void> {
    try {
      if (!user) throw new Error('There is no user record');
      const { MissingProof } = await import('downloads/registration');
      await this.injector.get(MissingProof).askFor(user);
    } catch (error) {
      console.warn('The proofs to ask for are not known:', error);
      const message = await this.translate.getAsync('global.error');
      void this.injector.get(VerificationAlert).show(message);
    }
  }
}

function hasToProve({ identificationStatus, registrationStatus, documentStatus }: IUserInfo): boolean {
  return (
    identificationStatus === IdentificationStatus.REQUIRED ||
    (registrationStatus == null && documentStatus === DocumentStatus.REQUIRED)
  );
}

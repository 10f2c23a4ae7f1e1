/*
 * Reads the user record and lets the navigation pass if `hasToProve` finds nothing. Otherwise the
 * answer is `false`, whether `askForProof` manages to open the verification or ends with an error
 * alert.
 */
import { Injector, Service, inject } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { DocumentStatus, IdentificationStatus } from '../../core/user/user-status';
import { VerificationAlert } from './verification-alert';

/**
 * Blocks withdrawals until the user's identity and documents are verified, and opens the missing verification.
 */
@Service()
export class IncodeGuardService implements CanActivate {
  private readonly userInfo = inject(UserInfoService);
  private readonly translate = inject(TranslateService);
  /**
   * Needed because `inject` doesn't work after an `await`, and `MissingProof` is only available
   * once its bundle is loaded.
   */
  private readonly injector = inject(Injector);

  /**
   * As an arrow function it keeps `this` when it is passed on as a plain function.
   */
  readonly incodeGuard = async (): Promise<boolean> => {
    const user = await this.userInfo.getIUserInfo();
    if (user && !hasToProve(user)) return true;
    await this.askForProof(user);
    return false;
  };

  canActivate(): Promise<boolean> {
    return this.incodeGuard();
  }

  /** Lazy-loaded, as the guard is part of the first download and most users have nothing to prove. */
  private async askForProof(user: IUserInfo | null): Promise<void> {
    try {
      // Sends a missing record down the same path as a failed import or question: a warning and an
      // alert.
      if (!user) throw new Error('There is no user record');
      const { MissingProof } = await import('bundles/registration');
      await this.injector.get(MissingProof).askFor(user);
    } catch (error) {
      console.warn('Could not find out which proofs are missing:', error);
      const message = await this.translate.getAsync('global.error');
      // Not awaited, so the navigation doesn't stay pending because of the alert.
      void this.injector.get(VerificationAlert).show(message);
    }
  }
}

/**
 * A required identification blocks in any case, required documents only while `registrationStatus`
 * is `null` or `undefined`.
 */
function hasToProve({ identificationStatus, registrationStatus, documentStatus }: IUserInfo): boolean {
  return (
    identificationStatus === IdentificationStatus.REQUIRED ||
    (registrationStatus == null && documentStatus === DocumentStatus.REQUIRED)
  );
}

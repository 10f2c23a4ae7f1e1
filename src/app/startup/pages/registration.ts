import type { Routes } from '@angular/router';

type LoadPage = () => Promise<Routes>;

export const ChangePasswordPageModule: LoadPage = () =>
  import('../../registration/password/change-password-page/change-password-page').then(
    (m) => m.ChangePasswordPageModule,
  );

export const IdentityVerificationPageModule: LoadPage = () =>
  import('../../registration/verification/identity-verification-page/identity-verification-page').then(
    (m) => m.IdentityVerificationPageModule,
  );

export const RegistrationPageModule: LoadPage = () =>
  import('../../registration/signup/registration-page/registration-page').then(
    (m) => m.RegistrationPageModule,
  );

export const ResetPasswordPageModule: LoadPage = () =>
  import('../../registration/password/reset-password-page/reset-password-page').then(
    (m) => m.ResetPasswordPageModule,
  );

export const FinishRegistrationPageModule: LoadPage = () =>
  import('../../registration/signup/finish-registration-page/finish-registration-page').then(
    (m) => m.FinishRegistrationPageModule,
  );

export const IncodeVerificationPageModule: LoadPage = () =>
  import('../../registration/verification/incode-verification-page/incode-verification-page').then(
    (m) => m.IncodeVerificationPageModule,
  );

export const ProofOfAddressModule: LoadPage = () =>
  import('../../registration/verification/proof-of-address-page/proof-of-address-page').then(
    (m) => m.ProofOfAddressModule,
  );

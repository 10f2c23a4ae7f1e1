export { ChangePasswordPageModule } from '../registration/password/change-password-page/change-password-page';
export { ResetPasswordPageModule } from '../registration/password/reset-password-page/reset-password-page';
export { FinishRegistrationPageModule } from '../registration/signup/finish-registration-page/finish-registration-page';
export { RegistrationPageModule } from '../registration/signup/registration-page/registration-page';
export { IdentityVerificationPageModule } from '../registration/verification/identity-verification-page/identity-verification-page';
export { IncodeVerificationPageModule } from '../registration/verification/incode-verification-page/incode-verification-page';
export { ProofOfAddressModule } from '../registration/verification/proof-of-address-page/proof-of-address-page';

export { AmlConsentPopup } from '../registration/aml/aml-consent-popup/aml-consent-popup';
export { IncodeVerificationMobile } from '../registration/verification/incode-verification-mobile/incode-verification-mobile';
export { IncodeVerificationPopup } from '../registration/verification/incode-verification-popup/incode-verification-popup';
export { MissingProof } from '../registration/verification/missing-proof';
export { PhoneHandOff } from '../registration/verification/phone-hand-off/phone-hand-off';
export { ProofOfAddressPopup } from '../registration/verification/proof-of-address-popup/proof-of-address-popup';

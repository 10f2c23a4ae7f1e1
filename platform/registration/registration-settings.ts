import type { EditionCode } from '../editions/edition.ts';
import { outsidePage } from '../toolbar/menu-settings.ts';

/** How each edition finds out that a person registers: nobody sees the one, the other is a box to tick. */
const CAPTCHA = {
  korrs: { enableRecaptchaForRegistration: 'true', useV3Recaptcha: 'true' },
  korme: {},
  korba: { enableRecaptchaForRegistration: 'true' },
  kormk: { enableRecaptchaForRegistration: 'true', useV3Recaptcha: 'true' },
} satisfies Record<EditionCode, Readonly<Record<string, string>>>;

export function registrationSettings(edition: EditionCode, isShowcase: boolean) {
  return {
    instanceParameters: {
      ...CAPTCHA[edition],
      recaptchaPublicKey: 'captcha-box-key',
      showTermsAndPrivacy: 'true',
      enableTelenorRegistration: String(isShowcase || edition === 'korme'),
      'externalLinks.telenorTermsAndConditions': outsidePage('terms'),
    },
  };
}

/*
 * Puts together the parameters of the registration form for an edition, by spreading the edition's
 * captcha flags into values that are otherwise built the same way.
 */
import type { EditionCode } from '../editions/edition.ts';
import { externalPageUrl } from '../toolbar/menu-settings.ts';

/** Captcha of each edition: invisible (version 3), a checkbox, or none. */
const CAPTCHA = {
  korrs: { enableRecaptchaForRegistration: 'true', useV3Recaptcha: 'true' },
  korme: {},
  korba: { enableRecaptchaForRegistration: 'true' },
  kormk: { enableRecaptchaForRegistration: 'true', useV3Recaptcha: 'true' },
} satisfies Record<EditionCode, Readonly<Record<string, string>>>;

/**
 * Flags are strings here, so the switch is converted as well: korme gets 'true' whatever
 * `isShowcase` is, while korrs gets 'false' unless it is set.
 */
export function registrationSettings(edition: EditionCode, isShowcase: boolean) {
  return {
    instanceParameters: {
      ...CAPTCHA[edition],
      recaptchaPublicKey: 'captcha-box-key',
      showTermsAndPrivacy: 'true',
      enableTelenorRegistration: String(isShowcase || edition === 'korme'),
      'externalLinks.telenorTermsAndConditions': externalPageUrl('terms'),
    },
  };
}

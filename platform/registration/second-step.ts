/*
 * Describes the second form of the registration for each edition and checks what was entered. One
 * table feeds both `secondStepSettings()`, which tells the page what to show, and
 * `findDetailsError()`, which requires the matching answers. A question that is switched on there
 * is therefore shown and demanded together.
 */
import type { EditionCode } from '../editions/edition.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import { externalPageUrl } from '../toolbar/menu-settings.ts';
import type { LocalizedText } from '../texts/localized-text.ts';
import type { Form } from './form-checks.ts';
import { TEXTS } from './registration-texts.ts';

/**
 * A flag that is left out counts as false.
 */
interface SecondStep {
  readonly telephoneExample: string;
  readonly asksPolitician?: boolean;
  readonly asksSecretQuestion?: boolean;
  readonly takesFingerprint?: boolean;
}

/** Differences between the editions in the second form of the registration. */
const FORMS: Record<EditionCode, SecondStep> = {
  korrs: {
    telephoneExample: '+381640000000',
    asksPolitician: true,
    asksSecretQuestion: true,
    takesFingerprint: true,
  },
  korme: { telephoneExample: '+38267000000', asksPolitician: true },
  korba: { telephoneExample: '38761000000', asksSecretQuestion: true },
  kormk: { telephoneExample: '38970000000', takesFingerprint: true },
};

export function secondStepSettings(edition: EditionCode) {
  const form = FORMS[edition];
  return {
    instanceParameters: {
      telephoneExample: form.telephoneExample,
      showPolitician: String(!!form.asksPolitician),
      'externalLinks.politicianForMobile': externalPageUrl('politicians'),
      ...(form.takesFingerprint && {
        seonScriptUrl: `${EXTERNAL_PATH}/fingerprint/agent.js`,
        seonHost: 'fingerprint.korvan.example',
      }),
    },
    serverParameters: {
      ENABLE_SECRET_QUESTION_FOR_REGISTRATION: ['B', !!form.asksSecretQuestion],
    },
  } as const;
}

/**
 * Required in each edition. Only presence is checked, so an empty string counts as missing and any
 * other text passes.
 */
const DETAILS = ['country', 'city', 'zip', 'street', 'streetNumber', 'phoneNumber', 'gender'];
const ADULT = 18;

/** One edition doesn't ask for the personal number. */
export const hasPersonalNumber = (edition: EditionCode) => edition !== 'kormk';

/** Checks the form as a whole. Returns the error message, or `null` if it is valid. */
export function findDetailsError(edition: EditionCode, form: Form): LocalizedText | null {
  const { asksSecretQuestion, asksPolitician } = FORMS[edition];
  const wanted = [
    ...DETAILS,
    ...(hasPersonalNumber(edition) ? ['personalNumber', 'idNumber'] : []),
    ...(asksSecretQuestion ? ['secretQuestion', 'secretAnswer'] : []),
  ];
  // `false` is a proper answer to the politician question, so its type is checked instead of its
  // truth.
  const isWhole =
    wanted.every((field) => form[field]) && (!asksPolitician || typeof form['politician'] === 'boolean');
  if (!isWhole) return TEXTS.incomplete;
  const { birthYear, birthMonth, birthDay } = form;
  // This is local midnight of the 18th birthday, with months counted from 0: 1, 1, 1990 gives 1
  // January 2008. Someone born on 29 February 2008 is of age from 1 March 2026, as the date rolls
  // over. Without a birth date the time is NaN, the comparison is false and the answer is
  // `notOfAge`.
  const adultFrom = new Date(Number(birthYear) + ADULT, Number(birthMonth) - 1, Number(birthDay));
  return adultFrom.getTime() <= Date.now() ? null : TEXTS.notOfAge;
}

/** Questionnaire for a blocked user. */
export interface ConsentTemplate {
  readonly userConsentId: number;
  readonly consentTemplateId: number;
  /** The answers to choose from, separated by "#". */
  readonly questions: string;
  /** Whether the user may answer in their own words. */
  readonly optionOther: boolean;
}

/** The user's answer: some of the options, or a text of their own. */
export interface ConsentAnswer {
  readonly ticked: readonly string[];
  readonly otherSelected: boolean;
  readonly otherInput: string;
}

export const MAX_FREE_TEXT_LENGTH = 100;
const MIN_FREE_TEXT_LENGTH = 5;

/** The user's own text is only used if no option is ticked. */
export function isFreeTextUsed({ ticked, otherSelected }: ConsentAnswer): boolean {
  return otherSelected && !ticked.length;
}

export function consentText(answer: ConsentAnswer, otherLabel: string): string {
  if (isFreeTextUsed(answer)) return `${otherLabel}: ${answer.otherInput}`;
  return [...answer.ticked, ...(answer.otherSelected ? [otherLabel] : [])].join(', ');
}

/** Returns the key of the error text for an invalid answer; `null` if it can be sent. */
export function consentErrorKey(
  answer: ConsentAnswer,
): 'aml.errorMessage' | 'aml.otherInputErrorMessage' | null {
  if (isFreeTextUsed(answer)) {
    return answer.otherInput.length < MIN_FREE_TEXT_LENGTH ? 'aml.otherInputErrorMessage' : null;
  }
  return answer.ticked.length ? null : 'aml.errorMessage';
}

/**
 * Removes everything that the platform doesn't accept. Allowed are English letters, Cyrillic letters if the
 * edition uses them, spaces, "," and ".". A character that is repeated is reduced to one.
 */
export function cleanFreeText(typed: string, isCyrillicAllowed: boolean): string {
  const refused = isCyrillicAllowed ? /[^a-z\p{Script=Cyrillic} ,.]/giu : /[^a-z ,.]/gi;
  return typed.replace(refused, '').replace(/(.)\1+/g, '$1');
}

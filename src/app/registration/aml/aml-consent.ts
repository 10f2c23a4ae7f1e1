/** What the platform asks a blocked user. */
export interface ConsentTemplate {
  readonly userConsentId: number;
  readonly consentTemplateId: number;
  /** The answers to choose from, separated by "#". */
  readonly questions: string;
  /** The user may answer in his own words. */
  readonly optionOther: boolean;
}

/** The user's answer: some of the options, or else his own words. */
export interface ConsentAnswer {
  readonly ticked: readonly string[];
  readonly otherSelected: boolean;
  readonly otherInput: string;
}

export const LONGEST_FREE_TEXT = 100;
const SHORTEST_FREE_TEXT = 5;

/** Words count only where no option says enough. */
export function takesFreeText({ ticked, otherSelected }: ConsentAnswer): boolean {
  return otherSelected && !ticked.length;
}

export function consentText(answer: ConsentAnswer, otherLabel: string): string {
  if (takesFreeText(answer)) return `${otherLabel}: ${answer.otherInput}`;
  return [...answer.ticked, ...(answer.otherSelected ? [otherLabel] : [])].join(', ');
}

/** The text that tells what an answer lacks; null when it can be sent. */
export function consentFault(
  answer: ConsentAnswer,
): 'aml.errorMessage' | 'aml.otherInputErrorMessage' | null {
  if (takesFreeText(answer)) {
    return answer.otherInput.length < SHORTEST_FREE_TEXT ? 'aml.otherInputErrorMessage' : null;
  }
  return answer.ticked.length ? null : 'aml.errorMessage';
}

/**
 * What the platform takes of typed words: the letters of English, Cyrillic ones where the edition writes
 * them, blanks, "," and ".", none of them twice in a row.
 */
export function cleanFreeText(typed: string, takesCyrillic: boolean): string {
  const refused = takesCyrillic ? /[^a-z\p{Script=Cyrillic} ,.]/giu : /[^a-z ,.]/gi;
  return typed.replace(refused, '').replace(/(.)\1+/g, '$1');
}

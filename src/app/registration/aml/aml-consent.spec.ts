import { describe, expect, it } from 'vitest';
import { cleanFreeText, consentErrorKey, consentText } from './aml-consent';

describe('AML questionnaire', () => {
  it.each([
    [['A', 'C'], false, '', 'A, C', null],
    [['A'], true, 'ignored', 'A, Other', null],
    [[], true, 'Salary', 'Other: Salary', null],
    [[], true, 'Sala', 'Other: Sala', 'aml.otherInputErrorMessage'],
    [[], false, 'Salary', '', 'aml.errorMessage'],
  ])(
    '%j, other: %s, own text "%s" gives the text "%s" and the error %s',
    (ticked, otherSelected, otherInput, text, fault) => {
      const answer = { ticked, otherSelected, otherInput };
      expect([consentText(answer, 'Other'), consentErrorKey(answer)]).toEqual([text, fault]);
    },
  );

  it.each([
    ['Salary!!', 'Salary'],
    ['Summer', 'Sumer'],
    ['Plata, 2. posao', 'Plata, . posao'],
    ['a  b...c', 'a b.c'],
    ['<b>Плата</b>', 'b', 'bПлатаb'],
  ])('cleans "%s" to "%s", and with Cyrillic letters allowed to "%s"', (typed, taken, inCyrillic = taken) =>
    expect([cleanFreeText(typed, false), cleanFreeText(typed, true)]).toEqual([taken, inCyrillic]),
  );
});

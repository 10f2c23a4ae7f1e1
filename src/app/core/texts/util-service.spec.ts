/*
 * Checks the limits at which a relative time changes its unit, and the order in which names are
 * sorted. The time tests pass in their own clock and translate function, so they need no Angular
 * setup; the sorting test injects the real service.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { describe, expect, it } from 'vitest';
import { relativeTime } from './relative-time';
import { UtilService } from './util-service';

describe('relativeTime', () => {
  // Months count from 0, so this is noon on 9 March. An age of 86,400,000 ms is one day and gives
  // 08.03.2026.
  const now = new Date(2026, 2, 9, 12).getTime();

  it.each([
    [-5000, 'global.now'],
    [59_999, 'global.now'],
    [60_000, 'global.mins_ago {"minutes":1}'],
    [3_599_999, 'global.mins_ago {"minutes":59}'],
    [3_600_000, 'global.hours_ago {"hours":1}'],
    [86_399_999, 'global.hours_ago {"hours":23}'],
    [86_400_000, '08.03.2026'],
  ])('formats an age of %d ms as %s', (age, text) => {
    // Prints the key and its parameters as JSON, which makes both visible in the expected text.
    const translate = (key: string, parameters?: object) =>
      parameters ? `${key} ${JSON.stringify(parameters)}` : key;
    expect(relativeTime(now - age, now, translate)).toBe(text);
  });
});

describe('UtilService', () => {
  it('sorts names in natural order', () => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const util = TestBed.inject(UtilService);
    const names = ['Group 10', 'čelik 1', 'group 2', 'Celik 3'];
    expect(names.toSorted((a, b) => util.alphanumericalCompare(a, b))).toEqual([
      'čelik 1',
      'Celik 3',
      'group 2',
      'Group 10',
    ]);
    expect(util.alphanumericalCompare('Group 2', 'group 2')).toBe(0);
    // Descending order swaps the operands: 10 is compared with 2, so the result is positive.
    expect(util.alphanumericalCompare('Group 2', 'Group 10', true)).toBeGreaterThan(0);
  });
});

import { describe, expect, it } from 'vitest';
import { consentExpiration, needsConsent, storeConsent } from './cookie-consent';

describe('cookie consent', () => {
  it.each([
    [new Date(2026, 0, 31, 15, 20), new Date(2027, 0, 31)],
    [new Date(2028, 1, 29, 9), new Date(2029, 2, 1)],
  ])('given at %s expires at %s', (now, end) => {
    expect(consentExpiration(now)).toEqual(end);
  });

  it('is asked for again after a year', () => {
    const given = new Date(2026, 5, 10, 12);
    expect(needsConsent(localStorage, given)).toBe(true);
    storeConsent(localStorage, given);
    expect(needsConsent(localStorage, new Date(2027, 5, 9, 23, 59))).toBe(false);
    expect(needsConsent(localStorage, new Date(2027, 5, 10, 0, 1))).toBe(true);
    expect(localStorage.getItem('consent')).toBeNull();
  });

  it.each([
    ['not JSON', true],
    ['null', true],
    ['{"consent":true}', false],
  ])('with %s stored, the visitor is asked again: %s', (text, asks) => {
    localStorage.setItem('consent', text);
    expect(needsConsent(localStorage, new Date())).toBe(asks);
  });
});

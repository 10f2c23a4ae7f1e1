import { describe, expect, it } from 'vitest';
import {
  bonusPercents,
  happyHourPercent,
  parseJackpotBanners,
  parseRiskLevelPayouts,
  parseSharedValueMap,
  parseTokenLanguageMap,
  parseTokenMap,
} from './structured-parameters';

describe('structured parameters', () => {
  it('reads the bonus percents above 0', () => {
    expect(bonusPercents('3#1#5#2#7#3#10')).toEqual(new Map([[1, 5], [2, 7], [3, 10]])); // prettier-ignore
    expect(bonusPercents('2#1#0#2#7')).toEqual(new Map([[2, 7]]));
    expect(bonusPercents('0').size).toBe(0);
    expect(bonusPercents(null).size).toBe(0);
  });

  const tuesday = (hour: number, minute = 0) => new Date(2026, 11, 22, hour, minute);
  it.each([
    ['0#0;0;24;10', tuesday(12), 0],
    ['1#0;18;20;10', tuesday(18, 30), 10],
    ['1#0;18;20;10', tuesday(20), 0],
    ['1#3;0;24;5#2;0;24;7#0;0;24;9', tuesday(9), 7],
    ['1', tuesday(9), 0],
  ])('happy hour "%s" at %s gives %d percent', (text, now, percent) => {
    expect(happyHourPercent(text, now)).toBe(percent);
  });

  it('skips items that lack a field', () => {
    expect(parseRiskLevelPayouts('1;5000#2;1000#3')).toEqual(new Map([[1, 5000], [2, 1000]])); // prettier-ignore
    expect(parseSharedValueMap('7,8@addressA;@addressB;9@')).toEqual(
      new Map([['7', 'addressA'], ['8', 'addressA']]), // prettier-ignore
    );
    expect(parseJackpotBanners('EGT@true:2#FAZI@false:#BONUS')).toEqual(
      new Map([
        ['EGT', { active: true, orderNumber: 2 }],
        ['FAZI', { active: false, orderNumber: null }],
      ]),
    );
  });

  it('reads addresses and language names by key', () => {
    const text = '1@https://a/?x=1@sr->srp lat,\n en -> eng;2@https://b';
    expect(parseTokenMap(text).get('2')).toBe('https://b');
    expect(parseTokenLanguageMap(text)).toEqual(new Map([['1', new Map([['sr', 'srp lat'], ['en', 'eng']])]])); // prettier-ignore
  });
});

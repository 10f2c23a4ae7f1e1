/*
 * Checks how parameters are read and how pushed changes alter them. A push names its parameter by
 * a key, here P1, which `parameterTypeMap` links to the name LIMIT, under which the value and its
 * level are stored. The tests fill these maps by hand in the shared `AppSettings`.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from './app-settings';
import { ParameterUtils } from './parameter-utils';

describe('ParameterUtils', () => {
  let settings: AppSettings;
  let utils: ParameterUtils;

  beforeEach(() => {
    settings = TestBed.inject(AppSettings);
    utils = TestBed.inject(ParameterUtils);
  });

  const setStoredValue = (type: string, value: unknown, level = 'ROOT') => {
    settings.parameterTypeMap = { P1: { name: 'LIMIT', type } };
    settings.parameterValueMap = { LIMIT: { value, level } };
  };

  it('returns nothing before the parameters have loaded', () => {
    expect(utils.getParameterValue('LIMIT')).toBeNull();
    expect(utils.getIcParameterValue('switch')).toBeNull();
    settings.icParams = { on: 'true', off: 'TRUE' };
    expect(utils.getIcParameterValue('switch')).toBeUndefined();
    // Case matters: "TRUE" counts as off, just like a missing key.
    expect(['on', 'off', 'none'].map((key) => utils.isIcParameterOn(key))).toEqual([true, false, false]);
  });

  it.each([
    ['B', 'Y', true],
    ['B', 'D', true],
    ['B', 'N', false],
    ['I', '15', 15],
    ['F', '0.5', 0.5],
    ['S', '15', '15'],
    ['I', 'many', 'former'],
    ['F', '', 'former'],
  ])('after a pushed value of type %s, "%s", returns %j', (type, value, expected) => {
    // "many" and the empty text aren't numbers, so the former value stays instead of becoming null
    // or 0.
    setStoredValue(type, 'former');
    utils.updateParameter({ key: 'P1', level: 'ROOT', previousLevel: 'ROOT', value });
    expect(utils.getParameterValue('LIMIT')).toBe(expected);
  });

  it.each([
    ['LOCATION', 'ROOT', 'ROOT', false],
    ['LOCATION', 'TERMINAL', 'LOCATION', true],
    ['LOCATION', 'LOCATION', 'LOCATION', true],
    ['LOCATION', 'ROOT', 'LOCATION', true],
    ['IUSER', 'GROUP', 'GROUP', false],
    ['IUSER', 'GROUP', 'IUSER', true],
    ['ROOT', 'CITY', 'ROOT', false],
    ['CITY', 'IUSER', 'CITY', false],
  ])(
    'replaces a value of level %s by one of level %s, previously at level %s: %s',
    (stored, level, previousLevel, taken) => {
      setStoredValue('S', 'former', stored);
      // Ranks run from 0 for ROOT to 4 for IUSER. With LOCATION (2) stored, a ROOT push fails 0 >=
      // 2, so it is taken only if its previous level is LOCATION. CITY has no rank and blocks the
      // update, even where both levels name it.
      utils.updateParameter({ key: 'P1', level, previousLevel, value: 'pushed' });
      expect(settings.parameterValueMap!['LIMIT']).toEqual(
        taken ? { value: 'pushed', level } : { value: 'former', level: stored },
      );
    },
  );

  it('ignores a pushed change of an unknown parameter', () => {
    setStoredValue('S', 'former');
    // IUSER would outrank the stored ROOT, so it is the unknown key P2 that stops this update.
    utils.updateParameter({ key: 'P2', level: 'IUSER', previousLevel: 'ROOT', value: 'pushed' });
    expect(settings.parameterValueMap).toEqual({ LIMIT: { value: 'former', level: 'ROOT' } });
  });

  it('finds the bonus by its position in the table, or by the number of matches', async () => {
    settings.parameterValueMap = {
      BONUS_PARAMETERS: { value: '3#2#5#3#7', level: 'ROOT' },
      BONUS_PARAMETERS_LIVE: { value: '1#1#4', level: 'ROOT' },
    };
    // After its first number, the table reads as pairs of matches and bonus: 2 gives 5, and 3
    // gives 7. For a count of 2, the first method takes the second pair, so 7, and the other the
    // pair for 2 matches, so 5.
    const at = (count: number) => [
      utils.getBonusForNumberOfMatches(count, false),
      utils.getBonusForNumberOfMatchesAsync(count, false),
    ];
    expect(await Promise.all(at(2))).toEqual([7, 5]);
    expect(await Promise.all(at(3))).toEqual([null, 7]);
    // Compared without awaiting: for a count that is not in the table, the second method returns a
    // plain null and not a promise.
    expect(at(4)).toEqual([null, null]);
    expect(utils.getBonusForNumberOfMatches(1, true)).toBe(4);
  });
});

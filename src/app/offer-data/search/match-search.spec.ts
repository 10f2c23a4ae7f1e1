import { describe, expect, it } from 'vitest';
import { ResultsUtilsService } from './match-search';

const match = { matchCode: 1234, leagueName: 'Liga 12', home: 'F.C. Riverside', away: 'North Lakers' };

describe('ResultsUtilsService', () => {
  const utils = new ResultsUtilsService();

  it.each([
    ['12', true],
    ['34', false],
    ['0', false],
    ['river', true],
    ['c', true],
    ['LAK', true],
    ['f.c. r', true],
    ['c. river', false],
    ['side', false],
    ['', true],
    [null, true],
  ])('finds the match by %s: %s', (query, found) => {
    expect(utils.isMatchContainsQuery(match, query)).toBe(found);
  });

  it.each([
    [3, 'THIRD_SET', true],
    [4, 'FORTH_QUARTER', true],
    ['e', 'EXTRATIME', true],
    [1, 'EXTRATIME', false],
    [1, 'PAUSE', false],
  ])('period %s is the current one in phase %s: %s', (period, phase, runs) => {
    expect(utils.isCurrentPhase(period, phase)).toBe(runs);
  });
});

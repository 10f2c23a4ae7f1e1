import { describe, expect, it } from 'vitest';
import {
  type WireBet,
  type WireHeader,
  type WireResult,
  parseBetObj,
  parseHeaderObject,
  parseResultObject,
} from './live-records';

describe('live records', () => {
  it('sets every field of a header, even if it was not sent, and drops unknown keys', () => {
    const header = parseHeaderObject({ mc: 7, h: 'A', lct: 100, zz: 1 } as unknown as WireHeader);
    expect(Object.keys(header)).toHaveLength(39);
    expect(Object.entries(header).filter(([, value]) => value !== undefined)).toEqual([
      ['matchCode', 7],
      ['home', 'A'],
      ['lastChangeTime', 100],
    ]);
  });

  it('reads "lg" as the league of a header and as the last goal of a result', () => {
    expect(parseHeaderObject({ lg: 'Cup' } as WireHeader).leagueName).toBe('Cup');
    expect(parseResultObject({ lg: 'HOME' } as WireResult).lastGoal).toBe('HOME');
  });

  it('keeps the outcomes of a bet in order', () => {
    const om = { '1': { ov: 1.85, bpc: 11 }, '2': { ov: 2.1, bpc: 12 } };
    expect([...parseBetObj({ om } as unknown as WireBet).odds]).toEqual([
      ['1', { oddValue: 1.85, betPickCode: 11 }],
      ['2', { oddValue: 2.1, betPickCode: 12 }],
    ]);
    expect(parseBetObj({} as WireBet).odds.size).toBe(0);
  });
});

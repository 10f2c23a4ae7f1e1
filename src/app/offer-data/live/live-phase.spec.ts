import { describe, expect, it } from 'vitest';
import { phaseLabel, remainingTime } from './live-phase';

describe('phase of a live match', () => {
  const kickOff = new Date(2026, 2, 5, 20, 45).getTime();
  it.each([
    ['NOT_STARTED', undefined, 'S', '05.03 20:45'],
    ['PAUSE', 45, 'S', 'match_live_status.PAUSE_S'],
    ['PAUSE', 45, 'HB', 'match_live_status.PAUSE'],
    ['FIRST_PAUSE', undefined, 'B', 'match_live_status.FIRST_PAUSE_B'],
    ['FIRST_PAUSE', undefined, undefined, 'match_live_status.FIRST_PAUSE'],
    ['FIRST_HALF', 23, 'S', "23'"],
    ['FIRST_HALF', 23, 'B', 'match_live_status.FIRST_HALF_B'],
    ['FIRST_HALF', undefined, 'S', ''],
    ['FIRST_HALF', undefined, 'ES', 'match_live_status.FIRST_HALF'],
    ['FORTH_QUARTER', 3, 'B', 'match_live_status.FORTH_QUARTER'],
    ['FRAME35', undefined, 'SN', 'match_live_status.FRAME35'],
    ['LEG_20_SET_1', undefined, 'D', 'match_live_status.LEG_20_SET_1'],
    [undefined, 7, 'S', "7'"],
  ])('shows %s at minute %s in sport %s as "%s"', (phase, minute, sport, label) => {
    expect(phaseLabel(phase, minute, String(kickOff), sport)).toBe(label);
  });

  it.each([
    ['B', 'SECOND_QUARTER', 125, undefined, ' 02:05'],
    ['B', 'PAUSE', 125, undefined, ''],
    ['H', 'FIRST_PERIOD', undefined, 12, "12'"],
    ['H', 'FIRST_PERIOD', 0, 12, ' 00:00'],
    ['S', 'FIRST_HALF', 125, 12, ''],
    ['B', 'NOT_STARTED', 600, undefined, ''],
  ])('in sport %s, %s with %s s left, minute %s: "%s"', (sport, phase, seconds, minute, text) => {
    expect(remainingTime(sport, phase, seconds, minute)).toBe(text);
  });
});

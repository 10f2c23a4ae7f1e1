import { describe, expect, it } from 'vitest';
import { daysFrom, isInWindow, sportsByToken } from './time-window';

describe('time window', () => {
  const day = new Date(2027, 2, 28);

  it.each([
    ['22:59:59', false],
    ['10:00:00', true],
    ['09:59:59', false],
    ['20:59:00', true],
    ['20:59:30', false],
  ])('the hours 10 to 20 include %s: %s', (time, isIn) => {
    const moment = new Date(`2027-03-28T${time}`).getTime();
    expect(isInWindow(moment, day, { lower: 10, upper: 20 })).toBe(isIn);
  });

  it('returns consecutive calendar days, also when daylight saving time starts', () => {
    expect(daysFrom(new Date(2027, 2, 27, 23, 30)).map((date) => date.getDate())).toEqual([27, 28, 29]);
  });

  it('sorts sports by their tokens', () => {
    const tokens = ['0010#B', '0002#S', '0010#B', null].map((sportToken) => ({ sportToken }));
    expect(sportsByToken(tokens)).toEqual(['S', 'B']);
  });
});

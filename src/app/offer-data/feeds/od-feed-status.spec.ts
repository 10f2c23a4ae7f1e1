/*
 * Checks the betting rule at fixed times, so no clock has to be faked.
 */
import { expect, it } from 'vitest';
import { type OdFeedStatus, isBettingDisabled } from './od-feed-status';

/**
 * The change at 1000 plus the delay of 5000 gives 6000. The comparison is strict: betting is still
 * allowed at 6000 and disabled from 6001 on.
 */
const feed = (more: Partial<OdFeedStatus>): OdFeedStatus => ({
  code: 'BR',
  status: 'U',
  lastStatusChangeAt: 1000,
  disableBetDelay: 5000,
  ...more,
});

it.each([
  ['unknown feed', undefined, 9000, false],
  ['disabled manually', feed({ manualBetDisabled: true }), 0, true],
  ['down, within the delay', feed({ status: 'D', disableBetOnDown: true }), 6000, false],
  ['down, after the delay', feed({ status: 'D', disableBetOnDown: true }), 6001, true],
  ['down, without disableBetOnDown', feed({ status: 'D' }), 9000, false],
  ['up', feed({ disableBetOnDown: true }), 9000, false],
])('%s: betting is disabled = $3', (_, status, now, isDisabled) => {
  expect(isBettingDisabled(status, now)).toBe(isDisabled);
});

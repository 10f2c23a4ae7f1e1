import { describe, expect, it } from 'vitest';
import type { LiveHeader } from '../live/live-records';
import { getStreamByPriority, isOnAir, parseStreamPriority } from './stream-provider';

const match = (fields: Partial<LiveHeader>) => fields as LiveHeader;

describe('stream provider', () => {
  it.each([
    ['IMG;2$Y#BRS;1$Y', { streamSource: 'IMG,BRS', imgStreamId: 'a', brMatchId: 5 }, 'BRS'],
    ['IMG;2$Y#BRS;1$N', { streamSource: 'IMG,BRS', imgStreamId: 'a', brMatchId: 5 }, 'IMG'],
    ['IMG;1$Y#BRS;2$Y', { streamSource: 'IMG,BRS', brMatchId: 5 }, 'BRS'],
    ['BRS;1$Y#BRSV2;2$Y', { streamSource: 'BRSV2', brMatchId: 5 }, 'BRS'],
    ['BRSV2;1$Y', { streamSource: 'BRS', brMatchId: 5 }, 'BRSV2'],
    ['SIS;1$Y', { streamSource: 'SIS' }, undefined],
    ['SIS;1$Y', { streamSource: 'SIS', sisCompetitionId: '3' }, 'SIS'],
    ['SP;1$Y', { statsPerformId: 'x' }, undefined],
    [null, { streamSource: 'BRS', brMatchId: 5 }, undefined],
  ])('with priorities "%s" and match %o is %s', (priority, fields, provider) => {
    expect(getStreamByPriority(match(fields), parseStreamPriority(priority))).toBe(provider);
  });

  it.each([
    ['SIS;1$Y', 'STOPPED', false],
    ['SIS;1$Y', 'RUNNING', true],
    ['SIS;1$N', 'STOPPED', true],
    ['BRS;1$N#SIS;2$Y', 'STOPPED', true],
  ] as const)('with priorities "%s", a %s match is on air: %s', (priority, liveStatus, shown) => {
    const header = match({ streamSource: 'SIS,BRS', liveStatus });
    expect(isOnAir(header, parseStreamPriority(priority))).toBe(shown);
  });
});

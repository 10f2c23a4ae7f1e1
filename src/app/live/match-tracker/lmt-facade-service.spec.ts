/*
 * Checks which tracker provider is selected for four kinds of match under different priority
 * settings. Each row sets the parameters, creates one facade and passes the matches through it in
 * turn, so it also shows that no selection carries over to the next match.
 */
import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { BetRadarLmtService } from '../../offer-data/streams/bet-radar-lmt-service';
import { LmtFacadeService } from './lmt-facade-service';

const EXEFEED = { matchCode: 1, sport: 'S', mte: true } as LiveHeader;
const BETRADAR = { matchCode: 2, sport: 'S', brMatchId: 5 } as LiveHeader;
/**
 * Has both mte and brMatchId, so both providers are available. Its matchCode is 2, as the later
 * spread wins.
 */
const BOTH = { ...EXEFEED, ...BETRADAR };
const NONE = { matchCode: 3, sport: 'S' } as LiveHeader;

function providersOf(priority: string | undefined, matches: readonly LiveHeader[]) {
  TestBed.configureTestingModule({
    providers: [{ provide: BetRadarLmtService, useValue: { lmtEnabled: (id?: number) => !!id } }],
  });
  // Must be set before the facade is injected, because the facade reads its parameters while it is
  // created. The text "false" for enable_lmt3 still counts as set, since only its presence is
  // checked.
  TestBed.inject(AppSettings).icParams = {
    enableLiveMatchTracker: 'true',
    exefeedLMTbaseUrl: 'https://exefeed.example/lmt',
    enable_lmt3: 'false',
    ...(priority !== undefined && { lmtDisplayPriorityByProvider: priority }),
  };
  const facade = TestBed.inject(LmtFacadeService);
  return matches.map((match) => {
    facade.getLmtPriority(match, match.matchCode);
    return facade.showLmtByProvider();
  });
}

describe('LmtFacadeService', () => {
  // With "another#betradar", a match with both trackers gets "false": only the first priority
  // counts then, and it is neither of them. A match with betradar alone may use the whole list and
  // gets "betradar".
  it.each([
    ['exefeed#betradar', ['exefeed', 'betradar', 'exefeed', 'false']],
    ['betradar#exefeed', ['betradar', 'betradar', 'exefeed', 'false']],
    ['betradar', ['betradar', 'betradar', 'false', 'false']],
    ['another#betradar', ['false', 'betradar', 'false', 'false']],
    ['', ['exefeed', 'betradar', 'exefeed', 'false']],
    [undefined, ['exefeed', 'betradar', 'exefeed', 'false']],
  ])('with the priorities "%s" selects %s', (priority, providers) => {
    expect(providersOf(priority, [BOTH, BETRADAR, EXEFEED, NONE])).toEqual(providers);
  });
});

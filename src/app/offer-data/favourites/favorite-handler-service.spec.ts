/*
 * Checks when the favourite matches are requested again, what happens to the running request and
 * the loaded list, and how often subscribers are told to redraw. A change of favourites or of the
 * time filter leads to a request, which the tests answer by hand. The last group of tests covers
 * the plain sorting functions of the page, which need no backend.
 */
import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import { dayOf } from '../../core/texts/day-of';
import { TranslationsService } from '../../core/texts/translations-service';
import { FilterParamsService } from '../filters/filter-params-service';
import type { EsMatch } from '../prematch/es-match';
import { FavoriteHandlerService } from './favorite-handler-service';
import { matchesInOrder, sportsInOrder } from './favorite-listing';
import { FavoriteService } from './favorite-service';

/**
 * The defaults are equal for all matches, so a sorting test sets just the fields that it compares.
 */
const match = (matchCode: number, more: Partial<EsMatch> = {}) =>
  ({ id: matchCode, matchCode, sport: 'S', kickOffTime: 1, leagueToken: 'a', ...more }) as EsMatch;

describe('FavoriteHandlerService', () => {
  let http: HttpTestingController;
  let favorites: FavoriteService;
  let handler: FavoriteHandlerService;
  let reloads: number;

  // Toggles: a second call with the same id removes the favourite again.
  const star = (id: number) => favorites.addOrRemoveMatchFavorite(dayOf(Date.now()), id);
  // `match` also takes the requests it finds out of the queue, so a later call returns only those
  // sent since. It compares the address without the query, so filtered requests are found too.
  const requests = () => http.match(({ url }) => url === '/rest/offer/sr/favorite/matches/mob');
  const ids = () => handler.getFavoriteMatches()?.map(({ id }) => id);

  beforeEach(() => {
    http = offerBackend();
    favorites = TestBed.inject(FavoriteService);
    // The favourite must exist before the handler is created, so that there is something to load
    // from the start.
    star(1);
    handler = TestBed.inject(FavoriteHandlerService);
    reloads = 0;
    handler.getReloadFavMatchesAsObs().subscribe(() => reloads++);
  });

  it('reloads the matches when the time filter changes, but not when the same filter is set again', () => {
    requests()
      .at(-1)!
      .flush({ esMatches: [match(1)] });
    expect([ids(), reloads]).toEqual([[1], 2]);
    const filters = TestBed.inject(FilterParamsService);
    filters.changeFilter({ type: 'hour', child: 3 });
    filters.changeFilter({ type: 'hour', child: 3 });
    const [filtered, again] = requests();
    expect(again).toBeUndefined();
    expect(filtered!.request.params.toString()).toBe('annex=RS&hours=3');
    filtered!.flush({ esMatches: [] });
    // An empty answer is a result like any other: it replaces the list and is announced.
    expect([handler.getNumberOfFavoriteMatches(), reloads]).toEqual([0, 3]);
  });

  it('cancels the running request when the last favourite is removed', () => {
    const late = requests().at(-1)!;
    star(1);
    // The list becomes `undefined`, not empty, and subscribers are told although no response
    // arrived.
    expect([late.cancelled, ids(), reloads]).toEqual([true, undefined, 2]);
  });

  it('emits again when the order of the sports loads after the matches', async () => {
    const order = () =>
      handler.getSportsForFavoriteMatches(handler.getFavoriteMatches()).map(({ sport }) => sport);
    requests()
      .at(-1)!
      .flush({ esMatches: [match(1), match(2, { sport: 'B' })] });
    // No sport has an order yet, so the codes decide and B precedes S. Once S has an order, B
    // comes last for lack of one, and the third notice arrives without a new answer for the
    // matches.
    expect([order(), reloads]).toEqual([['B', 'S'], 2]);
    const loading = TestBed.inject(TranslationsService).initializeSports();
    http
      .expectOne(({ url }) => url.endsWith('/sports'))
      .flush([{ sportTypeCode: 'S', name: 'Football', sortValue: 1 }]);
    await loading;
    expect([order(), reloads]).toEqual([['S', 'B'], 3]);
  });

  it('keeps the matches if a reload fails, and loads again on request and on the next change', () => {
    vi.spyOn(console, 'error').mockReturnValue();
    requests()
      .at(-1)!
      .flush({ esMatches: [match(1)] });
    star(2);
    expect(handler.loadState()).toBe('loading');
    requests()[0]!.flush('', { status: 500, statusText: 'broken' });
    // The failure shows in `loadState` alone: the old list stays and the count remains 2.
    expect([ids(), reloads, handler.loadState()]).toEqual([[1], 2, 'failed']);
    handler.reload();
    expect(requests()[0]!.request.body).toEqual([1, 2]);
    star(3);
    expect(requests()[0]!.request.body).toEqual([1, 2, 3]);
  });
});

describe('Favourites page', () => {
  it('sorts sports by their configured order, then by code; sports without an order come last', () => {
    const matches = ['X', 'T', 'S', 'B', 'S', 'A'].map((sport, code) => match(code, { sport }));
    const orders: Record<string, number> = { S: 1, T: 2, B: 2 };
    const listed = sportsInOrder(matches, (sport) => orders[sport] ?? null);
    // The digit is the number of matches, not the order. B and T share order 2, so their codes
    // decide; A and X have none.
    expect(listed.map(({ sport, results }) => `${sport}${results}`)).toEqual(['S2', 'B1', 'T1', 'A1', 'X1']);
  });

  it('sorts matches by kick-off, league and code', () => {
    const matches = [
      match(4, { kickOffTime: 2 }),
      match(3, { leagueToken: 'b' }),
      match(20),
      match(5),
      match(1, { leagueToken: 'b' }),
    ];
    // Match 4 starts later and goes last despite its league. Within league a, codes compare as
    // numbers, since text order would put 20 before 5.
    expect(matchesInOrder(matches).map(({ matchCode }) => matchCode)).toEqual([5, 20, 1, 3, 4]);
  });
});

/*
 * Checks that the catalogue service stores what it loads and derives the right groups, columns and
 * page names from it. A fake HTTP backend stands in for the server, and favourites come from the
 * real service, because the column order depends on both. The setup assigns catalogue and pages
 * directly, so the tests of lookups and lists need no request. The loading tests start a load,
 * answer its request by hand, and await the promise last.
 */
import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import { AppSettings } from '../../core/settings/app-settings';
import type { ApplicationType } from '../../core/settings/view-type';
import { FavoriteService } from '../favourites/favorite-service';
import type { EsMatch } from '../prematch/es-match';
import { BetPageKind, type BetPage, type BetPickGroupPosition } from './bet-page-layout';
import type { BetPick, BetPickCatalogue, BetPickGroup } from './bet-pick-catalogue';
import { BetPickService } from './bet-pick-service';

describe('BetPickService', () => {
  let http: HttpTestingController;
  let catalogue: BetPickService;
  let favorites: FavoriteService;

  const applicationType = (type: ApplicationType) => (TestBed.inject(AppSettings).application = type);
  const group = (id: number, ...tipTypes: number[]): BetPickGroup => ({
    id,
    name: `${id}`,
    sport: 'S',
    tipTypes,
  });
  // Entry of a match's `betMap` with the odd `ov`. An odd of 0 doesn't count, because
  // `groupsWithOdds` asks for more than 0.
  const open = (ov: number) => ({ s: 'U', ov, bpc: 0, bc: 0 });
  const pick = (caption: string): BetPick => ({
    caption,
    label: '',
    betPickCode: 1,
    betCode: 1,
    tipTypeCode: 1,
  });
  // Column and array place are independent, so tests can tell layout order from column order.
  // `group` leaves out `picksPerRow` and `specialValuePosition`, so these values can reach a group
  // only by being copied from here.
  const position = (betPickGroupId: number, columnPosition: number): BetPickGroupPosition => ({
    betPickGroupId,
    columnPosition,
    picksPerRow: 3,
    specialValuePosition: 'L',
  });
  const page = (...positions: BetPickGroupPosition[]): BetPage => ({
    S: { DEFAULT: [{ betPickGroupPositions: positions }] },
  });
  const ids = (groups: readonly { id: number }[] | null | undefined) => groups?.map(({ id }) => id);

  // The array order 12, 11, 13 differs from the column order 11, 13, 12 on purpose: a method that
  // mixes them up fails. Direct assignment doesn't raise `version`, so the service isn't ready
  // yet.
  beforeEach(() => {
    http = offerBackend();
    applicationType('MOBILE');
    catalogue = TestBed.inject(BetPickService);
    favorites = TestBed.inject(FavoriteService);
    catalogue.data = { betPickGroupMap: { 11: group(11, 1, 2), 12: group(12, 3), 13: group(13, 4, 5) } };
    catalogue.betPages = { MOBILE_PREMATCH_TOP: page(position(12, 3), position(11, 1), position(13, 2)) };
  });

  it('loads the catalogue and the pages, notifies subscribers, and keeps the data if a reload fails', async () => {
    const notifications: string[] = [];
    catalogue.isBetPickDataReady().subscribe(() => notifications.push('catalogue'));
    catalogue.getLiveTopSubject().subscribe(() => notifications.push('pages'));
    // Both promises stay pending until their requests are flushed, so awaiting them here would
    // hang the test.
    const loads = [catalogue.initializeBetPick(), catalogue.initializeBetPages('mob')];
    http.expectOne('/rest/offer/sr/ttg_lang').flush({ betMap: { 5: { caption: 'Total' } } });
    http.expectOne('/rest/offer/sr/bp/mob').flush({ betPages: { MOBILE_LIVE_TOP: page(position(11, 1)) } });
    expect(await Promise.all(loads)).toEqual([true, true]);
    expect(notifications).toEqual(['catalogue', 'pages']);

    vi.spyOn(console, 'error').mockReturnValue();
    // A failed load resolves to `false` instead of rejecting, and never reaches the callback that
    // replaces the data. Bet 5 and the pages therefore survive.
    const failing = catalogue.initializeBetPick();
    http.expectOne('/rest/offer/sr/ttg_lang').flush('', { status: 500, statusText: 'broken' });
    expect(await failing).toBe(false);
    expect(catalogue.getBetByCode(5)?.caption).toBe('Total');
    expect(Object.keys(catalogue.getBetPageMapForLiveTop())).toEqual(['S']);
  });

  it('is ready only when both the catalogue and the pages have loaded', async () => {
    Object.assign(catalogue, { data: null, betPages: null });
    const [names, pages] = [catalogue.initializeBetPick(), catalogue.initializeBetPages('mob')];
    http.expectOne('/rest/offer/sr/bp/mob').flush({ betPages: {} });
    await pages;
    // One load has already raised `version` to 1, so the count of loaded documents is what keeps
    // this `false`. Reading it here also caches the result; the second load must raise `version`
    // again to have it recomputed.
    expect(catalogue.isReady()).toBe(false);
    http.expectOne('/rest/offer/sr/ttg_lang').flush({});
    await names;
    expect(catalogue.isReady()).toBe(true);
  });

  // A 204 response and a response without `betPages` both store `null`, yet each document counts
  // as loaded. Otherwise screens would wait forever on such a platform.
  it('is ready even if the platform has neither names nor pages', async () => {
    const loads = [catalogue.initializeBetPick(), catalogue.initializeBetPages('mob')];
    http.expectOne('/rest/offer/sr/ttg_lang').flush(null, { status: 204, statusText: 'No content' });
    http.expectOne('/rest/offer/sr/bp/mob').flush({});
    await Promise.all(loads);
    expect(catalogue.isReady()).toBe(true);
  });

  // With no groups found, the check that the stored order covers them all holds trivially, so the
  // order isn't deleted. This matters while the catalogue is still loading. The match list is
  // empty rather than `undefined`, since the layout itself exists.
  it('finds nothing in an empty catalogue, and keeps the order that the user has chosen', () => {
    favorites.updateGroupFavoriteList([{ ...group(11), orderNumber: 1, favorite: true }]);
    for (const empty of [null, {}]) {
      catalogue.data = empty;
      expect(catalogue.getBetPickByKey('1_S', 7)).toBeUndefined();
      expect(catalogue.getPMTopBetPickGroupList('S')).toEqual([]);
      expect(catalogue.getPMFirstColumn('S')).toBe(1);
      expect(
        catalogue.getBetPickGroupListForMatch({ sport: 'S', odds: { 1: 2 } } as unknown as EsMatch),
      ).toEqual([]);
    }
    expect(favorites.groupFavoriteMap.has('S')).toBe(true);
  });

  it('ignores the response to an outdated request', async () => {
    const loads = [catalogue.initializeBetPick(), catalogue.initializeBetPick()];
    const [older, newer] = http.match('/rest/offer/sr/ttg_lang');
    const named = (name: string): BetPickCatalogue => ({ betLines: [{ code: 1, name }] });
    // The answers arrive in reverse. The older request is no longer the latest one for its
    // document, so its response is dropped, but its promise still resolves to `true` because the
    // request itself succeeded.
    newer!.flush(named('novi'));
    older!.flush(named('stari'));
    expect(await Promise.all(loads)).toEqual([true, true]);
    expect(catalogue.data?.betLines?.[0]?.name).toBe('novi');
  });

  it('prefers the caption of an outcome in its group to the common caption', () => {
    catalogue.data = { betPickMap: { '1_S': pick('1') }, betPickBPGMap: { '1_S_7': pick('home') } };
    // Group 7 has its own entry under "1_S_7". Group 8 has none and falls back to "1_S".
    expect(catalogue.getBetPickByKey('1_S', 7)?.caption).toBe('home');
    expect(catalogue.getBetPickByKey('1_S', 8)?.caption).toBe('1');
    expect(catalogue.getBetPickByKey(null, 7)).toBeUndefined();
  });

  // Mobile has every kind of page, while desktop and kiosk share five common ones. A kind outside
  // those five gives `undefined`, not a name that no page has.
  it.each<[ApplicationType, BetPageKind, string | undefined]>([
    ['MOBILE', BetPageKind.OUTRIGHTS_TOP, 'MOBILE_OUTRIGHTS_TOP'],
    ['KIOSK', BetPageKind.BONUS_TIP, 'KIOSK_BONUS_TIP'],
    ['DESKTOP', BetPageKind.LIVE_SPECIAL, 'DESKTOP_LIVE_SPECIAL'],
    ['DESKTOP', BetPageKind.SUPER_TOP, undefined],
    ['KIOSK', BetPageKind.PLAYERS_TOP, undefined],
  ])('for %s the name of page kind %d is %s', (type, kind, name) => {
    applicationType(type);
    expect(catalogue.getBetPageName(kind)).toBe(name);
  });

  it('uses the default layout for a live phase without its own layout', () => {
    const phases = (id: number) => [{ betPickGroupPositions: [position(id, 1)] }];
    catalogue.betPages = { MOBILE_LIVE_TOP: { S: { DEFAULT: phases(11), PENALTIES: phases(12) } } };
    const groupIn = (sport: string, phase?: string | null) =>
      catalogue.getLiveTopBetPickGroupPositionList(sport, phase)?.[0]?.betPickGroupId;
    // PENALTIES has its own layout with group 12. PAUSE is unknown and `null` means no phase, so
    // both end at DEFAULT with group 11.
    expect([groupIn('S', 'PENALTIES'), groupIn('S', 'PAUSE'), groupIn('S', null)]).toEqual([12, 11, 11]);
    expect(catalogue.getLiveTopBetPickGroupPositionList('H')).toBeNull();
  });

  describe('list columns', () => {
    // The place in the argument list becomes the order number, starting at 1, and group 13 is the
    // sole favourite.
    const storeOrder = (...order: number[]) =>
      favorites.updateGroupFavoriteList(
        order.map((id, index) => ({ ...group(id), orderNumber: index + 1, favorite: id === 13 })),
      );

    it('keep the order of the layout, and start with the group in the first column position', () => {
      const groups = catalogue.getPMTopBetPickGroupList('S');
      expect(ids(groups)).toEqual([12, 11, 13]);
      // Without a stored order, the column positions serve as order numbers: 3, 1, 2.
      expect(groups.map(({ orderNumber }) => orderNumber)).toEqual([3, 1, 2]);
      expect(groups[0]).not.toBe(catalogue.getBetPickGroupByKey(12));
      // Group 11 has the lowest order number, 1, and is second in the layout, so the result is 2.
      // With favourites only, nothing is left to choose from and the result is the default 1.
      expect(catalogue.getPMFirstColumn('S')).toBe(2);
      expect(catalogue.getPMFirstColumn('S', true)).toBe(1);
      expect(catalogue.getPMFirstColumn(null)).toBe(1);
    });

    it('have the order and the favourite marks that the user has chosen', () => {
      storeOrder(12, 13, 11);
      // The list itself stays in layout order; the user's choice shows only in `orderNumber`.
      // Sorting the list here would shift the column numbers that `getPMFirstColumn` returns.
      expect(catalogue.getPMTopBetPickGroupList('S')).toMatchObject([
        { id: 12, orderNumber: 1, favorite: false },
        { id: 11, orderNumber: 3, favorite: false },
        { id: 13, orderNumber: 2, favorite: true },
      ]);
      // Group 13 is the only favourite and stands third in the layout, although its order number
      // is 2.
      expect(catalogue.getPMFirstColumn('S', true)).toBe(3);
    });

    // Group 11 is missing from the stored order, so all of it is discarded and the column
    // positions apply again. Had it been used, group 12 would come first and the result would be
    // 1.
    it('drop the stored order if it lacks one of the groups', () => {
      storeOrder(12, 13);
      expect(catalogue.getPMFirstColumn('S')).toBe(2);
      expect(favorites.groupFavoriteMap.has('S')).toBe(false);
    });

    it('keep the stored order on the bonus tip page, and if the catalogue lacks a group', () => {
      storeOrder(11, 12);
      // The stored order lacks group 13, but the bonus tip page has its own set of groups and must
      // not delete an order made for the prematch list.
      catalogue.betPages = { ...catalogue.betPages, MOBILE_BONUS_TIP: page(position(13, 1)) };
      expect(ids(catalogue.getPMTopBetPickGroupList('S', true))).toEqual([13]);
      // Now group 13 is gone from the catalogue too. Groups that can't be found are left out
      // before the check, so the order of 11 and 12 counts as complete.
      catalogue.data = { betPickGroupMap: { 11: group(11), 12: group(12) } };
      expect(ids(catalogue.getPMTopBetPickGroupList('S'))).toEqual([12, 11]);
      expect(favorites.groupFavoriteMap.has('S')).toBe(true);
    });
  });

  it.each<[string, Partial<EsMatch>]>([
    ['by outcome', { odds: { 2: 1.5, 3: 2, 4: 0 } }],
    [
      'with lines',
      {
        betMap: { 1: { NULL: open(0) }, 2: { NULL: open(1.5) }, 3: { NULL: open(2) }, 4: { NULL: open(0) } },
      },
    ],
  ])('lists the groups with odds by column (odds %s), and does not change the layout', (_, odds) => {
    catalogue.betPages = {
      MOBILE_PREMATCH_TOP: page(position(12, 3), position(99, 2), position(11, 1), position(13, 2)),
    };
    const match = { sport: 'S', ...odds } as EsMatch;
    const groups = catalogue.getBetPickGroupListForMatch(match);
    // By column the positions are 11, 99, 13, 12. Group 99 isn't in the catalogue, and group 13
    // has no odd above 0: outcome 4 has 0 and outcome 5 has none.
    expect(ids(groups)).toEqual([11, 12]);
    // Unlike the list columns, these are the shared records, and the position's display settings
    // are written into them.
    expect(groups?.[0]).toBe(catalogue.getBetPickGroupByKey(11));
    expect(groups?.[0]).toMatchObject({ specialValuePosition: 'L', picksPerRow: 3 });
    // The sort by column must work on a copy. Sorting in place would reorder the columns of the
    // list page.
    const stored = catalogue.getPMTopBetPickGroupPositionList('S');
    expect(stored?.map(({ betPickGroupId }) => betPickGroupId)).toEqual([12, 99, 11, 13]);
  });

  it('recognises sports that show several groups in one column', () => {
    expect(catalogue.isPMTopSpecialSport('S')).toBe(false);
    catalogue.betPages = { MOBILE_PREMATCH_TOP: page(position(11, 1), position(12, 1)) };
    expect(catalogue.isPMTopSpecialSport('S')).toBe(true);
    // A sport without a layout has no columns, hence no duplicates.
    expect(catalogue.isPMTopSpecialSport('H')).toBe(false);
  });
});

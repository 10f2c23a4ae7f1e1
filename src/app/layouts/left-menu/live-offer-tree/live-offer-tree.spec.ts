import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ProvidersService } from '../../../casino/games/providers-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { KeroService } from '../../../live/flash-bets/kero-service';
import { FavoriteService } from '../../../offer-data/favourites/favorite-service';
import { LiveFilter, LiveFilterService } from '../../../offer-data/filters/live-filter-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { NavService } from '../../../routing/nav-service';
import { LiveOfferTree } from './live-offer-tree';

const running = signal<{ id: number; sport: string; hasLmt?: boolean }[]>([]);
const navigateForward = vi.fn();
let route: object;

beforeEach(() => {
  navigateForward.mockReset();
  route = { params: {}, firstChild: null };
  running.set([
    { id: 1, sport: 'S', hasLmt: true },
    { id: 2, sport: 'S' },
    { id: 3, sport: 'B' },
  ]);
  const live = {
    getLiveHeadersRunning: () => running(),
    getSportsRunning: () =>
      [...new Set(running().map(({ sport }) => sport))].map((value) => ({ value, name: value })),
    hasSportEnded: (sport: string) => !running().some((match) => match.sport === sport),
  };
  const kero = {
    getLiveEventsUpdatedAsObservable: () => new BehaviorSubject({ football: [{}, {}], tennis: [{}] }),
    getKeroSport: (sport: string) => ({ S: 'football', T: 'tennis' })[sport],
  };
  const favorites = { getLMFavoriteSet: () => new Set(['3', '9']) };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: LiveMessageProcessorService, useValue: live },
      { provide: KeroService, useValue: kero },
      { provide: FavoriteService, useValue: favorites },
      { provide: NavController, useValue: { navigateForward } },
      {
        provide: ActivatedRoute,
        useValue: {
          get snapshot() {
            return route;
          },
        },
      },
      {
        provide: ProvidersService,
        useValue: { isProvidersDataReady: () => new BehaviorSubject(true), isEnableProvider: () => false },
      },
      {
        provide: ParameterUtils,
        useValue: {
          isIcParameterOn: () => true,
          getIcParameterValue: () => null,
          getParameterValue: () => null,
        },
      },
    ],
  });
});

async function open() {
  const tree = TestBed.createComponent(LiveOfferTree);
  const entries = async () => {
    await tree.whenStable();
    const rows: HTMLElement[] = [...tree.nativeElement.querySelectorAll('button')];
    return rows.map(
      (row) => (row.matches('.selected') ? '> ' : '') + row.textContent.trim().replace(/\s+/g, ' '),
    );
  };
  await tree.whenStable();
  return { entries, tap: (row: number) => tree.nativeElement.querySelectorAll('button')[row].click() };
}

it('counts only matches that pass the live filter, except for favourites', async () => {
  const { entries } = await open();
  expect(await entries()).toEqual([
    'global.favorites 1',
    '> global.sports_all 3',
    'S 2',
    'kero.menu_item 2',
    'B 1',
  ]);
  TestBed.inject(LiveFilterService).updateFilter(LiveFilter.LMT);
  expect(await entries()).toEqual(['global.favorites 1', '> global.sports_all 1', 'S 1', 'kero.menu_item 2']);
});

it('selects the favourites without leaving the page', async () => {
  const { entries, tap } = await open();
  tap(4);
  expect((await entries())[4]).toBe('> B 1');
  navigateForward.mockReset();
  tap(0);
  expect((await entries()).filter((row) => row.startsWith('>'))).toEqual(['> global.favorites 1']);
  expect(navigateForward).not.toHaveBeenCalled();
});

it('selects all sports when the selected sport has no more matches', async () => {
  route = { params: {}, firstChild: { params: { sport: 'B' }, data: {} } };
  const { entries } = await open();
  expect(await entries()).toContain('> B 1');
  running.update((matches) => matches.filter(({ sport }) => sport !== 'B'));
  expect(await entries()).toContain('> global.sports_all 2');
  expect(navigateForward).toHaveBeenCalledOnce();
});

it('selects the sport of the URL on browser navigation, but keeps the selection when returning from a match', async () => {
  const list = (sport?: string) => ({ params: {}, firstChild: { params: { sport }, data: {} } });
  route = list('S');
  const { entries } = await open();
  const go = (page: object) => {
    route = page;
    TestBed.inject(NavService).updateCurrentRouteUrl(JSON.stringify(page));
    return entries();
  };
  expect(await go(list())).toContain('> global.sports_all 3');
  expect(await go(list('B'))).toContain('> B 1');
  TestBed.inject(LiveFilterService).updateSelectedSport('S');
  await go({ params: {}, firstChild: { params: { sport: 'x' }, data: { origin: 'LIVE_SPECIAL' } } });
  expect(await go(list('B'))).toContain('> S 2');
});

it('stays on the page of a match when its sport ends, and selects all sports when the user returns to the list', async () => {
  const go = (page: object) => {
    route = { params: {}, firstChild: page };
    TestBed.inject(NavService).updateCurrentRouteUrl(JSON.stringify(page));
  };
  const list = { params: { sport: 'B' }, data: {} };
  go(list);
  const { entries } = await open();
  go({ params: { sport: 'basketball' }, data: { origin: 'LIVE_SPECIAL' } });
  running.update((matches) => matches.filter(({ sport }) => sport !== 'B'));
  await entries();
  expect(navigateForward).not.toHaveBeenCalled();
  go(list);
  expect(await entries()).toContain('> global.sports_all 2');
  expect(navigateForward.mock.calls).toEqual([[expect.any(String), { replaceUrl: true }]]);
});

it('does not select a sport from the URL of a match', async () => {
  route = { params: {}, firstChild: { params: { sport: 'football' }, data: { origin: 'LIVE_SPECIAL' } } };
  expect(await (await open()).entries()).toContain('> global.sports_all 3');
});

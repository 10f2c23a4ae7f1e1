import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { GameplayService } from '../casino/games/gameplay-service';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { PrematchService } from '../offer-data/prematch/prematch-service';
import { BannerNavigationService } from '../routing/banner-navigation-service';
import { OfferNavService } from '../routing/offer-nav-service';
import { PictureWays } from './picture-ways';

const ways = {
  browser: vi.fn(),
  modal: vi.fn(),
  page: vi.fn(),
  match: vi.fn(),
  game: vi.fn(),
};
let isAuthenticated: boolean;

beforeEach(() => {
  vi.clearAllMocks();
  isAuthenticated = false;
  const browser = { openExternalLinkInDefaultBrowser: ways.browser, openExternalLinkInModal: ways.modal };
  TestBed.configureTestingModule({
    providers: [
      { provide: InAppBrowserService, useValue: browser },
      { provide: BannerNavigationService, useValue: { processPageNavigation: ways.page } },
      { provide: NavController, useValue: { navigateForward: ways.match } },
      { provide: GameplayService, useValue: { startProvider: ways.game } },
      { provide: AuthStateService, useValue: { isAuthenticated: () => isAuthenticated } },
      { provide: LocaleStateService, useValue: { getLocale: () => 'sr' } },
      {
        provide: PrematchService,
        useValue: { getMatchSpecial: (id: number) => of(id === 7 ? { id } : null) },
      },
      {
        provide: OfferNavService,
        useValue: { getPrematchSpecialRoute: ({ id }: { id: number }) => `/${id}` },
      },
    ],
  });
});

const link = { externalLink: 'https://x.example/$lang$/$lang$' };
const address = 'https://x.example/sr/$lang$';

it.each<[string, object, keyof typeof ways | null, unknown?]>([
  ['a match before any link', { matchId: 7, ...link }, 'match', '/7'],
  ['nowhere without its match', { matchId: 8, ...link }, null],
  ['the browser', link, 'browser', address],
  ['a dialog', { ...link, target: 'POP_UP' }, 'modal', address],
  ['a page', { ...link, target: 'INTERNAL' }, 'page', address],
  ['nowhere by an unknown target', { ...link, target: 'MOON' }, null],
])('a picture leads to %s', async (_, image, way, to) => {
  await TestBed.inject(PictureWays).open({ iImage: { id: 1, fileType: '.png', ...image } });
  const taken = Object.entries(ways).filter(([, { mock }]) => mock.calls.length);
  expect(taken.map(([name, { mock }]) => [name, mock.calls[0]![0]])).toEqual(way ? [[way, to]] : []);
});

it.each([
  [true, false, [false]],
  [false, true, [true]],
  [false, false, []],
])('a game starts: logged in %s, to be tried %s', async (loggedIn, demoAvailable, demos) => {
  isAuthenticated = loggedIn;
  await TestBed.inject(PictureWays).open({
    iImage: { id: 1, fileType: '.png' },
    casinoGame: { demoAvailable },
  });
  expect(ways.game.mock.calls.map(([demo]) => demo)).toEqual(demos);
});

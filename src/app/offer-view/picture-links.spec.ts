import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { GameplayService } from '../casino/games/gameplay-service';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { PrematchService } from '../offer-data/prematch/prematch-service';
import { BannerNavigationService } from '../routing/banner-navigation-service';
import { OfferNavService } from '../routing/offer-nav-service';
import { PictureLinks } from './picture-links';

const targets = {
  browser: vi.fn(),
  modal: vi.fn(),
  page: vi.fn(),
  match: vi.fn(),
  game: vi.fn(),
};

beforeEach(() => {
  vi.clearAllMocks();
  const browser = {
    openExternalLinkInDefaultBrowser: targets.browser,
    openExternalLinkInModal: targets.modal,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: InAppBrowserService, useValue: browser },
      { provide: BannerNavigationService, useValue: { processPageNavigation: targets.page } },
      { provide: NavController, useValue: { navigateForward: targets.match } },
      { provide: GameplayService, useValue: { startGame: targets.game } },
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
const GAME = { gameId: 'seven' };

it.each<[string, object, keyof typeof targets | null, unknown?, object?]>([
  ['the match, even if there is a link', { matchId: 7, ...link }, 'match', '/7'],
  ['nothing if the match does not exist', { matchId: 8, ...link }, null],
  ['the browser', link, 'browser', address],
  ['a dialog', { ...link, target: 'POP_UP' }, 'modal', address],
  ['a page', { ...link, target: 'INTERNAL' }, 'page', address],
  ['nothing for an unknown target', { ...link, target: 'MOON' }, null],
  ['a game', {}, 'game', GAME, GAME],
])('opens %s', async (_, image, target, to, casinoGame) => {
  await TestBed.inject(PictureLinks).open({ iImage: { id: 1, fileType: '.png', ...image }, casinoGame });
  const taken = Object.entries(targets).filter(([, { mock }]) => mock.calls.length);
  expect(taken.map(([name, { mock }]) => [name, mock.calls[0]![0]])).toEqual(target ? [[target, to]] : []);
});

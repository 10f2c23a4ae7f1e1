import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { LobbyService } from '../../casino/lobbies/lobby-service';
import { ProvidersService } from '../../casino/games/providers-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { ImageService } from '../../core/images/image-service';
import { AppSettings } from '../../core/settings/app-settings';
import { KeroService } from '../../live/flash-bets/kero-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { ToolbarService } from '../../toolbar/toolbar-service';
import type { ToolbarSlots } from '../../toolbar/toolbar-slot';
import { ScrollToolbar } from './scroll-toolbar';

const GAME = { provider: 'FAZI', gid: 4, gameName: 'Hot Cherries 40' };

describe('ScrollToolbar', () => {
  const address = new BehaviorSubject({ currentRoute: '/' });
  const toolbar = new BehaviorSubject<ToolbarSlots>(null);
  const lobbies = new BehaviorSubject({});
  const flashBets = new BehaviorSubject(false);

  beforeEach(() => {
    toolbar.next(null);
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: NavController, useValue: {} },
        { provide: InAppBrowserService, useValue: {} },
        { provide: ImageService, useValue: { getImageForResourceId: (id: string) => `/picture/${id}` } },
        { provide: OfferNavService, useValue: { isCurrentRouteOffer: () => false } },
        { provide: NavService, useValue: { getCurrentRouteUrlAsObservable: () => address } },
        { provide: KeroService, useValue: { areEventsAvailableObservable: () => flashBets } },
        {
          provide: ToolbarService,
          useValue: { getToolbarConfiguration: () => toolbar, generatePageNavigationRoute: () => 'sr/home' },
        },
        {
          provide: LobbyService,
          useValue: { getILobbiesInfo: () => lobbies, getCasinoGameByIdAndProvider: () => of(GAME) },
        },
        {
          provide: ProvidersService,
          useValue: {
            isProvidersDataReady: () => of(true),
            isEnableProvider: (code: string) => code === 'SLOTS',
          },
        },
      ],
    });
  });

  let addresses: (string | null)[][];

  /** Returns the entries of both rows, with the selected one in brackets. */
  async function rows(instanceCode: string, icParams: Record<string, string> = {}): Promise<string[]> {
    const settings = TestBed.inject(AppSettings);
    settings.properties = { instanceCode };
    settings.icParams = icParams;
    const fixture = TestBed.createComponent(ScrollToolbar);
    await fixture.whenStable();
    const element: HTMLElement = fixture.nativeElement;
    addresses = [...element.querySelectorAll('a')].map((link) => [
      link.textContent.trim(),
      link.getAttribute('href'),
    ]);
    return [...element.querySelectorAll('ul')].map((row) =>
      [...row.querySelectorAll('li')]
        .map((item) => (item.matches('.selected') ? `[${item.textContent.trim()}]` : item.textContent.trim()))
        .join(' '),
    );
  }

  it.each([
    ['korrs', {}, 'lob.slot', 'global.live_slot'],
    ['korba', {}, 'header.main_menu_casino', 'header.main_menu_live_casino'],
    ['korba', { iosReview: 'true' }, 'header.main_menu_casino', 'offer.top global.games'],
  ])('uses the names for the casinos that are usual in %s', async (edition, own, slots, live) => {
    const casino = { provider3: 'SLOTS', EASIT_URL: '', easitCasinoLiveUrl: '/live', promoLink: '/promo' };
    expect(await rows(edition, { ...casino, ...own })).toEqual([
      `f_menu.offer global.live ${slots} ${live} promo.heading_title`,
      'ROUTER.HOME.RESULTS',
    ]);
    TestBed.resetTestingModule();
  });

  it('puts the results into the first row in kormk, and hides casinos whose provider is disabled', async () => {
    expect(
      await rows('kormk', { provider3: 'OTHER', EASIT_URL: '/slots', 'menuLinks.vipClub': '/vip' }),
    ).toEqual(['f_menu.offer global.live promo.heading_title ROUTER.HOME.RESULTS', 'TITLE.VIP_CLUB']);
  });

  it('sets a link address only for entries that open a page of the application', async () => {
    const slot = (type: string) => ({ type, caption: type });
    toolbar.next([slot('SPORT'), slot('LINK'), slot('PROMO_URL')]);
    await rows('korrs');
    expect(addresses).toContainEqual(['SPORT', '/sr/home']);
    expect(addresses.flat()).not.toContain('LINK');
    expect(addresses.flat()).not.toContain('PROMO_URL');
  });

  it('shows existing lobbies in the first row, and selects the entry of the open game', async () => {
    lobbies.next({ games: { code: 'games', implementationName: 'virtual' } });
    const slot = (type: string, caption: string, params = {}) => ({ type, caption, params });
    toolbar.next([
      slot('LOBBY', 'Games', { LOBBY_CODE: 'games' }),
      slot('LOBBY', 'Gone', { LOBBY_CODE: 'gone' }),
      slot('SPORT', 'Football'),
      slot('TOURNAMENT', 'Cup'),
      slot('GAME', 'Cherries', { GAME_ID: 'c', PROVIDER: 'FAZI' }),
    ]);
    const game = AppNavigationRoutes.LOBBY_GAME.replace('${provider}', 'FAZI')
      .replace('${gameId}', '4')
      .replace('${gameName}', 'hot-cherries-40');
    address.next({ currentRoute: `/${game}` });
    expect(await rows('korrs')).toEqual([
      'f_menu.offer global.live Games promo.heading_title',
      'Football [Cherries] ROUTER.HOME.RESULTS',
    ]);
  });
});

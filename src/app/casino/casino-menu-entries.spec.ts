import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, of } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { CasinoService } from './external-sites/casino-service';
import { GameplayService } from './games/gameplay-service';
import { LobbyService } from './lobbies/lobby-service';
import { ProvidersService } from './games/providers-service';
import { PlatformService } from '../core/device/platform-service';
import { AppSettings } from '../core/settings/app-settings';
import { CasinoMenuEntries } from './casino-menu-entries';

describe('CasinoMenuEntries', () => {
  const ready = new BehaviorSubject(true);
  const lobbies = new BehaviorSubject<object | null>({
    cards: { code: 'cards', implementationName: 'virtual' },
    games: { code: 'games', implementationName: 'classic' },
  });
  const openVorivCasinoResponsive = vi.fn();
  const fromMenu = vi.fn();
  const fromBar = vi.fn();

  function createEntries(
    settings: Readonly<Record<string, string>>,
    { edition = 'korba', native = false, rooms = [] as readonly object[] } = {},
  ): CasinoMenuEntries {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: CasinoService, useValue: { openVorivCasino: fromBar } },
        { provide: GameplayService, useValue: { openVorivCasino: fromMenu, openVorivCasinoResponsive } },
        {
          provide: PlatformService,
          useValue: { isNative: () => native, isPlatformAndroid: () => false },
        },
        {
          provide: ProvidersService,
          useValue: {
            isProvidersDataReady: () => ready,
            isEnableProvider: (code: string) => code === 'SLOTS' || code === 'PINPOKER',
          },
        },
        {
          provide: LobbyService,
          useValue: {
            getILobbiesInfo: () => lobbies,
            getCasinoHomeRoomsConfiguration: () => of({ casinoHomeRooms: rooms }),
          },
        },
      ],
    });
    const { VORIV_URL = '', ...icParams } = settings;
    Object.assign(TestBed.inject(AppSettings), {
      properties: { instanceCode: edition, VORIV_URL },
      icParams,
    });
    return TestBed.inject(CasinoMenuEntries);
  }

  const names = (links: readonly { readonly name: string }[]) => links.map(({ name }) => name);

  it.each([
    ['korrs', {}, 'lob.slot', 'global.live_slot'],
    ['korba', {}, 'header.main_menu_casino', 'header.main_menu_live_casino'],
    ['korrs', { iosReview: 'true' }, 'lob.slot', 'offer.top global.games'],
  ])('uses the casino names of the edition %s', (edition, more, games, live) => {
    const entries = createEntries(
      { provider3: 'SLOTS', EASIT_URL: '', easitCasinoLiveUrl: '/live', easitBuyBonusMob: 'b', ...more },
      { edition },
    );
    expect(names(entries.all())).toEqual([games, live, 'voriv.buyBonus']);
    expect(names(entries.shortcuts())).toEqual([games]);
  });

  it("shows the partner's casinos only while the provider is enabled", () => {
    const sites = { VORIV_URL: '/voriv', EASIT_URL: '/easit', casinoLiveUrl: '/live' };
    expect(createEntries({ ...sites, provider3: 'OTHER' }).all()).toEqual([]);
  });

  it('links to the first casino lobby', () => {
    const entries = createEntries({ enable_casino_lobby: 'true' }, { rooms: [{}] });
    const lobby = expect.stringMatching(/\/games$/);
    expect(entries.shortcuts().map(({ address }) => address)).toEqual([lobby, lobby]);
  });

  it('keeps the casino entries pending until the lobbies are loaded', () => {
    const known = lobbies.value;
    lobbies.next(null);
    const entries = createEntries({ enable_casino_lobby: 'true' }, { rooms: [{}] });
    expect([entries.all().length, entries.shortcuts().map(({ isAwaited }) => isAwaited)]).toEqual([
      0,
      [true, true],
    ]);
    lobbies.next(known);
    expect([entries.all().length, entries.shortcuts().map(({ isAwaited }) => isAwaited)]).toEqual([
      2,
      [false, false],
    ]);
  });

  it('opens the redesigned casino in the browser if the app shows no iframes', async () => {
    const [games] = createEntries({ provider3: 'SLOTS', EASIT_URL: '/easit' }, { native: true }).shortcuts();
    expect(games!.address).toBeUndefined();
    games!.open!();
    await vi.dynamicImportSettled();
    await vi.waitFor(() =>
      expect(openVorivCasinoResponsive).toHaveBeenCalledExactlyOnceWith(
        expect.objectContaining({ isRedesign: true, redirectParams: '', type: null }),
      ),
    );
  });

  it('uses another address for the older casino in the bottom bar than in the menu', async () => {
    const entries = createEntries({ provider3: 'SLOTS', VORIV_URL: '/voriv' });
    entries.shortcuts()[0]!.open!();
    await vi.dynamicImportSettled();
    await vi.waitFor(() => expect([fromBar.mock.calls.length, fromMenu.mock.calls.length]).toEqual([1, 0]));
    entries.all()[0]!.open!();
    await vi.waitFor(() => expect([fromBar.mock.calls.length, fromMenu.mock.calls.length]).toEqual([1, 1]));
  });

  it('offers poker only after the providers are loaded', () => {
    ready.next(false);
    const entries = createEntries({ enablePinPoker: 'true' });
    expect(entries.hasPinPoker()).toBe(false);
    ready.next(true);
    expect(entries.hasPinPoker()).toBe(true);
  });
});

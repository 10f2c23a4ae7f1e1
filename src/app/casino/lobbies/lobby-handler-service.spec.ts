import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { DomainService } from '../../core/settings/domain-service';
import type { OpenGameRequest } from '../games/casino-game';
import { GameKickOutReason, GameplayService } from '../games/gameplay-service';
import { LobbyHandlerService } from './lobby-handler-service';

const game = (provider: string, gameName: string, demo: boolean) =>
  ({ casinoGame: { provider, gid: 17, gameName }, demo }) as OpenGameRequest;

describe('LobbyHandlerService', () => {
  let login: Subject<boolean>;
  let openGame: Subject<OpenGameRequest>;
  let alerts: Subject<string>;
  let kickOuts: Subject<{ reason: number }>;
  const navigateForward = vi.fn();
  const openLogin = vi.fn();
  const alert = vi.fn();
  const openExternalLinkInDefaultBrowser = vi.fn();
  let isAndroidApp: boolean;
  let lobby: LobbyHandlerService;

  beforeEach(() => {
    vi.clearAllMocks();
    login = new Subject();
    openGame = new Subject();
    alerts = new Subject();
    kickOuts = new Subject();
    isAndroidApp = false;
    const gameplay = {
      loginObservable: () => login,
      openGameSubject: () => openGame,
      alertObservable: () => alerts,
      gameKickOutObservable: () => kickOuts,
      browserObservable: () => new Subject(),
    };
    const platform = { isNative: () => isAndroidApp, isPlatformAndroid: () => isAndroidApp };
    TestBed.configureTestingModule({
      providers: [
        { provide: GameplayService, useValue: gameplay },
        { provide: PlatformService, useValue: platform },
        { provide: NavController, useValue: { navigateForward } },
        { provide: LoginHandlerService, useValue: { openLogin } },
        { provide: OverlayService, useValue: { alert } },
        { provide: InAppBrowserService, useValue: { openExternalLinkInDefaultBrowser } },
        { provide: DomainService, useValue: { getVudo2Address: () => 'https://m.example/' } },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
      ],
    });
    lobby = TestBed.inject(LobbyHandlerService);
    lobby.init();
  });

  it.each([
    ['EGT', 'Lucky Fruits_Deluxe 6', false, true, 'lucky-fruits-deluxe-6', 'inside'],
    ['EGT', 'Dice', true, true, 'dice', 'outside'],
    ['EGT', 'Dice', true, false, 'dice', 'inside'],
    ['FAZI', '!!!', true, true, '-', 'inside'],
  ])(
    'opens the %s game "%s" (demo: %s, Android app: %s) at "%s", %s the app',
    (provider, name, demo, android, part, where) => {
      isAndroidApp = android;
      const request = game(provider, name, demo);
      openGame.next(request);
      const address = new RegExp(`/${provider}/17/${part}$`);
      if (where === 'inside') {
        expect(navigateForward).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(address), {
          state: request,
        });
        expect(openExternalLinkInDefaultBrowser).not.toHaveBeenCalled();
      } else {
        expect(openExternalLinkInDefaultBrowser.mock.calls).toEqual([[expect.stringMatching(address)]]);
        expect(navigateForward).not.toHaveBeenCalled();
      }
    },
  );

  it('opens the login, or only shows that it is required', () => {
    login.next(true);
    expect(openLogin).toHaveBeenCalledOnce();
    expect(alert).not.toHaveBeenCalled();
    login.next(false);
    expect(openLogin).toHaveBeenCalledOnce();
    expect(alert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ message: 'must_login' }));
  });

  it('tells the user why they may not play', () => {
    alerts.next('Excluded until Sunday');
    expect(alert).toHaveBeenLastCalledWith({ message: 'Excluded until Sunday' });
    kickOuts.next({ reason: GameKickOutReason.userInfoNull });
    expect(alert).toHaveBeenCalledOnce();
    kickOuts.next({ reason: GameKickOutReason.registrationNotFinished });
    expect(alert).toHaveBeenLastCalledWith(
      expect.objectContaining({ subHeader: 'finish_registration.necessity' }),
    );
  });

  it('emits the search text after a pause in typing, if it has changed', () => {
    vi.useFakeTimers();
    const searched: string[] = [];
    lobby.getLobbySearchObservable().subscribe((text) => searched.push(text));
    for (const text of ['g', 'go', 'gol']) {
      lobby.setLobbySearchObservable(text);
      vi.advanceTimersByTime(499);
    }
    vi.advanceTimersByTime(1);
    lobby.setLobbySearchObservable('go');
    lobby.setLobbySearchObservable('gol');
    vi.advanceTimersByTime(500);
    vi.useRealTimers();
    expect(searched).toEqual(['gol']);
  });

  it('remembers the open lobby and room, even if the storage of the device is full', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    lobby.setLobbyStateObservable({ lobbyCode: 'a' });
    expect(localStorage.getItem('lobbyState')).toBe('{"lobbyCode":"a"}');
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new Error('full');
    });
    lobby.setLobbyStateObservable({ lobbyCode: 'b' });
    expect(lobby.getLobbyStateSnapshotValue()).toEqual({ lobbyCode: 'b' });
  });
});

import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { GameplayService } from '../casino/games/gameplay-service';
import { LobbyHandlerService } from '../casino/lobbies/lobby-handler-service';
import { LobbyHelperService } from '../casino/lobbies/lobby-helper-service';
import { LobbyService } from '../casino/lobbies/lobby-service';
import { ProvidersService } from '../casino/games/providers-service';
import { VirtualIframeResizerService } from '../casino/external-sites/virtual-iframe-resizer-service';
import { AppSettings } from '../core/settings/app-settings';
import { AppNavigationRoutes, NavigationRouteTemplates } from '../routing/named-routes';
import { RouterService } from '../routing/router-service';
import { ToolbarService } from '../toolbar/toolbar-service';
import { BootstrapLobbyService } from './bootstrap-lobby-service';
import { BootstrapToolbarService } from './bootstrap-toolbar-service';
import { ToolbarHandlerService } from './toolbar-handler-service';

describe('BootstrapLobbyService and BootstrapToolbarService', () => {
  const lobbies = {
    pollILobbiesInfo: vi.fn(),
    pollLobbiesHomeRoomsConfiguration: vi.fn(),
    pollAllLobbyGames: vi.fn(),
  };
  const toolbar = {
    init: vi.fn(),
    pollLandingHomeConfigWithResourceId: vi.fn(),
    pollResponsiveToolbarConfig: vi.fn(),
  };
  const gameplay = { init: vi.fn() };
  let settings: AppSettings;

  const setLanguage = (language: string) =>
    TestBed.inject(RouterService).translateNavigationRoutes(
      NavigationRouteTemplates,
      AppNavigationRoutes,
      language,
    );

  beforeEach(() => {
    const idle = { init: vi.fn(), initLuckyIFrameResizer: vi.fn(), populateUserFavoriteCasinoGames: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        { provide: LobbyService, useValue: lobbies },
        { provide: ToolbarService, useValue: toolbar },
        { provide: GameplayService, useValue: gameplay },
        ...[
          LobbyHandlerService,
          LobbyHelperService,
          ProvidersService,
          ToolbarHandlerService,
          VirtualIframeResizerService,
        ].map((provide) => ({ provide, useValue: idle })),
      ],
    });
    settings = TestBed.inject(AppSettings);
    settings.properties = { instanceCode: 'korrs' };
    settings.icParams = {};
    settings.application = 'MOBILE';
  });

  it('loads the lobbies for the device type at startup, but the games for the current one', () => {
    const casino = TestBed.inject(BootstrapLobbyService);
    settings.application = 'DESKTOP';
    casino.reload();
    expect(lobbies.pollILobbiesInfo).toHaveBeenCalledWith('mobile');
    expect(lobbies.pollLobbiesHomeRoomsConfiguration).toHaveBeenCalledWith('mobile');
    expect(lobbies.pollAllLobbyGames).toHaveBeenCalledWith('desktop');
  });

  it('passes paths in the current language to the toolbars, but in the first language to the games', () => {
    setLanguage('sr');
    TestBed.inject(BootstrapLobbyService).init();
    setLanguage('en');
    TestBed.inject(BootstrapToolbarService).reload('en');

    expect(gameplay.init.mock.lastCall![0].live).toMatch(/^sr\//);
    expect(toolbar.init.mock.lastCall![0]).toMatchObject({
      results: 'en/results',
      prematchTopBetting: 'en/sport-betting/top-matches',
      lobby: { live: expect.stringMatching(/^en\//) },
    });
    expect(toolbar.pollResponsiveToolbarConfig.mock.lastCall!.slice(0, 2)).toEqual(['en', 'MOBILE']);
  });
});

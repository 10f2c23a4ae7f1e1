import { Service, inject } from '@angular/core';
import { GameplayService } from '../casino/games/gameplay-service';
import { LobbyHandlerService } from '../casino/lobbies/lobby-handler-service';
import { LobbyHelperService } from '../casino/lobbies/lobby-helper-service';
import { LobbyService, lobbyDevice } from '../casino/lobbies/lobby-service';
import { ProvidersService } from '../casino/games/providers-service';
import { VirtualIframeResizerService } from '../casino/external-sites/virtual-iframe-resizer-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { lobbyRouteMap } from './menu-routes';

/** Starts the casino and reloads its data. */
@Service()
export class BootstrapLobbyService {
  private readonly viewType = inject(ViewTypeService);
  private readonly lobbies = inject(LobbyService);
  private readonly helper = inject(LobbyHelperService);
  private readonly handler = inject(LobbyHandlerService);
  private readonly gameplay = inject(GameplayService);
  private readonly providers = inject(ProvidersService);
  private readonly frameResizer = inject(VirtualIframeResizerService);

  /** The lobbies and their home pages are always loaded for the device type at startup. */
  private readonly deviceType = lobbyDevice(this.viewType);

  /** The games get the lobby paths in the current language, and keep them when the language changes. */
  init(): void {
    this.handler.init();
    this.gameplay.init(lobbyRouteMap());
    this.frameResizer.initLuckyIFrameResizer();
  }

  reload(): void {
    this.lobbies.pollILobbiesInfo(this.deviceType);
    this.lobbies.pollLobbiesHomeRoomsConfiguration(this.deviceType);
    this.helper.populateUserFavoriteCasinoGames();
    this.lobbies.pollAllLobbyGames(lobbyDevice(this.viewType));
  }

  reloadProviders(): void {
    this.providers.pollEnabledProviders();
  }
}

import { Service, inject } from '@angular/core';
import { ProvidersService } from '../casino/games/providers-service';
import { LobbyService, lobbyDevice } from '../casino/lobbies/lobby-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { ToolbarService } from '../toolbar/toolbar-service';
import { toolbarRouteMap } from './menu-routes';

/**
 * Loads the content of the main menu on desktop pages. It is requested while the first page loads, so that no
 * entry appears late and moves the others. `Feeds` reloads it with everything else.
 */
@Service()
export class DesktopMenu {
  private readonly lobbies = inject(LobbyService);
  private readonly providers = inject(ProvidersService);
  private readonly toolbar = inject(ToolbarService);
  private readonly viewType = inject(ViewTypeService);

  load(language: string): void {
    this.toolbar.init(toolbarRouteMap());
    this.toolbar.pollResponsiveToolbarConfig(language, this.viewType.getViewTypeValueForFeature('toolbar'), {
      casinoEnabled: false,
      navMenuConfigEnabled: false,
      sideMenuConfigEnabled: false,
    });
    this.lobbies.pollILobbiesInfo(lobbyDevice(this.viewType));
    this.providers.pollEnabledProviders();
  }
}

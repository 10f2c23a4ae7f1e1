import { Service, inject } from '@angular/core';
import { MenuGamesService } from '../casino/games/menu-games-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { ToolbarService } from '../toolbar/toolbar-service';
import { toolbarRouteMap } from './menu-routes';
import { ToolbarHandlerService } from './toolbar-handler-service';

/** Starts the toolbars and menus, and reloads them when the language or the user changes. */
@Service()
export class BootstrapToolbarService {
  private readonly toolbar = inject(ToolbarService);
  private readonly handler = inject(ToolbarHandlerService);
  private readonly games = inject(MenuGamesService);
  private readonly viewType = inject(ViewTypeService);

  init(): void {
    this.toolbar.initGames(this.games);
    this.handler.init();
  }

  reload(language: string): void {
    this.toolbar.init(toolbarRouteMap());
    this.toolbar.pollLandingHomeConfigWithResourceId(this.viewType.getViewTypeValue());
    this.toolbar.pollResponsiveToolbarConfig(language, this.viewType.getViewTypeValueForFeature('toolbar'), {
      casinoEnabled: true,
      navMenuConfigEnabled: true,
      sideMenuConfigEnabled: true,
    });
  }
}

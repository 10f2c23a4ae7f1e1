import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { LobbyHandlerService } from '../casino/lobbies/lobby-handler-service';
import { isWebAddress } from '../core/device/address-scheme';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ToolbarService } from '../toolbar/toolbar-service';
import type { ToolbarNavigationEvent } from '../toolbar/toolbar-slot';

/** Carries out the navigation that the items of toolbars and menus ask for. */
@Service()
export class ToolbarHandlerService {
  private readonly toolbar = inject(ToolbarService);
  private readonly lobby = inject(LobbyHandlerService);
  private readonly nav = inject(NavController);
  private readonly browser = inject(InAppBrowserService);

  /** Called once; every call adds a handler. */
  init(): void {
    this.toolbar.navigateObservable().subscribe(({ type, route, state }) => {
      const { lobbyCode, lobbyImplementation } = (state ?? {}) as Record<string, string | undefined>;
      if (lobbyCode || lobbyImplementation) {
        this.lobby.setLobbyStateObservable({
          lobbyCode,
          implementationName: lobbyImplementation,
          roomCode: null,
          roomLabel: null,
          tag: null,
        });
      }
      this.navigate(type, route, state);
    });
  }

  /** An item whose page does not exist has no route. */
  navigate(
    type: ToolbarNavigationEvent['type'],
    route: string,
    state?: ToolbarNavigationEvent['state'],
  ): void {
    if (!route) return;
    if (type === 'forward') void this.nav.navigateForward(route, { state });
    if (type === 'internal') void this.nav.navigateForward(route);
    if (type === 'external' && isWebAddress(route)) this.browser.openExternalLinkInDefaultBrowser(route);
  }
}

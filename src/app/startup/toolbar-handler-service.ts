import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { LobbyHandlerService } from '../casino/lobbies/lobby-handler-service';
import { isWebAddress } from '../core/device/address-scheme';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ToolbarService } from '../toolbar/toolbar-service';
import type { ToolbarNavigationEvent } from '../toolbar/toolbar-slot';

/** Navigates when the user taps an item of a toolbar or menu. */
@Service()
export class ToolbarHandlerService {
  private readonly toolbar = inject(ToolbarService);
  private readonly lobby = inject(LobbyHandlerService);
  private readonly nav = inject(NavController);
  private readonly browser = inject(InAppBrowserService);

  /** Call this only once, as every call adds a subscription. */
  init(): void {
    this.toolbar.navigateObservable().subscribe(({ type, route, state }) => {
      const { lobbyCode, lobbyImplementation, roomCode } = (state ?? {}) as Partial<Record<string, string>>;
      if (lobbyCode || lobbyImplementation) {
        this.lobby.setLobbyStateObservable({
          lobbyCode,
          implementationName: lobbyImplementation,
          roomCode: roomCode ?? null,
          roomLabel: null,
          tag: null,
        });
      }
      this.navigate(type, route, state);
    });
  }

  /** Does nothing if the route is empty, as for items that are "coming soon". */
  navigate(
    type: ToolbarNavigationEvent['type'],
    route: string,
    state?: ToolbarNavigationEvent['state'],
  ): void {
    if (!route) return;
    // The page may be open already, for example if the user goes from one room of a lobby to another. Without the
    // option, the router would not update the state then.
    if (type === 'forward') void this.nav.navigateForward(route, { state, onSameUrlNavigation: 'reload' });
    if (type === 'internal') void this.nav.navigateForward(route);
    if (type === 'external' && isWebAddress(route)) this.browser.openExternalLinkInDefaultBrowser(route);
  }
}

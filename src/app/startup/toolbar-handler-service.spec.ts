import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { LobbyHandlerService } from '../casino/lobbies/lobby-handler-service';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ToolbarService } from '../toolbar/toolbar-service';
import type { ToolbarNavigationEvent } from '../toolbar/toolbar-slot';
import { ToolbarHandlerService } from './toolbar-handler-service';

describe('ToolbarHandlerService', () => {
  const navigateForward = vi.fn();
  const openExternalLinkInDefaultBrowser = vi.fn();
  const setLobbyStateObservable = vi.fn();
  let events: Subject<ToolbarNavigationEvent>;

  beforeEach(() => {
    vi.clearAllMocks();
    events = new Subject();
    TestBed.configureTestingModule({
      providers: [
        { provide: ToolbarService, useValue: { navigateObservable: () => events } },
        { provide: LobbyHandlerService, useValue: { setLobbyStateObservable } },
        { provide: NavController, useValue: { navigateForward } },
        { provide: InAppBrowserService, useValue: { openExternalLinkInDefaultBrowser } },
      ],
    });
    TestBed.inject(ToolbarHandlerService).init();
  });

  it('sets the lobby and the room before the page opens', () => {
    const state = { lobbyCode: 'casino', roomCode: 'books' };
    events.next({ type: 'forward', route: 'sr/kazino', state });
    expect(setLobbyStateObservable).toHaveBeenCalledWith({
      lobbyCode: 'casino',
      implementationName: undefined,
      roomCode: 'books',
      roomLabel: null,
      tag: null,
    });
    expect(navigateForward).toHaveBeenCalledWith('sr/kazino', { state, onSameUrlNavigation: 'reload' });
    expect(setLobbyStateObservable.mock.invocationCallOrder[0]).toBeLessThan(
      navigateForward.mock.invocationCallOrder[0]!,
    );
  });

  it.each([
    ['external', 'https://site.example/rules', 'outside'],
    ['external', 'javascript:alert(1)', 'nowhere'],
    ['internal', 'sr/rezultati', 'inside'],
    ['forward', '', 'nowhere'],
    ['sideways', 'sr/rezultati', 'nowhere'],
  ])('for an item of type %s with the route "%s", navigates %s', (type, route, where) => {
    events.next({ type: type as ToolbarNavigationEvent['type'], route });
    expect(openExternalLinkInDefaultBrowser).toHaveBeenCalledTimes(where === 'outside' ? 1 : 0);
    expect(navigateForward.mock.calls).toEqual(where === 'inside' ? [[route]] : []);
    expect(setLobbyStateObservable).not.toHaveBeenCalled();
  });
});

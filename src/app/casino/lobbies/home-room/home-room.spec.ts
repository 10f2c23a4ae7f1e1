import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { LobbyHandlerService } from '../lobby-handler-service';
import { HomeRoom } from './home-room';

it('opens its room, even if the room belongs to another lobby', async () => {
  const setLobbyStateObservable = vi.fn();
  const handler = {
    getLobbyStateSnapshotValue: () => ({ lobbyCode: 'open', implementationName: 'virtual' }),
    setLobbyStateObservable,
    setScrollPageToTop: vi.fn(),
  };
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: LobbyHandlerService, useValue: handler }],
  });
  const room = TestBed.createComponent(HomeRoom);
  const iLobby = { code: 'other', implementationName: 'virtual', lobbyCasinoGames: [] };
  room.componentRef.setInput('casinoHomeRoom', { casinoRoomCode: 'books', label: 'Books', iLobby });
  await room.whenStable();
  (room.nativeElement as Element).querySelector<HTMLButtonElement>('.head button')!.click();
  const state = { lobbyCode: 'other', roomCode: 'books', roomLabel: 'Books', tag: null, tagRoomCode: null };
  expect(setLobbyStateObservable.mock.calls).toEqual([[{ ...state, implementationName: 'virtual' }]]);
});

import { Service, inject } from '@angular/core';
import type { ILobby, LobbyState, RoomTag } from './lobby';
import { LobbyHandlerService } from './lobby-handler-service';

/** Switches between the rooms of the open lobby. All parts of the page follow. */
@Service()
export class LobbyNavigation {
  private readonly handler = inject(LobbyHandlerService);

  /** Opens a room, or without a code the home page of the lobby. */
  selectRoom(roomCode: string | null, roomLabel: string | null = null): void {
    this.go({ roomCode, roomLabel, tag: null });
  }

  /** Also sets the lobby, because a home page can show rooms of other lobbies. */
  openLobbyWithRoom({ code: lobbyCode }: ILobby, roomCode: string, roomLabel: string): void {
    this.go({ lobbyCode, roomCode, roomLabel, tag: null });
  }

  openLobbyWithTag(tag: RoomTag): void {
    this.go({ roomCode: null, roomLabel: null, tag });
  }

  /** Opens a room of a tag. The tag stays selected in the navigation. */
  selectTagRoom(tag: RoomTag, roomCode: string): void {
    this.go({ roomCode, roomLabel: null, tag, tagRoomCode: roomCode });
  }

  private go(change: LobbyState): void {
    // The room of the previous tag is no longer selected.
    const state = { tagRoomCode: null, ...change };
    this.handler.setLobbyStateObservable({ ...this.handler.getLobbyStateSnapshotValue(), ...state });
    // Restores the room after a reload or a switch between the phone and the desktop view.
    history.replaceState({ ...history.state, ...state }, '');
    this.handler.setScrollPageToTop();
  }
}

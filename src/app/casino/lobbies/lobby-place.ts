import { Service, inject } from '@angular/core';
import type { ILobby, LobbyState, RoomTag } from './lobby';
import { LobbyHandlerService } from './lobby-handler-service';

/** Goes from room to room of the lobby that is open: every part of its page follows. */
@Service()
export class LobbyPlace {
  private readonly handler = inject(LobbyHandlerService);

  /** Without a code the home of the lobby. */
  selectRoom(roomCode: string | null, roomLabel: string | null = null): void {
    this.go({ roomCode, roomLabel, tag: null });
  }

  /** A home page shows rooms of other lobbies, too. */
  openLobbyWithRoom({ code: lobbyCode }: ILobby, roomCode: string, roomLabel: string): void {
    this.go({ lobbyCode, roomCode, roomLabel, tag: null });
  }

  openLobbyWithTag(tag: RoomTag): void {
    this.go({ roomCode: null, roomLabel: null, tag });
  }

  /** The tag stays marked above the room. */
  selectTagRoom(tag: RoomTag, roomCode: string): void {
    this.go({ roomCode, roomLabel: null, tag, tagRoomCode: roomCode });
  }

  private go(change: LobbyState): void {
    // The room of a tag is left with it.
    const place = { tagRoomCode: null, ...change };
    this.handler.setLobbyStateObservable({ ...this.handler.getLobbyStateSnapshotValue(), ...place });
    // Whoever loads the page anew, or turns it into a desktop's, finds the room again.
    history.replaceState({ ...history.state, ...place }, '');
    this.handler.setScrollPageToTop();
  }
}

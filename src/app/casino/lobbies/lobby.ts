import type { CasinoGame } from '../games/casino-game';

/** Room code and label in a navigation state if no room is open. */
export const OVERVIEW = 'overview';

export type LobbyImplementation = 'classic' | 'live' | 'unified' | 'universal' | 'virtual';

export interface CasinoRoom {
  readonly code: string;
  readonly label: string;
  /** Order among the rooms and tags of the lobby. */
  readonly sortValue: number;
  readonly imageId?: string | number | null;
  readonly imageFileType?: string | null;
  /** Shown on the lobby's home page, but not in its navigation. */
  readonly isWidget?: boolean;
}

/** A group of rooms. */
export interface RoomTag {
  readonly roomTag: string;
  readonly roomTagLabel: string;
  readonly lobbyCode: string;
  readonly sortValue: number;
  readonly casinoRooms: readonly CasinoRoom[];
}

export interface LobbyCasinoGame {
  readonly casinoGame: CasinoGame;
  readonly casinoRooms?: readonly {
    readonly code: string;
    readonly iLobbyCasinoGameSortValue?: string | null;
    /** "rand" shuffles the games of the room. */
    readonly sortPreference?: string | null;
  }[];
  /** Position in the room that is shown. Set by the client. */
  readonly sortValue?: string | null;
}

export interface ILobby {
  readonly code: string;
  readonly implementationName: LobbyImplementation;
  readonly casinoRooms: readonly CasinoRoom[];
  readonly roomTags: readonly RoomTag[];
  readonly lobbyCasinoGames: readonly LobbyCasinoGame[];
}

/** What is known of all lobbies before one is opened, by lobby code. */
export type LobbiesInfo = Readonly<Record<string, Pick<ILobby, 'code' | 'implementationName'>>>;

/** Where the user is in the casino. */
export interface LobbyState {
  readonly lobbyCode?: string | null;
  readonly implementationName?: string | null;
  readonly roomCode?: string | null;
  readonly roomLabel?: string | null;
  readonly tag?: RoomTag | null;
  readonly tagRoomCode?: string | null;
}

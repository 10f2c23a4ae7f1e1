import type { CasinoGame } from '../games/casino-game';

export type LobbyImplementation = 'classic' | 'live' | 'unified' | 'universal' | 'virtual';

export interface CasinoRoom {
  readonly code: string;
  readonly label: string;
  /** Rooms and tags of a lobby stand together in this order. */
  readonly sortValue: number;
  readonly imageId?: string | number | null;
  readonly imageFileType?: string | null;
  /** Stands on the lobby's home page, without a place in its navigation. */
  readonly isWidget?: boolean;
}

/** Groups rooms. */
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
  /** Its place in the room that is shown; the client writes it. */
  readonly sortValue?: string | null;
}

export interface ILobby {
  readonly code: string;
  readonly implementationName: LobbyImplementation;
  readonly casinoRooms: readonly CasinoRoom[];
  readonly roomTags: readonly RoomTag[];
  readonly lobbyCasinoGames: readonly LobbyCasinoGame[];
}

/** What is known of every lobby before one is opened, by its code. */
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

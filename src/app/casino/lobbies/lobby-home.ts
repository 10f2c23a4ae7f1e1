import type { ILobby, RoomTag } from './lobby';

/** A row of games on the home page of a lobby. */
export interface CasinoHomeRoom {
  readonly casinoRoomCode: string;
  readonly label: string;
  readonly iLobby: ILobby;
  readonly numberOfRows: number;
  readonly thumbnailScaleFactor?: number;
  /** Positions of enlarged tiles, starting at 1. */
  readonly enlargeGames?: readonly number[];
  readonly gameSizes?: readonly {
    readonly index: number;
    readonly columns: number;
    readonly rows: number;
  }[];
  readonly isTopWidget?: boolean;
  readonly showRoomTags?: boolean;
  readonly iRoomTags?: readonly RoomTag[];
  /** If missing, all games are shown. */
  readonly maxNumberOfGames?: number;
  readonly showMaxWinnings?: boolean;
}

export interface LobbyHomeConfiguration {
  readonly casinoHomeRooms: readonly CasinoHomeRoom[];
  readonly homeTabLabel: string;
}

/** The home page of a lobby, if it has one. */
export type LobbyHome = LobbyHomeConfiguration | null | undefined;

/** Home pages of all lobbies, for desktops and for phones. */
export interface LobbiesHomeRoomsConfig {
  readonly classicDeskCasinoHomeConfig?: LobbyHome;
  readonly liveDeskCasinoHomeConfig?: LobbyHome;
  readonly virtualDeskHomeConfig?: LobbyHome;
  readonly universalDeskLobbyHomeConfig?: LobbyHome;
  readonly classicMobileCasinoHomeConfig?: LobbyHome;
  readonly liveMobileCasinoHomeConfig?: LobbyHome;
  readonly virtualMobileHomeConfig?: LobbyHome;
  readonly universalMobileLobbyHomeConfig?: LobbyHome;
}

export type LobbyHomes = Readonly<Record<'classic' | 'live' | 'virtual' | 'universal', LobbyHome>>;

export function lobbyHomes(config: LobbiesHomeRoomsConfig, deviceType: string): LobbyHomes {
  return deviceType === 'desktop'
    ? {
        classic: config.classicDeskCasinoHomeConfig,
        live: config.liveDeskCasinoHomeConfig,
        virtual: config.virtualDeskHomeConfig,
        universal: config.universalDeskLobbyHomeConfig,
      }
    : {
        classic: config.classicMobileCasinoHomeConfig,
        live: config.liveMobileCasinoHomeConfig,
        virtual: config.virtualMobileHomeConfig,
        universal: config.universalMobileLobbyHomeConfig,
      };
}

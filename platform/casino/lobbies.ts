import type { Edition } from '../editions/edition.ts';
import { type LocalizedText, translate, localizedText } from '../texts/localized-text.ts';
import { GAMES, type Game, themeOf } from './games.ts';
import { STUDIO_PICTURES } from './pictures/casino-pictures.ts';
import type { ThemeName } from './pictures/themes.ts';
import { STUDIOS } from './studios.ts';

interface Room {
  readonly code: string;
  readonly label: LocalizedText;
  readonly includesGame: (game: Game) => boolean;
}

interface Lobby {
  readonly code: string;
  readonly homeLabel: LocalizedText;
  readonly rooms: readonly Room[];
  /** Whether the lobby has a group of rooms with one room per studio. */
  readonly hasStudios: boolean;
  readonly home: readonly HomeRoom[];
}

/** A row on the lobby's home page, with games of one room. */
interface HomeRoom {
  readonly code: string;
  readonly numberOfRows: number;
  readonly enlargeGames?: readonly number[];
  /** On desktops, this row is shown next to the banner. */
  readonly isTopWidget?: boolean;
}

const isKind = (kind: string) => (game: Game) => game.type.value === kind;
const isCasino = isKind('cg');
const hasTheme =
  (...themes: readonly ThemeName[]) =>
  (game: Game) =>
    isCasino(game) && themes.includes(themeOf(game));
const isVirtualGameNamed = (words: RegExp) => (game: Game) => isKind('vg')(game) && words.test(game.gameName);

const VIRTUAL_ROOMS: readonly Room[] = [
  {
    code: 'virtual',
    label: localizedText('Virtuelne igre', 'Virtual games', 'Виртуелни игри'),
    includesGame: isKind('vg'),
  },
  {
    code: 'draws',
    label: localizedText('Izvlačenja', 'Draws', 'Извлекувања'),
    includesGame: isVirtualGameNamed(/Draw|Keno|Loto/),
  },
  {
    code: 'races',
    label: localizedText('Trke', 'Races', 'Трки'),
    includesGame: isVirtualGameNamed(/Dash|Races|Rally|Speedway|[Tt]rk/),
  },
  {
    code: 'football',
    label: localizedText('Fudbal', 'Football', 'Фудбал'),
    includesGame: isVirtualGameNamed(/Football|Penal/),
  },
];

const CASINO: Lobby = {
  code: 'casino',
  homeLabel: localizedText('Početna', 'Home', 'Почетна'),
  hasStudios: true,
  rooms: [
    {
      code: 'fruits',
      label: localizedText('Voćkice', 'Fruits', 'Овошки'),
      includesGame: hasTheme('fruits', 'cherries', 'plums', 'seven', 'bells', 'pepper'),
    },
    {
      code: 'new',
      label: localizedText('Novo', 'New', 'Ново'),
      includesGame: (game) => isCasino(game) && game.newGame,
    },
    {
      code: 'jackpot',
      label: localizedText('Džekpot', 'Jackpot', 'Џекпот'),
      includesGame: (game) => game.usedInJackpot,
    },
    { code: 'books', label: localizedText('Knjige', 'Books', 'Книги'), includesGame: hasTheme('book') },
    { code: 'tables', label: localizedText('Stolovi', 'Tables', 'Маси'), includesGame: isKind('lg') },
    ...VIRTUAL_ROOMS,
    { code: 'all', label: localizedText('Sve igre', 'All games', 'Сите игри'), includesGame: () => true },
  ],
  home: [
    { code: 'jackpot', numberOfRows: 2, enlargeGames: [1] },
    { code: 'new', numberOfRows: 1 },
    { code: 'tables', numberOfRows: 1 },
    { code: 'fruits', numberOfRows: 2 },
    { code: 'virtual', numberOfRows: 1 },
    { code: 'books', numberOfRows: 1, isTopWidget: true },
  ],
};

const VIRTUAL: Lobby = {
  code: 'virtual',
  homeLabel: CASINO.homeLabel,
  hasStudios: false,
  rooms: VIRTUAL_ROOMS,
  home: [
    { code: 'virtual', numberOfRows: 2, enlargeGames: [1] },
    { code: 'races', numberOfRows: 1 },
    { code: 'football', numberOfRows: 1, isTopWidget: true },
  ],
};

/** Kind of lobby that clients have a page for. */
const implementationName = 'virtual';

/** Maximum number of games per room on the home page. */
const MAX_GAMES_AT_HOME = 24;

/** Providers of the initial favourite games, by username and game. */
export const FIRST_FAVOURITES: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  ana: { golden_seven: 'KOR_CASINO', hot_cherries_40: 'FAZI', book_of_tides: 'SYNOT' },
};

/** Every edition offers virtual games in its own lobby. Other casino games may be on a partner's site instead. */
export function lobbyOf({ casino }: Edition): Lobby {
  return casino === 'lobbies' || casino === 'every' ? CASINO : VIRTUAL;
}

export const lobbiesInfo = ({ code }: Lobby) => ({ [code]: { code, implementationName } });

/** Returns a lobby with its rooms and games. */
export function lobbyRecord(lobby: Lobby, language: string) {
  const { code: lobbyCode, rooms, hasStudios } = lobby;
  const studios = {
    roomTag: 'studios',
    roomTagLabel: translate(localizedText('Studiji', 'Studios', 'Студија'), language),
    lobbyCode,
    // Places the studios after the room of fruit games.
    sortValue: 1,
    casinoRooms: STUDIOS.map(({ name }, i) => studioRoom(name, i)),
  };
  return {
    code: lobbyCode,
    implementationName,
    casinoRooms: rooms.map((room, i) => roomRecord(room, i, language)),
    roomTags: hasStudios ? [studios] : [],
    lobbyCasinoGames: entries(rooms, GAMES, hasStudios),
  };
}

/** Returns the home pages of the lobbies. They are the same for phones and desktops. */
export function homeRooms(lobby: Lobby, language: string) {
  const home = {
    homeTabLabel: translate(lobby.homeLabel, language),
    casinoHomeRooms: lobby.home.map(({ code, ...look }) => {
      const room = lobby.rooms.find((one) => one.code === code)!;
      const games = GAMES.filter(room.includesGame).slice(0, MAX_GAMES_AT_HOME);
      return {
        casinoRoomCode: code,
        label: translate(room.label, language),
        iLobby: {
          code: lobby.code,
          implementationName,
          casinoRooms: [roomRecord(room, 0, language)],
          roomTags: [],
          lobbyCasinoGames: entries([room], games, false),
        },
        thumbnailScaleFactor: 1,
        showRoomTags: false,
        iRoomTags: [],
        ...look,
      };
    }),
  };
  // Clients show links to the casino only if it has a home page.
  const casino = lobby === CASINO ? home : null;
  return {
    classicDeskCasinoHomeConfig: casino,
    liveDeskCasinoHomeConfig: null,
    virtualDeskHomeConfig: home,
    universalDeskLobbyHomeConfig: null,
    classicMobileCasinoHomeConfig: casino,
    liveMobileCasinoHomeConfig: null,
    virtualMobileHomeConfig: home,
    universalMobileLobbyHomeConfig: null,
  };
}

const roomRecord = ({ code, label }: Room, i: number, language: string) => ({
  code,
  label: translate(label, language),
  sortValue: i + 1,
});

const studioRoom = (name: string, i: number) => ({
  code: `studio-${i}`,
  label: name,
  sortValue: i,
  imageId: STUDIO_PICTURES + i,
  imageFileType: '.svg',
});

function entries(rooms: readonly Room[], games: readonly Game[], hasStudios: boolean) {
  return games.flatMap((casinoGame) => {
    const codes = rooms.filter((room) => room.includesGame(casinoGame)).map(({ code }) => code);
    if (hasStudios) codes.push(`studio-${STUDIOS.findIndex(({ name }) => name === casinoGame.gameProducer)}`);
    const iLobbyCasinoGameSortValue = String(casinoGame.gid);
    const casinoRooms = codes.map((code) => ({ code, iLobbyCasinoGameSortValue }));
    return codes.length ? [{ casinoGame, casinoRooms }] : [];
  });
}

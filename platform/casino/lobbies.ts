import type { Edition } from '../editions/edition.ts';
import { type Names, nameIn } from '../texts/names.ts';
import { GAMES, type Game } from './games.ts';

interface Room {
  readonly code: string;
  readonly label: Names;
  readonly holds: (game: Game) => boolean;
}

interface Lobby {
  readonly code: string;
  readonly implementationName: string;
  readonly homeLabel: Names;
  readonly rooms: readonly Room[];
}

const isKind = (kind: string) => (game: Game) => game.type.value === kind;
const isCalled = (words: RegExp) => (game: Game) => words.test(game.gameName);
const isCasino = isKind('cg');

/** Every lobby has its own home page; its rooms stand in this order. */
const LOBBIES: readonly Lobby[] = [
  {
    code: 'casino',
    implementationName: 'classic',
    homeLabel: { sr: 'Kazino', en: 'Casino', mk: 'Казино' },
    rooms: [
      {
        code: 'new',
        label: { sr: 'Nove igre', en: 'New games', mk: 'Нови игри' },
        holds: (game) => isCasino(game) && game.newGame,
      },
      {
        code: 'fruits',
        label: { sr: 'Voćkice', en: 'Fruits', mk: 'Овошки' },
        holds: isCalled(/Seven|Plum|Cherries|Fruit|Harvest|Bells|Paprika/),
      },
      { code: 'books', label: { sr: 'Knjige', en: 'Books', mk: 'Книги' }, holds: isCalled(/^Book/) },
      {
        code: 'jackpot',
        label: { sr: 'Džekpot igre', en: 'Jackpot games', mk: 'Џекпот игри' },
        holds: (game) => game.usedInJackpot,
      },
      { code: 'all', label: { sr: 'Sve igre', en: 'All games', mk: 'Сите игри' }, holds: isCasino },
    ],
  },
  {
    code: 'live-casino',
    implementationName: 'live',
    homeLabel: { sr: 'Kazino uživo', en: 'Live casino', mk: 'Казино во живо' },
    rooms: [
      { code: 'roulette', label: { sr: 'Rulet', en: 'Roulette', mk: 'Рулет' }, holds: isCalled(/Roulette/) },
      {
        code: 'cards',
        label: { sr: 'Karte', en: 'Cards', mk: 'Карти' },
        holds: isCalled(/Blackjack|Baccarat|Cards/),
      },
    ],
  },
  {
    code: 'virtual',
    implementationName: 'virtual',
    homeLabel: { sr: 'Virtuelne igre', en: 'Virtual games', mk: 'Виртуелни игри' },
    rooms: [
      {
        code: 'draws',
        label: { sr: 'Izvlačenja', en: 'Draws', mk: 'Извлекувања' },
        holds: isCalled(/Draw|Keno/),
      },
      {
        code: 'races',
        label: { sr: 'Trke', en: 'Races', mk: 'Трки' },
        holds: isCalled(/Dash|Races|Rally|Speedway/),
      },
      {
        code: 'football',
        label: { sr: 'Fudbal', en: 'Football', mk: 'Фудбал' },
        holds: isCalled(/Football|Penalty/),
      },
    ],
  },
];

/** The favourites of those who have played before, by the name of the account. */
const FAVOURITES: Readonly<Record<string, readonly string[]>> = {
  ana: ['golden_seven', 'lucky_draw_6', 'book_of_tides'],
};

/** Virtual games are the operator's own everywhere. */
export function lobbiesOf({ casino }: Edition): readonly Lobby[] {
  const isOwn = casino === 'lobbies' || casino === 'every';
  return isOwn ? LOBBIES : LOBBIES.filter(({ code }) => code === 'virtual');
}

export function lobbiesInfo(lobbies: readonly Lobby[]) {
  return Object.fromEntries(
    lobbies.map(({ code, implementationName }) => [code, { code, implementationName }]),
  );
}

/** The home pages of phones and of computers differ in how much of a room they show. */
export function homeRooms(lobbies: readonly Lobby[], language: string) {
  const home = (implementation: string, numberOfRows: number) => {
    const lobby = lobbies.find(({ implementationName }) => implementationName === implementation);
    return (
      lobby && {
        homeTabLabel: nameIn(lobby.homeLabel, language),
        casinoHomeRooms: lobby.rooms.map((room) => ({
          casinoRoomCode: room.code,
          label: nameIn(room.label, language),
          iLobby: lobbyRecord(lobby, language, [room]),
          numberOfRows,
          thumbnailScaleFactor: 1,
          showRoomTags: false,
          iRoomTags: [],
        })),
      }
    );
  };
  return {
    classicDeskCasinoHomeConfig: home('classic', 2),
    liveDeskCasinoHomeConfig: home('live', 2),
    virtualDeskHomeConfig: home('virtual', 2),
    universalDeskLobbyHomeConfig: null,
    classicMobileCasinoHomeConfig: home('classic', 1),
    liveMobileCasinoHomeConfig: home('live', 1),
    virtualMobileHomeConfig: home('virtual', 1),
    universalMobileLobbyHomeConfig: null,
  };
}

export function favouriteGames(username: string): Record<string, string> {
  const games = GAMES.filter(({ gameId }) => FAVOURITES[username]?.includes(gameId));
  return Object.fromEntries(games.map(({ gameId, provider }) => [gameId, provider]));
}

function lobbyRecord(lobby: Lobby, language: string, rooms: readonly Room[]) {
  const games = GAMES.filter((game) => rooms.some((room) => room.holds(game)));
  return {
    code: lobby.code,
    implementationName: lobby.implementationName,
    casinoRooms: rooms.map(({ code, label }, i) => ({
      code,
      label: nameIn(label, language),
      sortValue: i + 1,
    })),
    roomTags: [],
    lobbyCasinoGames: games.map((casinoGame) => ({
      casinoGame,
      casinoRooms: rooms
        .filter((room) => room.holds(casinoGame))
        .map(({ code }) => ({ code, iLobbyCasinoGameSortValue: String(casinoGame.gid) })),
    })),
  };
}

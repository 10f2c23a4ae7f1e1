import { slotNames } from './game-names.ts';
import type { ThemeName } from './pictures/themes.ts';
import { STUDIOS } from './studios.ts';

/** "cg" are casino games, "lg" live tables, "vg" virtual games. */
type GameKind = 'cg' | 'lg' | 'vg';

export interface Game {
  readonly gid: number;
  readonly gameId: string;
  readonly provider: string;
  readonly gameName: string;
  /** Another id, which some providers use instead of `gameId`. */
  readonly externalGameID: string;
  readonly gameProducer: string;
  readonly type: { readonly value: GameKind; readonly desc: string };
  readonly demoAvailable: boolean;
  readonly usedInJackpot: boolean;
  readonly newGame: boolean;
  readonly inTournament: boolean;
  readonly hasCashback: boolean;
  /** Played by many users. */
  readonly favorite: boolean;
}

interface Row {
  readonly kind: GameKind;
  readonly provider: string;
  /** Studio of the game, for providers that need it in the game's address. */
  readonly producer?: string;
  readonly games: readonly (readonly [theme: ThemeName, name: string])[];
}

const DESCRIPTIONS: Record<GameKind, string> = { cg: 'Casino', lg: 'Live casino', vg: 'Virtual' };

/** Live tables have no demo mode, and neither do these providers. */
const WITH_DEMO: readonly GameKind[] = ['cg', 'vg'];
const WITHOUT_DEMO = ['PORTIR', 'SCR_GAMING'];

/** Games that menus, widgets and favourites refer to. */
const REFERENCED_GAMES: readonly Row[] = [
  {
    kind: 'cg',
    provider: 'KOR_CASINO',
    games: [
      ['seven', 'Golden Seven'],
      ['crystals', 'Danube Pearls'],
      ['book', 'Book of the Fortress'],
      ['plums', 'Plum Orchard'],
      ['thunder', 'Seven Bridges'],
    ],
  },
  {
    kind: 'cg',
    provider: 'FAZI',
    games: [
      ['crystals', 'Crystal Harvest'],
      ['cherries', 'Hot Cherries 40'],
      ['pepper', 'Wild Paprika'],
      ['horseshoe', 'Lucky Horseshoe'],
      ['fruits', 'Fruit Parade'],
    ],
  },
  {
    kind: 'cg',
    provider: 'SYNOT',
    games: [
      ['book', 'Book of Tides'],
      ['lantern', 'Dragon Lantern'],
      ['amber', 'Amber Mine'],
      ['horseshoe', 'Forest Coins'],
      ['crystals', 'Respin Diamonds'],
    ],
  },
  {
    kind: 'cg',
    provider: 'PRAG',
    games: [
      ['sweets', 'Candy Meadow'],
      ['thunder', 'Gates of Thunder'],
      ['plums', 'Big River Catch'],
      ['comet', 'Sugar Comet'],
      ['owl', 'Wolf Moon Gold'],
    ],
  },
  {
    kind: 'cg',
    provider: 'EGT_DIG',
    games: [
      ['bells', 'Burning Bells'],
      ['cherries', 'Royal Roses'],
      ['seven', 'Twenty Golden Lines'],
      ['dice', 'Dice of Olympus'],
      ['crown', 'Ice Crown'],
    ],
  },
  {
    kind: 'lg',
    provider: 'EZUGI',
    games: [
      ['roulette', 'Roulette Belgrade'],
      ['roulette', 'Speed Roulette'],
      ['cards', 'Blackjack Classic'],
      ['cards', 'Baccarat Salon'],
      ['wheel', 'Wheel of Cards'],
    ],
  },
  {
    kind: 'vg',
    provider: 'NS7',
    games: [
      ['draw', 'Lucky Draw 6'],
      ['owl', 'Greyhound Dash'],
      ['penalties', 'Virtual Football League'],
      ['horseshoe', 'Harness Races'],
      ['comet', 'Slot Car Rally'],
    ],
  },
  {
    kind: 'vg',
    provider: 'GOLDENRACE',
    games: [
      ['draw', 'Keno Express'],
      ['penalties', 'Penalty Night'],
      ['comet', 'Speedway Four'],
    ],
  },
  { kind: 'cg', provider: 'ELBET', games: [['comet', 'Rocketman']] },
];

const SLOT_PROVIDERS =
  'KOR_CASINO FAZI SYNOT PRAG EGT_DIG TANGENTE SPRIBE KALAMBA BEEFEE HABANERO ORYX EGT GAMEART MERKUR ' +
  'EVOPLAY MACAW EXEFEED ISOFTBET WAZDAN PLAYSON SLOTGRATOR CASIMI NSCASINO ENDORPHINA GALAXSYS SYNOT_INTR HACKSAW ' +
  'EXCELLENT GRN_TB SCR_GAMING SUMMUS REDSTONE BELATRA PT_GAMING APOLLO_GMS SMARTSOFT STARNET MANCALA PLAYNGO';
const SLOT_COUNT = 2900;

const PLACES = [
  'Dorćol',
  'Zemun',
  'Petrovaradin',
  'Kalemegdan',
  'Skadarlija',
  'Vračar',
  'Tašmajdan',
  'Avala',
];
const TABLES = [
  ['roulette', 'Rulet'],
  ['cards', 'Blekdžek'],
  ['wheel', 'Točak'],
  ['cards', 'Bakarat'],
] as const;
const TABLE_PROVIDERS = ['PRAG', 'EVOLUTION', 'VIVO_GAMES', '7MOJOS', 'LIW'];

const VIRTUAL_GAMES = [
  ['draw', 'Loto bubanj'],
  ['penalties', 'Penali'],
  ['horseshoe', 'Kasačke trke'],
  ['comet', 'Trka raketa'],
] as const;
const VIRTUAL_PROVIDERS = ['GLOBAL_BET', 'BET_RADAR', 'LEAP', 'LEAP_DIR'];

/** Operators have to list the address of each game of these providers, so there are only a few here. */
const LISTED_PROVIDERS = ['ALEA', 'PORTIR'];
const LISTED = [
  ['lantern', 'Fenjer sa Save'],
  ['amber', 'Ćilibar'],
] as const;

/** Slots of other studios, offered by a provider of live tables. */
const VIVO_STUDIOS = ['SPINOMENAL', 'BETSOFT', 'TOM HORN', 'PLATIPUS'];
const VIVO_SLOTS = [
  ['seven', 'Demonska sedmica'],
  ['book', 'Knjiga straže'],
  ['horseshoe', 'Zlatna potkova'],
  ['crystals', 'Kristalna pećina'],
] as const;

const ROWS: readonly Row[] = [
  ...REFERENCED_GAMES,
  ...slotNames(SLOT_COUNT).map(({ theme, name }, i): Row => {
    const providers = SLOT_PROVIDERS.split(' ');
    return { kind: 'cg', provider: providers[(i * 7) % providers.length]!, games: [[theme, name]] };
  }),
  ...PLACES.flatMap((place, i) =>
    TABLES.map(([theme, name], j): Row => {
      const provider = TABLE_PROVIDERS[(i + j) % TABLE_PROVIDERS.length]!;
      return { kind: 'lg', provider, games: [[theme, `${name} ${place}`]] };
    }),
  ),
  ...VIRTUAL_PROVIDERS.map((provider, i): Row => ({ kind: 'vg', provider, games: [VIRTUAL_GAMES[i]!] })),
  ...VIVO_STUDIOS.map((producer, i): Row => ({
    kind: 'cg',
    provider: 'VIVO_GAMES',
    producer,
    games: [VIVO_SLOTS[i]!],
  })),
  ...LISTED_PROVIDERS.map((provider): Row => ({ kind: 'cg', provider, games: LISTED })),
];

const FIRST_GID = 2001;

const all = ROWS.flatMap(({ games, ...row }) =>
  games.map(([theme, gameName]) => ({ ...row, theme, gameName })),
);

/** Theme of each game's picture, in the order of the games. */
const themes = all.map(({ theme }) => theme);

/** Kind of a live table, for the provider that needs it in the game's address. */
function tableKind(gameName: string): string {
  if (gameName.startsWith('Blekdžek')) return 'blackjack';
  return gameName.startsWith('Bakarat') ? 'baccarat' : 'roulette';
}

/** The games of all providers. Add new ones at the end only, so that ids don't change. */
export const GAMES: readonly Game[] = all.map(({ kind, provider, producer, gameName }, i) => ({
  gid: FIRST_GID + i,
  gameId: provider === 'VIVO_GAMES' ? `VG_${FIRST_GID + i}` : gameName.toLowerCase().replaceAll(' ', '_'),
  provider,
  gameName,
  externalGameID: provider === 'VIVO_GAMES' && kind === 'lg' ? tableKind(gameName) : String(FIRST_GID + i),
  gameProducer: producer ?? STUDIOS[(i * 5) % STUDIOS.length]!.name,
  type: { value: kind, desc: DESCRIPTIONS[kind] },
  demoAvailable: WITH_DEMO.includes(kind) && !WITHOUT_DEMO.includes(provider),
  usedInJackpot: provider === 'KOR_CASINO',
  newGame: i % 25 === 4,
  inTournament: kind === 'cg' && i % 30 === 0,
  hasCashback: kind === 'cg' && i % 35 === 1,
  favorite: i % 20 === 0,
}));

export const themeOf = ({ gid }: Game) => themes[gid - FIRST_GID]!;
export const gameOf = (gid: number): Game | undefined => GAMES[gid - FIRST_GID];

/** "cg" casino games, "lg" live tables, "vg" virtual games. */
type GameKind = 'cg' | 'lg' | 'vg';

export interface Game {
  readonly gid: number;
  readonly gameId: string;
  readonly provider: string;
  readonly gameName: string;
  readonly type: { readonly value: GameKind; readonly desc: string };
  readonly demoAvailable: boolean;
  readonly usedInJackpot: boolean;
  readonly newGame: boolean;
  readonly inTournament: boolean;
  readonly hasCashback: boolean;
}

interface Row {
  readonly kind: GameKind;
  readonly provider: string;
  readonly names: readonly string[];
}

const DESCRIPTIONS: Record<GameKind, string> = { cg: 'Casino', lg: 'Live casino', vg: 'Virtual' };

/** A table with a dealer has no play money. */
const WITH_DEMO: readonly GameKind[] = ['cg', 'vg'];

const ROWS: readonly Row[] = [
  {
    kind: 'cg',
    provider: 'KOR_CASINO',
    names: ['Golden Seven', 'Danube Pearls', 'Book of the Fortress', 'Plum Orchard', 'Seven Bridges'],
  },
  {
    kind: 'cg',
    provider: 'FAZI',
    names: ['Crystal Harvest', 'Hot Cherries 40', 'Wild Paprika', 'Lucky Horseshoe', 'Fruit Parade'],
  },
  {
    kind: 'cg',
    provider: 'SYNOT',
    names: ['Book of Tides', 'Dragon Lantern', 'Amber Mine', 'Forest Coins', 'Respin Diamonds'],
  },
  {
    kind: 'cg',
    provider: 'PRAG',
    names: ['Candy Meadow', 'Gates of Thunder', 'Big River Catch', 'Sugar Comet', 'Wolf Moon Gold'],
  },
  {
    kind: 'cg',
    provider: 'EGT_DIG',
    names: ['Burning Bells', 'Royal Roses', 'Twenty Golden Lines', 'Dice of Olympus', 'Ice Crown'],
  },
  {
    kind: 'lg',
    provider: 'EZUGI',
    names: ['Roulette Belgrade', 'Speed Roulette', 'Blackjack Classic', 'Baccarat Salon', 'Wheel of Cards'],
  },
  {
    kind: 'vg',
    provider: 'NS7',
    names: ['Lucky Draw 6', 'Greyhound Dash', 'Virtual Football League', 'Harness Races', 'Slot Car Rally'],
  },
  { kind: 'vg', provider: 'GOLDENRACE', names: ['Keno Express', 'Penalty Night', 'Speedway Four'] },
  { kind: 'cg', provider: 'ELBET', names: ['Rocketman'] },
];

/** The games of all providers; each has an id that never changes while games are only added at the end. */
export const GAMES: readonly Game[] = ROWS.flatMap(({ kind, provider, names }) =>
  names.map((gameName, i) => ({
    gameId: gameName.toLowerCase().replaceAll(' ', '_'),
    provider,
    gameName,
    type: { value: kind, desc: DESCRIPTIONS[kind] },
    demoAvailable: WITH_DEMO.includes(kind),
    usedInJackpot: provider === 'KOR_CASINO',
    newGame: i === names.length - 1,
    inTournament: kind === 'cg' && i === 0,
    hasCashback: kind === 'cg' && i === 1,
  })),
).map((game, i) => ({ gid: 2001 + i, ...game }));

import { seededRandom, shuffled } from '../../offer/seeded-random.ts';

const HOUR = 3_600_000;
const SHARES = [0.5, 0.3, 0.2];

/** Amounts are multiples of the lowest stake. Missing values are 0. */
interface Kind {
  readonly name: string;
  readonly buyin?: number;
  readonly entryfee?: number;
  readonly guaranteedamount?: number;
  readonly minrake?: number;
  readonly minhandsplayed?: number;
  readonly startingchips: number;
  readonly rebuycount?: number;
  readonly addoncount?: number;
  readonly omaha?: true;
  readonly tablesize: number;
  /** Registration opens this many hours before the start. Without it, users can enter at any time. */
  readonly opens?: number;
}

/** A tournament begins at every full hour and lasts an hour. Its kind follows this order. */
const KINDS: readonly Kind[] = [
  { name: 'Freeroll', guaranteedamount: 100, minhandsplayed: 50, startingchips: 1500, tablesize: 9 },
  { name: 'Turbo 6-Max', buyin: 10, entryfee: 1, startingchips: 3000, tablesize: 6, opens: 2 },
  {
    name: 'Rebuy Madness',
    buyin: 5,
    entryfee: 0.5,
    guaranteedamount: 500,
    startingchips: 2000,
    rebuycount: 3,
    addoncount: 1,
    tablesize: 9,
    opens: 3,
  },
  {
    name: 'Omaha Pot Limit',
    buyin: 20,
    entryfee: 2,
    startingchips: 5000,
    omaha: true,
    tablesize: 8,
    opens: 2,
  },
  {
    name: 'Deep Stack',
    buyin: 50,
    entryfee: 5,
    guaranteedamount: 2500,
    startingchips: 20_000,
    tablesize: 9,
    opens: 4,
  },
  {
    name: 'Players’ Club',
    guaranteedamount: 1000,
    minrake: 25,
    minhandsplayed: 200,
    startingchips: 10_000,
    tablesize: 9,
    opens: 1,
  },
  { name: 'Heads-Up', buyin: 25, entryfee: 1, startingchips: 1500, tablesize: 2, opens: 1 },
];

/** Names of invented opponents. */
const OPPONENTS = ['Mirni', 'Brzi', 'Ledeni', 'Zlatni', 'Tihi', 'Crni'].flatMap((first) =>
  ['As', 'Kralj', 'Vuk', 'Soko', 'Gavran', 'Jelen'].map((second) => `${first} ${second}`),
);

export type TournamentState = 'announced' | 'open' | 'running' | 'ended';

export type Tournament = ReturnType<typeof tournamentOf>;

/** `hour` counts full hours from 1970. */
export function tournamentOf(hour: number, lowestStake: number) {
  const kind = KINDS[hour % KINDS.length]!;
  const starttournament = hour * HOUR;
  const hundredths = (stakes = 0) => Math.round(stakes * lowestStake * 100);
  return {
    hour,
    name: kind.name,
    starttournament,
    startregistration: kind.opens ? starttournament - kind.opens * HOUR : 0,
    buyin: hundredths(kind.buyin),
    entryfee: hundredths(kind.entryfee),
    minrake: hundredths(kind.minrake),
    minhandsplayed: kind.minhandsplayed ?? 0,
    guaranteedamount: hundredths(kind.guaranteedamount),
    startingchips: kind.startingchips,
    rebuycount: kind.rebuycount ?? 0,
    addoncount: kind.addoncount ?? 0,
    gametype: kind.omaha ? 2 : 1,
    tablesize: kind.tablesize,
  };
}

/** Returns the tournaments that begin between `from` and `to` hours from now. Negative hours are in the past. */
export function tournamentsWithin(from: number, to: number, now: number, lowestStake: number): Tournament[] {
  const first = Math.floor(now / HOUR) + 1 + from;
  return Array.from({ length: to - from }, (_, i) => tournamentOf(first + i, lowestStake));
}

export function stateOf({ starttournament, startregistration }: Tournament, now: number): TournamentState {
  if (now >= starttournament + HOUR) return 'ended';
  if (now >= starttournament) return 'running';
  return now >= startregistration ? 'open' : 'announced';
}

/** Returns the opponents that have entered so far. Their number grows until the start. */
export function opponentsOf(
  { hour, starttournament, startregistration }: Tournament,
  now: number,
): readonly string[] {
  const dice = seededRandom('poker', hour);
  const all = shuffled(OPPONENTS, dice).slice(0, 9 + Math.floor(24 * dice()));
  const opens = startregistration || starttournament - 6 * HOUR;
  const enteredShare = (now - opens) / (starttournament - opens);
  return all.slice(0, Math.round(all.length * Math.min(1, Math.max(0, enteredShare))));
}

/** Returns the winners of a tournament, with prizes in hundredths of the currency. */
export function winnersOf<Player>(
  { hour, buyin, guaranteedamount }: Tournament,
  players: readonly Player[],
): readonly { readonly player: Player; readonly prize: number }[] {
  const pool = Math.max(guaranteedamount, buyin * players.length);
  const ranking = shuffled(players, seededRandom('poker-places', hour));
  return SHARES.map((share, i) => ({ player: ranking[i]!, prize: Math.round(pool * share) }));
}

import type { Dice } from './dice.ts';
import { LEAGUES, type League } from './leagues.ts';

/**
 * Matches of a sport that follow one another around the clock on `count` parallel grounds. That way, about the
 * same number of matches is running at any hour.
 */
export interface Grounds {
  readonly sport: string;
  readonly count: number;
  /** Minutes from one kick-off to the next. */
  readonly every: number;
  /** Hours before kick-off at which a match appears in the offer. */
  readonly announced: number;
  /** Mostly leagues of the first tier. */
  readonly great?: true;
  readonly onlyWeekends?: true;
}

const PROGRAMME: readonly Grounds[] = [
  { sport: 'S', count: 6, every: 120, announced: 168, great: true },
  { sport: 'S', count: 15, every: 120, announced: 8 },
  { sport: 'B', count: 2, every: 72, announced: 168, great: true },
  { sport: 'B', count: 3, every: 72, announced: 8 },
  { sport: 'T', count: 8, every: 96, announced: 20 },
  { sport: 'H', count: 1, every: 96, announced: 168, great: true },
  { sport: 'H', count: 1, every: 96, announced: 12 },
  { sport: 'HB', count: 2, every: 80, announced: 48 },
  { sport: 'V', count: 2, every: 96, announced: 60 },
  { sport: 'TT', count: 4, every: 30, announced: 3 },
  { sport: 'ES', count: 3, every: 16, announced: 2 },
  { sport: 'EB', count: 2, every: 30, announced: 2 },
  { sport: 'B3', count: 1, every: 20, announced: 3 },
  { sport: 'FS', count: 1, every: 60, announced: 48 },
  { sport: 'W', count: 1, every: 48, announced: 24 },
  { sport: 'BB', count: 1, every: 160, announced: 48 },
  { sport: 'FB', count: 1, every: 90, announced: 24 },
  { sport: 'BV', count: 1, every: 45, announced: 12 },
  { sport: 'BS', count: 1, every: 48, announced: 12 },
  { sport: 'BD', count: 1, every: 45, announced: 12 },
  { sport: 'R', count: 1, every: 96, announced: 72 },
  { sport: 'D', count: 1, every: 40, announced: 12 },
  { sport: 'SN', count: 1, every: 120, announced: 48 },
  { sport: 'CS', count: 1, every: 120, announced: 48 },
  { sport: 'LL', count: 1, every: 120, announced: 48 },
  { sport: 'D2', count: 1, every: 120, announced: 48 },
  { sport: 'F1', count: 1, every: 1440, announced: 168, onlyWeekends: true },
  { sport: 'CT', count: 1, every: 240, announced: 96 },
  { sport: 'MM', count: 1, every: 120, announced: 168, onlyWeekends: true },
];

/** Approximate number of matches running at any time without additional grounds. */
export const USUAL_LIVE_MATCHES = 60;

/** Adds grounds for about `liveMatches` live matches. These matches can't be bet on before kick-off. */
export function programmeFor(liveMatches: number): readonly Grounds[] {
  const more = Math.max(0, liveMatches - USUAL_LIVE_MATCHES);
  if (!more) return PROGRAMME;
  return [
    ...PROGRAMME,
    { sport: 'S', count: Math.ceil(more * 0.3), every: 120, announced: 0 },
    { sport: 'HB', count: Math.ceil(more * 0.3), every: 80, announced: 0 },
    { sport: 'B', count: Math.ceil(more * 0.5), every: 72, announced: 0 },
  ];
}

const GREAT_WEIGHTS = { 1: 6, 2: 3, 3: 0.3 };
const OTHER_WEIGHTS = { 1: 0.3, 2: 2, 3: 3 };

const AWAKE = new Map<string, readonly League[]>();

/** Chooses a league for the hour: it plays from 10:00 to 22:00 local time, or around the clock (`always`). */
export function leagueFor({ sport, great }: Grounds, kickOff: number, dice: Dice): League {
  const weights = great ? GREAT_WEIGHTS : OTHER_WEIGHTS;
  const leagues = leaguesAwake(sport, new Date(kickOff).getUTCHours());
  let roll = dice() * leagues.reduce((all, { tier }) => all + weights[tier], 0);
  return leagues.find(({ tier }) => (roll -= weights[tier]) < 0) ?? leagues.at(-1)!;
}

function leaguesAwake(sport: string, hour: number): readonly League[] {
  const key = `${sport}${hour}`;
  let awake = AWAKE.get(key);
  if (!awake) {
    const leagues = LEAGUES.filter((league) => league.sport === sport);
    awake = leagues.filter(({ always, country }) => {
      const there = (hour + country.hours + 24) % 24;
      return always || (there >= 10 && there < 22);
    });
    if (!awake.length) awake = leagues;
    AWAKE.set(key, awake);
  }
  return awake;
}

import { type Random, pickWeighted } from './seeded-random.ts';
import { LEAGUES, type League } from './leagues.ts';

/**
 * Matches of a sport that follow one another around the clock on `count` parallel grounds. That way, about the
 * same number of matches is running at any hour.
 */
export interface MatchSlots {
  readonly sport: string;
  readonly count: number;
  /** Minutes from one kick-off to the next. */
  readonly intervalMinutes: number;
  /** Hours before kick-off at which a match appears in the offer. */
  readonly hoursAhead: number;
  /** Mostly leagues of the first tier. */
  readonly isTopTier?: true;
  readonly onlyWeekends?: true;
}

const PROGRAMME: readonly MatchSlots[] = [
  { sport: 'S', count: 6, intervalMinutes: 120, hoursAhead: 168, isTopTier: true },
  { sport: 'S', count: 15, intervalMinutes: 120, hoursAhead: 8 },
  { sport: 'B', count: 2, intervalMinutes: 72, hoursAhead: 168, isTopTier: true },
  { sport: 'B', count: 3, intervalMinutes: 72, hoursAhead: 8 },
  { sport: 'T', count: 8, intervalMinutes: 96, hoursAhead: 20 },
  { sport: 'H', count: 1, intervalMinutes: 96, hoursAhead: 168, isTopTier: true },
  { sport: 'H', count: 1, intervalMinutes: 96, hoursAhead: 12 },
  { sport: 'HB', count: 2, intervalMinutes: 80, hoursAhead: 48 },
  { sport: 'V', count: 2, intervalMinutes: 96, hoursAhead: 60 },
  { sport: 'TT', count: 4, intervalMinutes: 30, hoursAhead: 3 },
  { sport: 'ES', count: 3, intervalMinutes: 16, hoursAhead: 2 },
  { sport: 'EB', count: 2, intervalMinutes: 30, hoursAhead: 2 },
  { sport: 'B3', count: 1, intervalMinutes: 20, hoursAhead: 3 },
  { sport: 'FS', count: 1, intervalMinutes: 60, hoursAhead: 48 },
  { sport: 'W', count: 1, intervalMinutes: 48, hoursAhead: 24 },
  { sport: 'BB', count: 1, intervalMinutes: 160, hoursAhead: 48 },
  { sport: 'FB', count: 1, intervalMinutes: 90, hoursAhead: 24 },
  { sport: 'BV', count: 1, intervalMinutes: 45, hoursAhead: 12 },
  { sport: 'BS', count: 1, intervalMinutes: 48, hoursAhead: 12 },
  { sport: 'BD', count: 1, intervalMinutes: 45, hoursAhead: 12 },
  { sport: 'R', count: 1, intervalMinutes: 96, hoursAhead: 72 },
  { sport: 'D', count: 1, intervalMinutes: 40, hoursAhead: 12 },
  { sport: 'SN', count: 1, intervalMinutes: 120, hoursAhead: 48 },
  { sport: 'CS', count: 1, intervalMinutes: 120, hoursAhead: 48 },
  { sport: 'LL', count: 1, intervalMinutes: 120, hoursAhead: 48 },
  { sport: 'D2', count: 1, intervalMinutes: 120, hoursAhead: 48 },
  { sport: 'F1', count: 1, intervalMinutes: 1440, hoursAhead: 168, onlyWeekends: true },
  { sport: 'CT', count: 1, intervalMinutes: 240, hoursAhead: 96 },
  { sport: 'MM', count: 1, intervalMinutes: 120, hoursAhead: 168, onlyWeekends: true },
];

/** Approximate number of matches running at any time without additional grounds. */
export const USUAL_LIVE_MATCHES = 60;

/** Adds grounds for about `liveMatches` live matches. These matches can't be bet on before kick-off. */
export function programmeFor(liveMatches: number): readonly MatchSlots[] {
  const more = Math.max(0, liveMatches - USUAL_LIVE_MATCHES);
  if (!more) return PROGRAMME;
  return [
    ...PROGRAMME,
    { sport: 'S', count: Math.ceil(more * 0.3), intervalMinutes: 120, hoursAhead: 0 },
    { sport: 'HB', count: Math.ceil(more * 0.3), intervalMinutes: 80, hoursAhead: 0 },
    { sport: 'B', count: Math.ceil(more * 0.5), intervalMinutes: 72, hoursAhead: 0 },
  ];
}

const TOP_TIER_WEIGHTS = { 1: 6, 2: 3, 3: 0.3 };
const OTHER_WEIGHTS = { 1: 0.3, 2: 2, 3: 3 };

const ACTIVE_LEAGUES = new Map<string, readonly League[]>();

/** Chooses a league for the hour: it plays from 10:00 to 22:00 local time, or around the clock. */
export function leagueFor({ sport, isTopTier }: MatchSlots, kickOff: number, dice: Random): League {
  const weights = isTopTier ? TOP_TIER_WEIGHTS : OTHER_WEIGHTS;
  const leagues = activeLeagues(sport, new Date(kickOff).getUTCHours());
  return pickWeighted(leagues, ({ tier }) => weights[tier], dice);
}

function activeLeagues(sport: string, hour: number): readonly League[] {
  const key = `${sport}${hour}`;
  let active = ACTIVE_LEAGUES.get(key);
  if (!active) {
    const leagues = LEAGUES.filter((league) => league.sport === sport);
    active = leagues.filter(({ isAroundTheClock, country }) => {
      const localHour = (hour + country.hours + 24) % 24;
      return isAroundTheClock || (localHour >= 10 && localHour < 22);
    });
    if (!active.length) active = leagues;
    ACTIVE_LEAGUES.set(key, active);
  }
  return active;
}

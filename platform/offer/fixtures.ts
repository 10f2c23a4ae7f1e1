import { type Random, seededRandom } from './seeded-random.ts';
import { DAY, type Fixture, idAndCodeOf } from './fixture.ts';
import { DUELS, duelsOf } from './duels.ts';
import { type League, sidesIn } from './leagues.ts';
import { type MatchSlots, leagueFor } from './programme.ts';

const MAX_SUPER_MATCHES = 4;
/** Maximum time by which a match runs over its slot on the ground. */
const MAX_OVERRUN = 20 * 60_000;

type Pair = readonly [home: string, away: string];

/** All matches that kick off on a day. Days are counted in UTC from 1 January 1970. */
export function fixturesOf(day: number, programme: readonly MatchSlots[]): readonly Fixture[] {
  const fixtures = matchesOf(day, programme, matchesOf(day - 1, programme));
  const superMatches = fixtures
    .filter(({ isTop, sport }) => isTop && sport in DUELS)
    .slice(0, MAX_SUPER_MATCHES);
  return [
    ...fixtures.map((match) => (superMatches.includes(match) ? { ...match, isSuper: true } : match)),
    ...superMatches.flatMap((match, index) => duelsOf({ ...match, isSuper: true }, index)),
  ];
}

function matchesOf(
  day: number,
  programme: readonly MatchSlots[],
  dayBefore: readonly Fixture[] = [],
): readonly Fixture[] {
  const dice = seededRandom('programme', day);
  const played = new Map<League, number>();
  const isWeekend = [0, 6].includes(new Date(day * DAY).getUTCDay());
  const fixtures: Fixture[] = [];
  const teamSchedule = new TeamSchedule(dayBefore);
  for (const slots of programme) {
    for (const kickOff of kickOffsOf(slots, day)) {
      const league = leagueFor(slots, kickOff, dice);
      const number = played.get(league) ?? 0;
      played.set(league, number + 1);
      // Must come after the draw of the league. With one draw less, all later matches of the day would change.
      if (slots.onlyWeekends && !isWeekend) continue;
      const pairs = pairsFrom(sidesIn(league), day, number);
      const free = pairs.find((sides) => teamSchedule.areFree(sides, slots, kickOff));
      // There aren't enough teams for hundreds of live matches, so these may use a team that is still playing.
      const pair = free ?? (slots.hoursAhead ? null : pairs[0]!);
      if (!pair) continue;
      const match = fixture(day, fixtures.length, slots, league, pair, kickOff, dice);
      teamSchedule.enter(match);
      fixtures.push(match);
    }
  }
  return fixtures;
}

/** Returns the kick-offs of a day, one ground after the other. All are at multiples of five minutes. */
function* kickOffsOf({ count, intervalMinutes }: MatchSlots, day: number): Generator<number> {
  const roundDown = (minute: number) => 5 * Math.floor(minute / 5);
  for (let ground = 0; ground < count; ground++) {
    const first = roundDown((intervalMinutes * ground) / count);
    for (let minute = first; minute < 1440; minute += intervalMinutes) {
      yield day * DAY + roundDown(minute) * 60_000;
    }
  }
}

/** Kick-off times by team, so that a team doesn't play two matches at once. */
class TeamSchedule {
  private readonly kickOffs = new Map<string, number[]>();

  constructor(matches: readonly Fixture[]) {
    for (const match of matches) this.enter(match);
  }

  enter({ sport, home, away, kickOff }: Fixture): void {
    for (const side of [home, away]) {
      const key = `${sport} ${side}`;
      this.kickOffs.set(key, [...(this.kickOffs.get(key) ?? []), kickOff]);
    }
  }

  areFree(sides: readonly string[], { sport, intervalMinutes }: MatchSlots, kickOff: number): boolean {
    const rest = MAX_OVERRUN + intervalMinutes * 60_000;
    return sides.every((side) =>
      (this.kickOffs.get(`${sport} ${side}`) ?? []).every((other) => Math.abs(other - kickOff) >= rest),
    );
  }
}

function fixture(
  day: number,
  number: number,
  slots: MatchSlots,
  league: League,
  [home, away]: Pair,
  kickOff: number,
  dice: Random,
): Fixture {
  return {
    ...idAndCodeOf(day, number),
    sport: league.sport,
    league,
    home,
    away,
    kickOff,
    announced: kickOff - slots.hoursAhead * 3_600_000,
    edge: strengthOf(home) - strengthOf(away),
    tempo: 0.85 + 0.3 * dice(),
    isTop: league.tier === 1,
    hasBonusTip: dice() < 0.06,
    isSuper: false,
  };
}

/**
 * Returns the pairs of a round, starting with number `first`. Every day is a round; in a round each side plays
 * at most once, and over the rounds everybody meets everybody.
 */
function pairsFrom(sides: readonly string[], round: number, first: number): readonly Pair[] {
  const others = sides.length - 1;
  const count = Math.floor(sides.length / 2);
  const at = (i: number) => sides[1 + ((i + round) % others)]!;
  return Array.from({ length: count }, (_, i) => {
    const index = (first + i) % count;
    const [one, other] = index === 0 ? [sides[0]!, at(0)] : [at(index), at(others - index)];
    return round % 2 ? [one, other] : [other, one];
  });
}

const STRENGTHS = new Map<string, number>();

/** Between -1.2 and 1.2. A team or player is equally strong in all competitions. */
function strengthOf(side: string): number {
  let strength = STRENGTHS.get(side);
  if (strength === undefined) {
    const dice = seededRandom('strength', side);
    strength = 1.2 * (dice() + dice() - 1);
    STRENGTHS.set(side, strength);
  }
  return strength;
}

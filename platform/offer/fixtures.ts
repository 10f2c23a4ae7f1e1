import { type Dice, diceOf } from './dice.ts';
import { DAY, type Fixture, numbersOf } from './fixture.ts';
import { DUELS, duelsOf } from './duels.ts';
import { type League, sidesIn } from './leagues.ts';
import { type Grounds, leagueFor } from './programme.ts';

const MOST_SUPER_MATCHES = 4;

/** Every match that kicks off on a day, counted from 1 January 1970 in Greenwich. */
export function fixturesOf(day: number, programme: readonly Grounds[]): readonly Fixture[] {
  const dice = diceOf('programme', day);
  const played = new Map<League, number>();
  const isWeekend = [0, 6].includes(new Date(day * DAY).getUTCDay());
  const fixtures: Fixture[] = [];
  for (const grounds of programme) {
    for (let ground = 0; ground < grounds.count; ground++) {
      const first = 5 * Math.floor((grounds.every * ground) / grounds.count / 5);
      for (let minute = first; minute < 1440; minute += grounds.every) {
        const kickOff = day * DAY + 5 * Math.floor(minute / 5) * 60_000;
        const league = leagueFor(grounds, kickOff, dice);
        const number = played.get(league) ?? 0;
        played.set(league, number + 1);
        if (grounds.onlyWeekends && !isWeekend) continue;
        fixtures.push(fixture(day, fixtures.length, grounds, league, number, kickOff, dice));
      }
    }
  }
  const great = fixtures.filter(({ isTop, sport }) => isTop && sport in DUELS).slice(0, MOST_SUPER_MATCHES);
  return [
    ...fixtures.map((match) => (great.includes(match) ? { ...match, isSuper: true } : match)),
    ...great.flatMap((match, place) => duelsOf({ ...match, isSuper: true }, place)),
  ];
}

function fixture(
  day: number,
  number: number,
  grounds: Grounds,
  league: League,
  pair: number,
  kickOff: number,
  dice: Dice,
): Fixture {
  const [home, away] = pairOf(sidesIn(league), day, pair);
  return {
    ...numbersOf(day, number),
    sport: league.sport,
    league,
    home,
    away,
    kickOff,
    announced: kickOff - grounds.announced * 3_600_000,
    edge: strengthOf(home) - strengthOf(away),
    tempo: 0.85 + 0.3 * dice(),
    isTop: league.tier === 1,
    hasBonusTip: dice() < 0.06,
    isSuper: false,
  };
}

/** Everybody meets everybody, nobody plays twice in a round, and every day is a round. */
function pairOf(
  sides: readonly string[],
  round: number,
  pair: number,
): readonly [home: string, away: string] {
  const others = sides.length - 1;
  const place = pair % Math.floor(sides.length / 2);
  const at = (i: number) => sides[1 + ((i + round) % others)]!;
  const [one, other] = place === 0 ? [sides[0]!, at(0)] : [at(place), at(others - place)];
  return round % 2 ? [one, other] : [other, one];
}

const STRENGTHS = new Map<string, number>();

/** From about -1.2 to 1.2; the same side is as good in every competition. */
function strengthOf(side: string): number {
  let strength = STRENGTHS.get(side);
  if (strength === undefined) {
    const dice = diceOf('strength', side);
    strength = 1.2 * (dice() + dice() - 1);
    STRENGTHS.set(side, strength);
  }
  return strength;
}

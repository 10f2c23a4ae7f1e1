import { wave } from '../seeded-random.ts';
import type { Fixture } from '../fixture.ts';
import { type Board, FIRST_BOARD } from '../play/board.ts';
import { ratesOf, serveChancesOf } from '../play/course.ts';
import { SPORT_RULES } from '../play/sport-rules.ts';
import type { Rates } from '../play/timed-play.ts';
import { squadOf } from '../squads.ts';
import { sidesIn } from '../leagues.ts';
import type { MatchProbabilities, PlayerForecast } from './probabilities.ts';
import { joint } from './scores.ts';
import { setBasedProbabilities } from './set-based-probabilities.ts';
import { timedProbabilities } from './timed-probabilities.ts';

/** The changing opinion of bettors constantly moves the odds a little. */
const OPINION_EFFECT = 0.12;
const OPINION_PERIOD = 5 * 3_600_000;
/** Share of a team's goals scored by each of the eleven players that can be bet on. */
const SHARES = [0.2, 0.15, 0.12, 0.09, 0.08, 0.07, 0.06, 0.05, 0.04, 0.03, 0.03];

/**
 * Probabilities for a match with the state `board`, with the bettors' opinion at `now`. A positive `opinion`
 * favours the home side.
 */
export function probabilitiesOf(
  match: Fixture,
  now: number,
  board: Board = FIRST_BOARD,
  opinion = 0,
): MatchProbabilities {
  const rules = SPORT_RULES[match.sport]!;
  const edge = match.edge + opinion + OPINION_EFFECT * wave(match.id, now, OPINION_PERIOD);
  if (rules.kind === 'race') return raceProbabilities(match, now);
  if (rules.kind === 'sets') return setBasedProbabilities(rules, serveChancesOf(rules, edge), board);
  const rates = ratesOf(rules, edge, match.tempo);
  const probabilities = timedProbabilities(rules, rates, board, now - match.kickOff);
  return match.sport === 'S' ? { ...probabilities, players: scorersOf(match, rates) } : probabilities;
}

/** Distributes the goals of both teams among their players. */
export function scorersOf({ home, away, league }: Fixture, rates: Rates): readonly PlayerForecast[] {
  return [home, away].flatMap((club, side) =>
    squadOf(club, league).map((name, i) => ({ name, expected: rates[side]! * SHARES[i]! })),
  );
}

/** A race has no score, only drivers with their probability of winning. */
function raceProbabilities({ id, league }: Fixture, now: number): MatchProbabilities {
  const drivers = sidesIn(league);
  const weights = drivers.map((_, i) =>
    Math.exp(-i / 4 + OPINION_EFFECT * wave(id + i, now, OPINION_PERIOD)),
  );
  const all = weights.reduce((sum, weight) => sum + weight, 0);
  return {
    whole: joint([[0, 0, 1]]),
    winner: [0, 0],
    part: () => null,
    players: drivers.map((name, i) => ({ name, expected: weights[i]! / all })),
  };
}

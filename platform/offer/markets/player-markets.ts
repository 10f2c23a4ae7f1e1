/*
 * Builds markets whose rows are players: three on goals and three on the finishing place in a
 * race. A shared builder supplies the tip, special value, layout and generator, so a market adds
 * only its name, tip code, margin and a formula. That formula receives one player plus the full
 * list, which matters only where players compete for a single event.
 */
import { localizedText } from '../../texts/localized-text.ts';
import type { PlayerForecast } from '../odds/probabilities.ts';
import { type Market } from './market.ts';

/** Market with one row for each player. The special value is the player's name. */
function perPlayer(
  name: Market['name'],
  tip: number,
  margin: number,
  chance: (player: PlayerForecast, all: readonly PlayerForecast[]) => number,
): Market {
  return {
    name,
    betLine: 'players',
    tips: [{ code: tip, caption: '{%player}' }],
    special: { param: 'player', display: '{%player}' },
    layout: { picksPerRow: 1, grouping: true },
    margin,
    *chances({ players = [] }) {
      // The name alone forms the special value, so two players with the same name would share it.
      // A missing list counts as empty and yields no rows.
      for (const player of players) yield [`player=${player.name}`, [chance(player, players)]];
    },
  };
}

/**
 * Treats goals as Poisson distributed with mean `expected`. At 0.5 the chance of no goal is about
 * 0.607, so one or more has 0.393, and two or more has 1 - 0.607 * 1.5 = 0.090.
 */
const scoresAtLeast = (goals: 1 | 2, { expected }: PlayerForecast) =>
  1 - Math.exp(-expected) * (goals === 1 ? 1 : 1 + expected);

export const SCORER = perPlayer(localizedText('Daje gol', 'Anytime scorer', 'Дава гол'), 60, 0.12, (player) =>
  scoresAtLeast(1, player),
);
export const FIRST_SCORER = perPlayer(
  localizedText('Daje prvi gol', 'First scorer', 'Го дава првиот гол'),
  61,
  0.15,
  (player, all) => {
    // The player's share of all expected goals is multiplied by the chance that anybody scores.
    // With 0.5 of 2.5 goals that is 0.2 * 0.918, about 0.18.
    const together = all.reduce((sum, { expected }) => sum + expected, 0);
    return (player.expected / together) * (1 - Math.exp(-together));
  },
);
export const TWO_GOALS = perPlayer(
  localizedText('Daje bar 2 gola', 'Two goals or more', 'Дава барем 2 гола'),
  62,
  0.15,
  (player) => scoresAtLeast(2, player),
);

/** Approximate probability that a driver finishes within the first `places`. */
const chanceWithinTop =
  (places: number) =>
  ({ expected }: PlayerForecast) =>
    1 - (1 - expected) ** (places * (1 + expected / 2));

/**
 * For races `expected` acts as a probability and must stay between 0 and 1, since a negative base
 * with a fractional exponent gives NaN. At 0.2 the exponent for one place is 1.1, giving about
 * 0.22; three places give 0.52 and ten give 0.91.
 */
export const RACE_WINNER = perPlayer(
  localizedText('Pobednik trke', 'Race winner', 'Победник на трката', 'Pobjednik trke'),
  120,
  0.16,
  chanceWithinTop(1),
);
export const PODIUM = perPlayer(
  localizedText('Plasman u prva 3', 'Podium finish', 'Пласман меѓу првите 3'),
  121,
  0.16,
  chanceWithinTop(3),
);
export const TOP_TEN = perPlayer(
  localizedText('Plasman u prvih 10', 'Top ten finish', 'Пласман меѓу првите 10'),
  122,
  0.16,
  chanceWithinTop(10),
);

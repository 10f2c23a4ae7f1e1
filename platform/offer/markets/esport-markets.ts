/*
 * Derives markets for the single maps of a match from the general winner and total markets.
 * `marketsPerPart` turns each base into one market per map, which has lines if the map has scores.
 */
import { localizedText } from '../../texts/localized-text.ts';
import { scoreDistribution } from '../odds/distribution.ts';
import { halfLines } from './lines.ts';
import { type Market } from './market.ts';
import { MAP, marketsPerPart } from './part-markets.ts';
import { WINNER } from './result-markets.ts';
import { TOTAL, underOver } from './total-markets.ts';

/** On every map, users can bet on the team that gets each of these first. */
const OBJECTIVES = ['First Blood', 'First Tower', 'First Dragon', 'First Inhibitor', 'First Baron'];
const KILLS = scoreDistribution(52, [[1, 1]]);

const FIRST: Market = {
  ...WINNER,
  name: localizedText('Ko osvaja prvi', 'Who takes it first', 'Кој освојува прв'),
  special: { param: 'event', display: '{$event}' },
  layout: { picksPerRow: 2, specialValue: 'L', grouping: true },
};
export const FIRST_ON_MAP = marketsPerPart(FIRST, MAP, (scores) => {
  // Moves the chance of winning the map halfway towards 0.5: 0.6 becomes 0.25 + 0.3 = 0.55. All
  // objectives share this pair.
  const home = 0.25 + scores.at(1, 0) / 2;
  return OBJECTIVES.map((objective) => [`event=${objective}`, [home, 1 - home]]);
});

const TOTAL_KILLS: Market = {
  ...TOTAL,
  name: localizedText('Ukupno eliminacija', 'Total kills', 'Вкупно елиминации'),
  tips: TOTAL.tips.map((tip, i) => ({ ...tip, code: 133 + i })),
};
/**
 * The map's scores are ignored, as `KILLS` applies to every map.
 */
export const KILLS_ON_MAP = marketsPerPart(TOTAL_KILLS, MAP, (_, depth) =>
  halfLines(KILLS, depth).map((line) => [`total=${line}`, underOver(KILLS, line)]),
);

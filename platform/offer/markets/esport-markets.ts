import { namesOf } from '../../texts/names.ts';
import { scored } from '../odds/spread.ts';
import { halfLines } from './lines.ts';
import { type Market } from './market.ts';
import { MAP, inEachPart } from './part-markets.ts';
import { WINNER } from './result-markets.ts';
import { TOTAL, underOver } from './total-markets.ts';

/** On every map, users can bet on the team that gets each of these first. */
const TROPHIES = ['First Blood', 'First Tower', 'First Dragon', 'First Inhibitor', 'First Baron'];
const KILLS = scored(52, [[1, 1]]);

const FIRST: Market = {
  ...WINNER,
  name: namesOf('Ko osvaja prvi', 'Who takes it first', 'Кој освојува прв'),
  special: { param: 'event', display: '{$event}' },
  look: { picksPerRow: 2, specialValue: 'L', grouping: true },
};
export const FIRST_ON_MAP = inEachPart(FIRST, MAP, (scores) => {
  const home = 0.25 + scores.at(1, 0) / 2;
  return TROPHIES.map((trophy) => [`event=${trophy}`, [home, 1 - home]]);
});

const TOTAL_KILLS: Market = {
  ...TOTAL,
  name: namesOf('Ukupno eliminacija', 'Total kills', 'Вкупно елиминации'),
  tips: TOTAL.tips.map((tip, i) => ({ ...tip, code: 133 + i })),
};
export const KILLS_ON_MAP = inEachPart(TOTAL_KILLS, MAP, (_, depth) =>
  halfLines(KILLS, depth).map((line) => [`total=${line}`, underOver(KILLS, line)]),
);

import { namesOf } from '../../texts/names.ts';
import { scored } from '../odds/spread.ts';
import { halfLines } from './lines.ts';
import { type Market } from './market.ts';
import { TOTAL, underOver } from './total-markets.ts';

/** What the two teams race for on every map. */
const TROPHIES = ['First Blood', 'First Tower', 'First Dragon', 'First Inhibitor', 'First Baron'];
const KILLS = scored(52, [[1, 1]]);

export const FIRST_ON_MAP: Market = {
  name: namesOf(
    'Ko osvaja prvi, mapa {part}',
    'Who takes it first, map {part}',
    'Кој освојува прв, мапа {part}',
  ),
  line: 'special',
  tips: [
    { code: 131, caption: '$h' },
    { code: 132, caption: '$a' },
  ],
  special: { param: 'event', display: '{$event}' },
  look: { picksPerRow: 2, specialValue: 'L' },
  margin: 0.09,
  *chances({ part }) {
    for (const map of [1, 2]) {
      const scores = part(map);
      if (!scores) continue;
      const home = 0.25 + scores.at(1, 0) / 2;
      for (const trophy of TROPHIES) yield [`part=${map},event=${trophy}`, [home, 1 - home]];
    }
  },
};

export const KILLS_ON_MAP: Market = {
  ...TOTAL,
  name: namesOf(
    'Ukupno eliminacija, mapa {part}',
    'Total kills, map {part}',
    'Вкупно елиминации, мапа {part}',
  ),
  line: 'parts',
  tips: TOTAL.tips.map((tip, i) => ({ ...tip, code: 133 + i })),
  look: { picksPerRow: 2, specialValue: 'L' },
  *chances(_, depth) {
    for (const map of [1, 2]) {
      for (const line of halfLines(KILLS, depth)) yield [`part=${map},total=${line}`, underOver(KILLS, line)];
    }
  },
};

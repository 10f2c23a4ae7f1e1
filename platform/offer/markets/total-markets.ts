/*
 * Offers under/over and odd/even markets on goals, points, corners and cards. A distribution is
 * chosen from the match probabilities, `halfLines` picks the lines for it, and each line becomes a
 * row with the chances below and above. Most markets start from the match total and replace the
 * distribution, codes or layout, so a change there spreads to them. Generators for optional
 * statistics end without rows if those are missing.
 */
import { localizedText } from '../../texts/localized-text.ts';
import type { MatchProbabilities } from '../odds/probabilities.ts';
import { type Distribution, chanceAbove, chanceBelow, chanceOfOdd } from '../odds/distribution.ts';
import { halfLines } from './lines.ts';
import { type Market, NO_LINE } from './market.ts';

const UNDER = localizedText('Manje', 'Under', 'Помалку');
const OVER = localizedText('Više', 'Over', 'Повеќе');
export const YES = localizedText('Da', 'Yes', 'Да');
export const NO = localizedText('Ne', 'No', 'Не');
const ODD = localizedText('Nepar', 'Odd', 'Непар');
const EVEN = localizedText('Par', 'Even', 'Пар');

/**
 * Under comes first, as in `underOverTips`; the two orders must stay the same. A total exactly on
 * the line is in neither chance, so the pair adds up to 1 only for lines that cannot be hit, such
 * as 2.5.
 */
export const underOver = (distribution: Distribution, line: number) => [
  chanceBelow(distribution, line),
  chanceAbove(distribution, line),
];

/**
 * The over tip takes the next code after `under`, so every use occupies two codes: 87 also claims
 * 88.
 */
const underOverTips = (under: number, display = '{total}') => [
  { code: under, caption: UNDER, displaySpecifiers: display },
  { code: under + 1, caption: OVER, displaySpecifiers: display },
];

export const TOTAL: Market = {
  name: localizedText('Ukupno na meču', 'Match total', 'Вкупно на мечот'),
  betLine: 'total',
  tips: underOverTips(7),
  special: { param: 'total', display: '{total}' },
  layout: { picksPerRow: 2, specialValue: 'L', grouping: true },
  wideLayout: { specialValue: 'C' },
  margin: 0.05,
  *chances({ whole }, depth) {
    for (const line of halfLines(whole.total, depth, 0.5)) {
      // The format of this special value is also written out in the picks of the 0-2 / 3+ market,
      // which point to `total=2.5` with codes 7 and 8. Changing the text or the codes here would
      // break that link.
      yield [`total=${line}`, underOver(whole.total, line)];
    }
  },
};

/** The line of 2.5 goals under the captions that users know: "0-2" and "3+". */
export const THREE_PLUS: Market = {
  ...TOTAL,
  viewOf: TOTAL,
  name: localizedText('Golovi 0-2 / 3+', 'Goals 0-2 / 3+', 'Голови 0-2 / 3+'),
  tips: [
    { code: 7, caption: '0-{(total-0.5)}' },
    { code: 8, caption: '{(total+0.5)}+' },
  ],
  special: undefined,
  picks: [
    { tip: 7, specialValue: 'total=2.5' },
    { tip: 8, specialValue: 'total=2.5' },
  ],
  layout: { picksPerRow: 2 },
  wideLayout: undefined,
};

/**
 * Keeps the special value and bet line of the match total, but reads the goals of one side.
 * `wideLayout` is explicitly undefined because the spread would otherwise bring in the match
 * total's wide layout.
 */
const sideTotal = (name: Market['name'], under: number, side: 'home' | 'away'): Market => ({
  ...TOTAL,
  name,
  tips: underOverTips(under),
  layout: { picksPerRow: 2, specialValue: 'R', grouping: true },
  wideLayout: undefined,
  margin: 0.07,
  *chances({ whole }, depth) {
    for (const line of halfLines(whole[side], depth, 0.5))
      yield [`total=${line}`, underOver(whole[side], line)];
  },
});

export const HOME_TOTAL = sideTotal(localizedText('$h ukupno', '$h total', '$h вкупно'), 30, 'home');
export const AWAY_TOTAL = sideTotal(localizedText('$a ukupno', '$a total', '$a вкупно'), 32, 'away');

export const ODD_EVEN: Market = {
  name: localizedText('Par / nepar', 'Odd / even', 'Пар / непар'),
  betLine: 'total',
  tips: [
    { code: 19, caption: ODD },
    { code: 20, caption: EVEN },
  ],
  layout: { picksPerRow: 2 },
  margin: 0.06,
  *chances({ whole }) {
    const odd = chanceOfOdd(whole.total);
    // Odd and even cover every whole number, zero being even, so the second chance is just the
    // remainder. Odd must come first to match the tips.
    yield [NO_LINE, [odd, 1 - odd]];
  },
};

/** Total of corners or cards. Its special value is just the number, without a name. */
const countTotal = (
  name: Market['name'],
  under: number,
  distributionOf: (probabilities: MatchProbabilities) => Distribution | undefined,
): Market => ({
  name,
  betLine: 'special',
  tips: underOverTips(under, '%s'),
  special: { param: 'line', display: '%s' },
  layout: { picksPerRow: 2, specialValue: 'L', grouping: true },
  margin: 0.07,
  *chances(probabilities, depth) {
    const distribution = distributionOf(probabilities);
    // The selectors return undefined when a match has no such statistics, and the market then
    // stays without rows.
    if (!distribution) return;
    // The special value is plain text such as "9.5" rather than `total=9.5`, so captions insert it
    // with `%s` instead of a named placeholder.
    for (const line of halfLines(distribution, depth, 0.5))
      yield [String(line), underOver(distribution, line)];
  },
});

export const CORNERS = countTotal(
  localizedText('Korneri', 'Corners', 'Корнери'),
  87,
  ({ corners }) => corners?.total,
);
export const CARDS = countTotal(
  localizedText('Žuti kartoni', 'Yellow cards', 'Жолти картони'),
  92,
  ({ cards }) => cards?.total,
);

/**
 * Codes run in pairs from 160 to 167: home and away corners, then home and away cards. These
 * markets share the builder of the match-wide counts, and differ in name, codes and the
 * distribution they read.
 */
export const TEAM_CORNERS_AND_CARDS = [
  countTotal(localizedText('$h korneri', '$h corners', '$h корнери'), 160, ({ corners }) => corners?.home),
  countTotal(localizedText('$a korneri', '$a corners', '$a корнери'), 162, ({ corners }) => corners?.away),
  countTotal(
    localizedText('$h žuti kartoni', '$h yellow cards', '$h жолти картони'),
    164,
    ({ cards }) => cards?.home,
  ),
  countTotal(
    localizedText('$a žuti kartoni', '$a yellow cards', '$a жолти картони'),
    166,
    ({ cards }) => cards?.away,
  ),
];

/** Points or games of all sets together. */
export const TOTAL_OF_ALL_SETS: Market = {
  ...TOTAL,
  tips: underOverTips(110),
  // The special value keeps the `total=` form because the inherited captions and `special` read
  // that parameter. Depth is doubled, as in the handicap on all sets, so that both ask for equally
  // many lines.
  *chances({ points }, depth) {
    if (!points) return;
    for (const line of halfLines(points.total, 2 * depth)) {
      yield [`total=${line}`, underOver(points.total, line)];
    }
  },
};

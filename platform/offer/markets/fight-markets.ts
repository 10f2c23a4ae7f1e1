/*
 * Defines the markets of a fight from fixed chances for how and when it ends. The winner's chances
 * come from the match; they are multiplied by the share of an ending, which treats the two as
 * independent. The same constants feed all markets here, so their odds agree with one another.
 * `depth` is ignored, because the lines are fixed as well.
 */
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import type { Distribution } from '../odds/distribution.ts';
import { type Market, NO_LINE } from './market.ts';
import { NO, TOTAL, YES, underOver } from './total-markets.ts';

/** Probability that a fight is stopped in round 1, 2 and so on. The judges decide the remaining fights. */
const STOPPAGE_CHANCES = [0.2, 0.15, 0.1, 0.07, 0.05];
/**
 * The stoppage chances add up to 0.57, and with this one to 1. If one of them changes, another has
 * to make up for it.
 */
const DECISION_CHANCE = 0.43;
/**
 * Share of the stoppages, not of all fights: knockouts get 0.57 * 0.6 = 0.342 and submissions 0.57
 * * 0.4 = 0.228.
 */
const KNOCKOUT_SHARE = 0.6;
/** Round in which the fight ends. A decision by the judges counts as one round more than the last. */
const LENGTH: Distribution = { from: 1, chances: [...STOPPAGE_CHANCES, DECISION_CHANCE] };
/**
 * The last line puts a stoppage in round 5 and a decision, counted as round 6, on the same side:
 * 0.05 + 0.43 = 0.48.
 */
const LINES = [1.5, 2.5, 3.5, 4.5];

/**
 * One way for a fight to end. The shares in a list of ends must add up to 1, or the tips of a
 * combined market no longer add up to the winner's chances.
 */
interface End {
  readonly name: LocalizedText;
  readonly share: number;
}

const JUDGES: End = {
  name: localizedText('odluka sudija', 'decision', 'одлука на судиите'),
  share: DECISION_CHANCE,
};
const ROUNDS: readonly End[] = [
  ...STOPPAGE_CHANCES.map((share, i) => ({
    name: localizedText(`${i + 1}. runda`, `round ${i + 1}`, `${i + 1}. рунда`),
    share,
  })),
  JUDGES,
];
const METHODS: readonly End[] = [
  { name: localizedText('nokaut', 'knockout', 'нокаут'), share: (1 - DECISION_CHANCE) * KNOCKOUT_SHARE },
  {
    name: localizedText('predaja', 'submission', 'предавање'),
    share: (1 - DECISION_CHANCE) * (1 - KNOCKOUT_SHARE),
  },
  JUDGES,
];

/** Winner combined with the method or the round of the win. Tip codes count up from `firstTip`. */
const winnerAnd = (name: LocalizedText, firstTip: number, ends: readonly End[]): Market => ({
  name,
  betLine: 'special',
  tips: ['$h', '$a'].flatMap((side, i) =>
    ends.map(({ name: { sr, en, mk } }, index) => ({
      code: firstTip + i * ends.length + index,
      caption: localizedText(`${side} - ${sr}`, `${side} - ${en}`, `${side} - ${mk}`),
    })),
  ),
  layout: { picksPerRow: 1 },
  wideLayout: { picksPerRow: 3 },
  margin: 0.12,
  // The order must match `tips`: all ends for the home side, then all for the away side. With a
  // home chance of 0.6, a home win by knockout gets 0.6 * 0.342 = 0.2052.
  *chances({ winner }) {
    yield [NO_LINE, winner.flatMap((chance) => ends.map(({ share }) => chance * share))];
  },
});

export const WINNING_METHOD = winnerAnd(
  localizedText('Način pobede', 'Method of victory', 'Начин на победа', 'Način pobjede'),
  140,
  METHODS,
);
/**
 * Two sides with six ends take the codes 146 to 157, and `LAST_ROUND` goes on at 158. One more
 * round would make the codes overlap.
 */
export const WINNING_ROUND = winnerAnd(
  localizedText('Runda pobede', 'Round of victory', 'Рунда на победата', 'Runda pobjede'),
  146,
  ROUNDS,
);

export const LAST_ROUND: Market = {
  name: localizedText('Kraj borbe', 'End of the fight', 'Крај на борбата'),
  betLine: 'main',
  tips: ROUNDS.map(({ name }, i) => ({ code: 158 + i, caption: name })),
  layout: { picksPerRow: 3 },
  margin: 0.1,
  *chances() {
    yield [NO_LINE, ROUNDS.map(({ share }) => share)];
  },
};

export const GOES_THE_DISTANCE: Market = {
  name: localizedText('Borba traje do kraja', 'Fight goes the distance', 'Борбата трае до крај'),
  betLine: 'main',
  tips: [
    { code: 164, caption: YES },
    { code: 165, caption: NO },
  ],
  layout: { picksPerRow: 2 },
  margin: 0.06,
  *chances() {
    yield [NO_LINE, [DECISION_CHANCE, 1 - DECISION_CHANCE]];
  },
};

export const TOTAL_OF_ROUNDS: Market = {
  ...TOTAL,
  name: localizedText('Ukupno rundi', 'Total rounds', 'Вкупно рунди'),
  *chances() {
    for (const line of LINES) yield [`total=${line}`, underOver(LENGTH, line)];
  },
};

export const WINNER_AND_ROUNDS: Market = {
  name: localizedText(
    'Pobednik i ukupno rundi',
    'Winner and total rounds',
    'Победник и вкупно рунди',
    'Pobjednik i ukupno rundi',
  ),
  betLine: 'combined',
  tips: [
    { code: 166, caption: '1 & 1-{(total-0.5)}' },
    { code: 167, caption: '1 & {(total+0.5)}+' },
    { code: 168, caption: '2 & 1-{(total-0.5)}' },
    { code: 169, caption: '2 & {(total+0.5)}+' },
  ],
  special: { param: 'total', display: '{total}' },
  layout: { picksPerRow: 2, grouping: true },
  margin: 0.1,
  // For 2.5 the captions read "1 & 1-2" and "1 & 3+", so `underOver` has to put the lower side
  // first. With a home chance of 0.6 these tips get 0.6 * 0.35 = 0.21 and 0.6 * 0.65 = 0.39.
  *chances({ winner }) {
    for (const line of LINES) {
      const lengths = underOver(LENGTH, line);
      yield [`total=${line}`, winner.flatMap((chance) => lengths.map((share) => chance * share))];
    }
  },
};

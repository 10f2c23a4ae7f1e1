import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import { FIRST_ON_MAP, KILLS_ON_MAP } from './esport-markets.ts';
import {
  GOES_THE_DISTANCE,
  LAST_ROUND,
  TOTAL_OF_ROUNDS,
  WINNER_AND_ROUNDS,
  WINNING_METHOD,
  WINNING_ROUND,
} from './fight-markets.ts';
import {
  AWAY_GOAL_RANGE,
  EVENT_IN_MATCH,
  EXACT_SCORE,
  EXACT_SCORE_AT_HALF,
  GOAL_IN_MINUTES,
  GOAL_RANGE,
  HALF_AND_FULL,
  HALF_WITH_MORE_GOALS,
  HOME_GOAL_RANGE,
  NEXT_GOAL,
  RESULT_AND_BOTH_SCORE,
  RESULT_AND_TOTAL,
  WIN_TO_NIL,
  exactSets,
} from './goal-markets.ts';
import { type Market } from './market.ts';
import {
  BOTH_SCORE,
  FRAME,
  HALF,
  INNING,
  LEG,
  MAP,
  PERIOD,
  type Part,
  QUARTER,
  SET,
  linesOfParts,
  partBothScore,
  partDoubleChance,
  partOddEven,
  partResult,
  partTotals,
  partWinner,
} from './part-markets.ts';
import { FIRST_SCORER, PODIUM, RACE_WINNER, SCORER, TOP_TEN, TWO_GOALS } from './player-markets.ts';
import { SCORE_MARKETS } from './score-markets.ts';
import {
  DOUBLE_CHANCE,
  THREE_WAY_HANDICAP,
  HANDICAP,
  HANDICAP_OF_ALL_SETS,
  REST_RESULT,
  RESULT,
  WINNER,
  WINNER_WITH_EXTRA_TIME,
  WINNING_MARGIN,
} from './result-markets.ts';
import {
  AWAY_TOTAL,
  CARDS,
  CORNERS,
  TEAM_CORNERS_AND_CARDS,
  HOME_TOTAL,
  ODD_EVEN,
  THREE_PLUS,
  TOTAL,
  TOTAL_OF_ALL_SETS,
} from './total-markets.ts';

/** Markets of a sport, in the order of its match page. */
export interface SportMarkets {
  readonly all: readonly Market[];
  /** Markets left out during the match, because there would be too many. */
  readonly onlyBefore?: readonly Market[];
  /** Columns of a list row. Markets in an inner array share a column. */
  readonly top: readonly (Market | readonly Market[])[];
  /** Columns of a live row, and those of phases that differ. Sports without `liveTop` have no live bets. */
  readonly liveTop?: readonly Market[];
  readonly liveTopByPhase?: Readonly<Record<string, readonly Market[]>>;
}

/** Markets that only make sense before the match, or only during it. */
const ONLY_BEFORE = new Set<Market>([
  SCORER,
  FIRST_SCORER,
  TWO_GOALS,
  EVENT_IN_MATCH,
  HALF_WITH_MORE_GOALS,
  THREE_WAY_HANDICAP,
  ...FIRST_ON_MAP,
  ...KILLS_ON_MAP,
]);
const ONLY_LIVE = new Set<Market>([REST_RESULT]);

export const prematchMarkets = ({ all }: SportMarkets) => all.filter((market) => !ONLY_LIVE.has(market));
/** Leaves out markets made of picks: live pages show a row per special value, which would be far too many. */
export const liveMarkets = ({ all, onlyBefore = [] }: SportMarkets) =>
  all.filter((market) => !ONLY_BEFORE.has(market) && !onlyBefore.includes(market) && !market.picks);

const withPrematchMarkets = (markets: SportMarkets, more: readonly Market[]): SportMarkets => ({
  ...markets,
  all: [...markets.all, ...more],
  onlyBefore: more,
});

const halfResult = partResult(HALF);

const FOOTBALL = withPrematchMarkets(
  {
    all: [
      RESULT,
      DOUBLE_CHANCE,
      THREE_PLUS,
      TOTAL,
      BOTH_SCORE,
      HANDICAP,
      NEXT_GOAL,
      REST_RESULT,
      halfResult,
      partDoubleChance(HALF),
      ...partTotals(HALF),
      partBothScore(HALF),
      partOddEven(HALF),
      HALF_WITH_MORE_GOALS,
      HALF_AND_FULL,
      RESULT_AND_TOTAL,
      RESULT_AND_BOTH_SCORE,
      THREE_WAY_HANDICAP,
      GOAL_RANGE,
      HOME_GOAL_RANGE,
      AWAY_GOAL_RANGE,
      HOME_TOTAL,
      AWAY_TOTAL,
      ODD_EVEN,
      EXACT_SCORE,
      EXACT_SCORE_AT_HALF,
      GOAL_IN_MINUTES,
      WIN_TO_NIL,
      CORNERS,
      CARDS,
      SCORER,
      FIRST_SCORER,
      TWO_GOALS,
      EVENT_IN_MATCH,
    ],
    top: [RESULT, TOTAL, HANDICAP, DOUBLE_CHANCE, BOTH_SCORE, halfResult],
    liveTop: [RESULT, NEXT_GOAL, TOTAL, HANDICAP],
    liveTopByPhase: {
      FIRST_HALF: [RESULT, NEXT_GOAL, TOTAL, halfResult],
      SECOND_HALF: [RESULT, NEXT_GOAL, TOTAL, REST_RESULT],
    },
  },
  [...linesOfParts(HALF), ...SCORE_MARKETS, ...TEAM_CORNERS_AND_CARDS],
);

/** Sports with few goals: a draw is possible, and users can bet on each next goal. */
const goals = (part: Part, more: readonly Market[] = []): SportMarkets => {
  const result = partResult(part);
  return {
    all: [
      RESULT,
      ...more,
      DOUBLE_CHANCE,
      TOTAL,
      HANDICAP,
      BOTH_SCORE,
      NEXT_GOAL,
      REST_RESULT,
      result,
      partDoubleChance(part),
      ...partTotals(part),
      partOddEven(part),
      THREE_WAY_HANDICAP,
      HOME_TOTAL,
      AWAY_TOTAL,
      ODD_EVEN,
      RESULT_AND_TOTAL,
      EXACT_SCORE,
      GOAL_RANGE,
    ],
    top: [RESULT, TOTAL, HANDICAP, DOUBLE_CHANCE, result],
    liveTop: [RESULT, NEXT_GOAL, TOTAL, HANDICAP],
  };
};

/** Sports with many points and always a winner. */
const points = (part: Part): SportMarkets => {
  const result = partResult(part);
  return {
    all: [
      WINNER,
      HANDICAP,
      TOTAL,
      result,
      ...partTotals(part),
      partDoubleChance(part),
      partOddEven(part),
      HOME_TOTAL,
      AWAY_TOTAL,
      ODD_EVEN,
      WINNING_MARGIN,
    ],
    top: [WINNER, TOTAL, HANDICAP, result],
    liveTop: [WINNER, TOTAL, HANDICAP, result],
  };
};

const SETS = localizedText('setovi', 'sets', 'сетови');
const LEGS = localizedText('legovi', 'legs', 'легови');
const FRAMES = localizedText('frejmovi', 'frames', 'фрејмови');
const ALL_MAPS = localizedText('mape', 'maps', 'мапи');
const POINTS = localizedText('poeni', 'points', 'поени');
const GAMES = localizedText('gemovi', 'games', 'гемови');
const ROUNDS = localizedText('runde', 'rounds', 'рунди');
const RUNS = localizedText('ranovi', 'runs', 'ранови');

/** Adds the unit to the market's name: "Match total (games)". */
const withUnit = (market: Market, what: LocalizedText): Market => ({
  ...market,
  name: localizedText(
    `${market.name.sr} (${what.sr})`,
    `${market.name.en} (${what.en})`,
    `${market.name.mk} (${what.mk})`,
  ),
});

/** Sports played in sets. If sets consist of points or games, these get a total and a handicap of their own. */
const sets = (setsToWin: number, kind: Part, units: LocalizedText, points?: LocalizedText): SportMarkets => {
  const part = { ...kind, most: 2 * setsToWin - 1 };
  const winner = partWinner(part);
  const [total, handicap] = [withUnit(TOTAL, units), withUnit(HANDICAP, units)];
  const ofPoints = points
    ? [withUnit(TOTAL_OF_ALL_SETS, points), withUnit(HANDICAP_OF_ALL_SETS, points)]
    : [];
  const ofParts = points ? [...partTotals(part), partOddEven(part)] : [HOME_TOTAL, AWAY_TOTAL];
  const top = [WINNER, winner, ...(points ? ofPoints : [total, handicap])];
  const exact = withUnit(exactSets(setsToWin), units);
  return {
    all: [WINNER, winner, handicap, total, ...ofPoints, exact, ...ofParts, ODD_EVEN],
    top,
    liveTop: top,
  };
};

/** Adds what is compared to the market's name. The league (`$l`) of a duel is named after it: "Corners". */
const duel = (market: Market): Market => ({
  ...market,
  name: localizedText(`$l: ${market.name.sr}`, `$l: ${market.name.en}`, `$l: ${market.name.mk}`),
});
const DUEL_MARKETS = [RESULT, TOTAL, HANDICAP].map(duel);
const DUEL: SportMarkets = { all: DUEL_MARKETS, top: DUEL_MARKETS };

const MAPS = sets(2, MAP, ALL_MAPS);
const MOBA: SportMarkets = { ...MAPS, all: [...MAPS.all, ...FIRST_ON_MAP, ...KILLS_ON_MAP] };

/** Cricket teams bat one after the other, so a single inning has no winner to bet on. */
const CRICKET_TOP = [WINNER, withUnit(TOTAL, RUNS), withUnit(HANDICAP, RUNS)];
const CRICKET: SportMarkets = {
  all: [...CRICKET_TOP, HOME_TOTAL, AWAY_TOTAL, ODD_EVEN, WINNING_MARGIN],
  top: CRICKET_TOP,
};

const FIGHT: SportMarkets = {
  all: [
    WINNER,
    TOTAL_OF_ROUNDS,
    GOES_THE_DISTANCE,
    LAST_ROUND,
    WINNING_METHOD,
    WINNING_ROUND,
    WINNER_AND_ROUNDS,
  ],
  top: [WINNER, TOTAL_OF_ROUNDS, GOES_THE_DISTANCE],
};

const FOOTBALL_LIKE = goals(HALF, [HALF_AND_FULL, RESULT_AND_BOTH_SCORE]);
const AMERICAN_FOOTBALL = points(QUARTER);

export const SPORT_MARKETS: Readonly<Record<string, SportMarkets>> = {
  S: FOOTBALL,
  B: withPrematchMarkets(points(QUARTER), linesOfParts(QUARTER)),
  T: sets(2, SET, SETS, GAMES),
  H: withPrematchMarkets(goals(PERIOD, [WINNER_WITH_EXTRA_TIME]), linesOfParts(PERIOD)),
  HB: goals(HALF, [HALF_AND_FULL]),
  V: sets(3, SET, SETS, POINTS),
  TT: sets(3, SET, SETS, POINTS),
  ES: FOOTBALL_LIKE,
  EB: points(QUARTER),
  B3: points(PERIOD),
  FS: FOOTBALL_LIKE,
  W: goals(QUARTER),
  BB: points(INNING),
  // American lists show these three markets in one column.
  FB: { ...AMERICAN_FOOTBALL, top: [[WINNER, HANDICAP, TOTAL]] },
  BV: sets(2, SET, SETS, POINTS),
  BS: goals(PERIOD, [WINNER_WITH_EXTRA_TIME]),
  BD: sets(2, SET, SETS, POINTS),
  R: points(HALF),
  D: sets(6, LEG, LEGS),
  SN: sets(5, FRAME, FRAMES),
  CT: CRICKET,
  MM: FIGHT,
  CS: sets(2, MAP, ALL_MAPS, ROUNDS),
  LL: MOBA,
  D2: MOBA,
  PL: DUEL,
  ST: DUEL,
  F1: { all: [RACE_WINNER, PODIUM, TOP_TEN], top: [RACE_WINNER, PODIUM, TOP_TEN] },
};

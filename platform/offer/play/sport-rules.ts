/** Sports played against the clock: the side with the higher score at the end wins. */
export interface TimedRules {
  readonly kind: 'timed';
  readonly phases: readonly Phase[];
  /** Extra time, repeated until one side leads. Without it, a match can end in a draw. */
  readonly extra?: Phase;
  /** How many times each side scores in an average match. */
  readonly scoring: readonly [home: number, away: number];
  /** Points for scoring once, and how often each value occurs. */
  readonly points: readonly (readonly [points: number, share: number])[];
  /** A difference in strength of 1 multiplies the ratio of both scoring rates by e to the power of this. */
  readonly strengthEffect: number;
  /** What the match clock shows: the minutes played, the seconds left, or nothing. */
  readonly clock: 'minutes' | 'left' | 'none';
  /** Minutes on the match clock per real minute. */
  readonly pace?: number;
  /** Seconds for which betting is suspended after a goal. */
  readonly suspensionSeconds?: number;
  /** Corners, cards and penalties are counted. */
  readonly counts?: true;
}

export interface Phase {
  readonly name: string;
  /** Length in minutes of the match clock. */
  readonly minutes: number;
  /** Maximum added time in minutes. */
  readonly added?: number;
  /** A break between two parts. */
  readonly pause?: true;
}

/** Sports played in sets, frames, legs or maps. */
export interface SetRules {
  readonly kind: 'sets';
  /** Names of the phases, one for each set. */
  readonly phases: readonly string[];
  readonly setsToWin: number;
  /** Points (or games) needed to win a set. With a `lead` of 2, the winner also has to be two ahead. */
  readonly pointsToWin: number;
  readonly lead: 1 | 2;
  /** Points needed in the deciding set, if it is shorter. */
  readonly pointsToWinLastSet?: number;
  /** Sets consist of games, and games of points. With `pointsToWin` games each, one more game decides. */
  readonly games?: true;
  /** Probability that the server wins a point. */
  readonly serverWinChance: number;
  /** A difference in strength of 1 separates the `serverWinChance` of the two sides by this much. */
  readonly strengthEffect: number;
  /** Average seconds per point. */
  readonly secondsPerPoint: number;
  /** Minutes between two sets. */
  readonly breakMinutes: number;
  /** Name of the phase between two sets, if there is one. */
  readonly pause?: string;
}

/** A race with many participants and one winner. Not offered live. */
export interface RaceRules {
  readonly kind: 'race';
}

export type SportRules = TimedRules | SetRules | RaceRules;

const parts = (
  names: string,
  minutes: number,
  pauses: readonly (readonly [string, number])[],
  added?: number,
) =>
  names.split(' ').flatMap((name, i): Phase[] => {
    const pause = pauses[i];
    return [
      { name, minutes, added },
      ...(pause ? [{ name: pause[0], minutes: pause[1], pause: true as const }] : []),
    ];
  });

const HALVES = 'FIRST_HALF SECOND_HALF';
const PERIODS = 'FIRST_PERIOD SECOND_PERIOD THIRD_PERIOD';
const QUARTERS = 'FIRST_QUARTER SECOND_QUARTER THIRD_QUARTER FORTH_QUARTER';
const INNINGS =
  'FIRST_INNING SECOND_INNING THIRD_INNING FOURTH_INNING FIFTH_INNING SIXTH_INNING SEVENTH_INNING EIGHTH_INNING NINTH_INNING';
const SETS = 'FIRST_SET SECOND_SET THIRD_SET FOURTH_SET FIFTH_SET'.split(' ');
const MAPS = 'FIRST_MAP SECOND_MAP THIRD_MAP'.split(' ');

const quarterPauses = (short: number, long: number) =>
  [
    ['Q1_Q2_PAUSE', short],
    ['PAUSE', long],
    ['Q3_Q4_PAUSE', short],
  ] as const;
const periodPauses = (minutes: number) =>
  [
    ['FIRST_PAUSE', minutes],
    ['SECOND_PAUSE', minutes],
  ] as const;
const numbered = (count: number, name: (n: number) => string) =>
  Array.from({ length: count }, (_, i) => name(i + 1));

const ONE = [[1, 1]] as const;
const BASKETS = [
  [1, 0.22],
  [2, 0.52],
  [3, 0.26],
] as const;

const BASKETBALL: TimedRules = {
  kind: 'timed',
  phases: parts(QUARTERS, 10, quarterPauses(2, 12)),
  extra: { name: 'EXTRATIME_BASKET', minutes: 5 },
  scoring: [40, 38.5],
  points: BASKETS,
  strengthEffect: 0.075,
  clock: 'left',
};

export const SPORT_RULES: Readonly<Record<string, SportRules>> = {
  S: {
    kind: 'timed',
    phases: parts(HALVES, 45, [['PAUSE', 15]], 5),
    scoring: [1.5, 1.18],
    points: ONE,
    strengthEffect: 0.42,
    clock: 'minutes',
    suspensionSeconds: 25,
    counts: true,
  },
  B: BASKETBALL,
  T: {
    kind: 'sets',
    phases: SETS,
    setsToWin: 2,
    pointsToWin: 6,
    lead: 2,
    games: true,
    serverWinChance: 0.63,
    strengthEffect: 0.035,
    secondsPerPoint: 28,
    breakMinutes: 2,
  },
  H: {
    kind: 'timed',
    phases: parts(PERIODS, 20, periodPauses(12)),
    extra: { name: 'EXTRATIME_HOCKEY', minutes: 10 },
    scoring: [3.1, 2.7],
    points: ONE,
    strengthEffect: 0.25,
    clock: 'left',
    suspensionSeconds: 20,
  },
  HB: {
    kind: 'timed',
    phases: parts(HALVES, 30, [['PAUSE', 12]]),
    scoring: [30, 28.4],
    points: ONE,
    strengthEffect: 0.1,
    clock: 'minutes',
  },
  V: {
    kind: 'sets',
    phases: SETS,
    setsToWin: 3,
    pointsToWin: 25,
    lead: 2,
    pointsToWinLastSet: 15,
    serverWinChance: 0.5,
    strengthEffect: 0.022,
    secondsPerPoint: 26,
    breakMinutes: 3,
  },
  TT: {
    kind: 'sets',
    phases: SETS,
    setsToWin: 3,
    pointsToWin: 11,
    lead: 2,
    serverWinChance: 0.5,
    strengthEffect: 0.03,
    secondsPerPoint: 14,
    breakMinutes: 1,
  },
  ES: {
    kind: 'timed',
    phases: parts(HALVES, 45, [['PAUSE', 9]]),
    scoring: [1.9, 1.8],
    points: ONE,
    strengthEffect: 0.3,
    clock: 'minutes',
    pace: 9,
    suspensionSeconds: 8,
  },
  EB: { ...BASKETBALL, phases: parts(QUARTERS, 10, quarterPauses(2, 4)), pace: 2, scoring: [28, 27.5] },
  B3: {
    kind: 'timed',
    phases: parts('FIRST_PERIOD', 10, []),
    extra: { name: 'EXTRATIME_BASKET', minutes: 3 },
    scoring: [13.5, 13],
    points: [
      [1, 0.7],
      [2, 0.3],
    ],
    strengthEffect: 0.1,
    clock: 'left',
  },
  FS: {
    kind: 'timed',
    phases: parts(HALVES, 20, [['PAUSE', 8]]),
    scoring: [3.2, 2.8],
    points: ONE,
    strengthEffect: 0.3,
    clock: 'minutes',
    suspensionSeconds: 15,
  },
  W: {
    kind: 'timed',
    phases: parts(QUARTERS, 8, quarterPauses(2, 5)),
    scoring: [11.2, 10.3],
    points: ONE,
    strengthEffect: 0.18,
    clock: 'none',
    suspensionSeconds: 8,
  },
  BB: {
    kind: 'timed',
    phases: parts(INNINGS, 16, []),
    extra: { name: 'EXTRA_INNING', minutes: 16 },
    scoring: [4.6, 4.4],
    points: ONE,
    strengthEffect: 0.12,
    clock: 'none',
    suspensionSeconds: 12,
  },
  FB: {
    kind: 'timed',
    phases: parts(QUARTERS, 15, quarterPauses(2, 12)),
    extra: { name: 'EXTRATIME', minutes: 10 },
    scoring: [4.5, 4.1],
    points: [
      [3, 0.34],
      [6, 0.06],
      [7, 0.6],
    ],
    strengthEffect: 0.18,
    clock: 'none',
    suspensionSeconds: 20,
  },
  BV: {
    kind: 'sets',
    phases: SETS,
    setsToWin: 2,
    pointsToWin: 21,
    lead: 2,
    pointsToWinLastSet: 15,
    serverWinChance: 0.5,
    strengthEffect: 0.025,
    secondsPerPoint: 24,
    breakMinutes: 1,
  },
  BS: {
    kind: 'timed',
    phases: parts(PERIODS, 12, periodPauses(3)),
    extra: { name: 'EXTRATIME', minutes: 3 },
    scoring: [4.3, 3.9],
    points: ONE,
    strengthEffect: 0.22,
    clock: 'none',
    suspensionSeconds: 12,
  },
  BD: {
    kind: 'sets',
    phases: SETS,
    setsToWin: 2,
    pointsToWin: 21,
    lead: 2,
    serverWinChance: 0.5,
    strengthEffect: 0.028,
    secondsPerPoint: 18,
    breakMinutes: 2,
  },
  R: {
    kind: 'timed',
    phases: parts(HALVES, 40, [['PAUSE', 12]]),
    extra: { name: 'EXTRATIME', minutes: 20 },
    scoring: [5.3, 4.6],
    points: [
      [3, 0.4],
      [5, 0.2],
      [7, 0.4],
    ],
    strengthEffect: 0.2,
    clock: 'minutes',
    suspensionSeconds: 20,
  },
  D: {
    kind: 'sets',
    phases: numbered(11, (n) => `LEG_${n}_SET_1`),
    setsToWin: 6,
    pointsToWin: 1,
    lead: 1,
    serverWinChance: 0.58,
    strengthEffect: 0.06,
    secondsPerPoint: 190,
    breakMinutes: 0,
  },
  SN: {
    kind: 'sets',
    phases: numbered(9, (n) => `FRAME${n}`),
    setsToWin: 5,
    pointsToWin: 1,
    lead: 1,
    serverWinChance: 0.5,
    strengthEffect: 0.06,
    secondsPerPoint: 840,
    breakMinutes: 2,
  },
  CT: {
    kind: 'timed',
    phases: parts('FIRST_INNING SECOND_INNING', 80, []),
    extra: { name: 'EXTRA_INNING', minutes: 10 },
    scoring: [77, 75],
    points: [
      [1, 0.64],
      [2, 0.08],
      [4, 0.2],
      [6, 0.08],
    ],
    strengthEffect: 0.1,
    clock: 'none',
  },
  // A fight counts as a single set with a single point.
  MM: {
    kind: 'sets',
    phases: ['FIRST_PERIOD'],
    setsToWin: 1,
    pointsToWin: 1,
    lead: 1,
    serverWinChance: 0.5,
    strengthEffect: 0.3,
    secondsPerPoint: 900,
    breakMinutes: 0,
  },
  CS: {
    kind: 'sets',
    phases: MAPS,
    setsToWin: 2,
    pointsToWin: 13,
    lead: 2,
    serverWinChance: 0.5,
    strengthEffect: 0.035,
    secondsPerPoint: 95,
    breakMinutes: 6,
    pause: 'PAUSE',
  },
  LL: {
    kind: 'sets',
    phases: MAPS,
    setsToWin: 2,
    pointsToWin: 1,
    lead: 1,
    serverWinChance: 0.5,
    strengthEffect: 0.09,
    secondsPerPoint: 1950,
    breakMinutes: 8,
    pause: 'PAUSE',
  },
  D2: {
    kind: 'sets',
    phases: MAPS,
    setsToWin: 2,
    pointsToWin: 1,
    lead: 1,
    serverWinChance: 0.5,
    strengthEffect: 0.09,
    secondsPerPoint: 2250,
    breakMinutes: 8,
    pause: 'PAUSE',
  },
  F1: { kind: 'race' },
  // Duels: what is counted for two players or two teams during a match.
  PL: {
    kind: 'timed',
    phases: parts('MATCH', 90, []),
    scoring: [1, 1],
    points: ONE,
    strengthEffect: 0.3,
    clock: 'none',
  },
  ST: {
    kind: 'timed',
    phases: parts('MATCH', 90, []),
    scoring: [1, 1],
    points: ONE,
    strengthEffect: 0.2,
    clock: 'none',
  },
};

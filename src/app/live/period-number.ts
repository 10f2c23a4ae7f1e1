const PHASES_BY_PERIOD = [
  'FIRST_INNING FIRST_PERIOD FIRST_MAP FIRST_QUARTER FIRST_HALF FIRST_SET FIRST_PAUSE Q1_Q2_PAUSE',
  'SECOND_INNING SECOND_PERIOD SECOND_MAP SECOND_QUARTER SECOND_HALF SECOND_SET SECOND_PAUSE PAUSE',
  'THIRD_INNING THIRD_QUARTER THIRD_MAP THIRD_PERIOD THIRD_SET THIRD_PAUSE Q3_Q4_PAUSE',
  'FOURTH_INNING FOURTH_QUARTER FORTH_QUARTER FOURTH_MAP FOURTH_PAUSE FOURTH_SET',
  'FIFTH_INNING FIFTH_SET FIFTH_MAP',
  'SIXTH_INNING SIXTH_MAP',
  'SEVENTH_INNING SEVENTH_MAP',
  'EIGHTH_INNING',
  'NINTH_INNING',
];

const PERIOD_BY_PHASE: ReadonlyMap<string, number> = new Map(
  PHASES_BY_PERIOD.flatMap((phases, index) => phases.split(' ').map((phase) => [phase, index + 1] as const)),
);

/** Keys of the period scores, in order. */
export const PERIOD_KEYS = [
  'FIRST_PERIOD',
  'SECOND_PERIOD',
  'THIRD_PERIOD',
  'FOURTH_PERIOD',
  'FIFTH_PERIOD',
  'SIXTH_PERIOD',
  'SEVENTH_PERIOD',
  'EIGHTH_PERIOD',
  'NINTH_PERIOD',
] as const;

/**
 * Returns the number of the period that a phase belongs to, from 1 to 9, or -1. A pause belongs to the period
 * before it.
 */
export function getPeriodNumberByPhase(phase: string | null | undefined): number {
  return PERIOD_BY_PHASE.get(phase ?? '') ?? -1;
}

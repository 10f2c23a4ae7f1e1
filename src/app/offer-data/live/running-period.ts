const numbered = (names: string) => names.split(' ').map((phase, index) => [phase, index + 1] as const);

/**
 * Phase → number of its period, starting at 1, or a letter for extra time, tie-break and penalties. Used by the
 * results, where a pause belongs to no period, unlike in `getPeriodNumberByPhase`.
 */
const phaseMap: ReadonlyMap<string, number | string> = new Map<string, number | string>([
  ...numbered('FIRST_HALF SECOND_HALF'),
  ...numbered('FIRST_PERIOD SECOND_PERIOD THIRD_PERIOD'),
  ...numbered('FIRST_QUARTER SECOND_QUARTER THIRD_QUARTER FORTH_QUARTER'),
  ...numbered('FIRST_SET SECOND_SET THIRD_SET FOURTH_SET FIFTH_SET SIXTH_SET SEVENTH_SET'),
  ...numbered(
    'FIRST_INNING SECOND_INNING THIRD_INNING FOURTH_INNING FIFTH_INNING SIXTH_INNING SEVENTH_INNING ' +
      'EIGHTH_INNING NINTH_INNING',
  ),
  ...numbered('FRAME1 FRAME2 FRAME3 FRAME4 FRAME5 FRAME6 FRAME7 FRAME8'),
  ['EXTRATIME', 'e'],
  ['EXTRATIME_HOCKEY', 'e'],
  ['EXTRATIME_BASKET', 'e'],
  ['EXTRA_INNING', 'e'],
  ['TIE_BREAK', 't'],
  ['PENALTIES_IN_PROGRESS', 'p'],
]);

export function isCurrentPhase(period: number | string, phase: string | null | undefined): boolean {
  return phaseMap.get(phase ?? '') === period;
}

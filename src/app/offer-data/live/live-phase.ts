const ORDINALS = ['FIRST', 'SECOND', 'THIRD', 'FOURTH', 'FIFTH', 'SIXTH', 'SEVENTH', 'EIGHTH', 'NINTH'];

function createNames(count: number, name: (number: number) => string): string[] {
  return Array.from({ length: count }, (_, i) => name(i + 1));
}

/** Phases that are shown by their name, not by the minute. */
const NAMED_PHASES = new Set([
  ...ORDINALS.slice(0, 7).flatMap((ordinal) => [`${ordinal}_SET`, `${ordinal}_MAP`]),
  ...ORDINALS.map((ordinal) => `${ordinal}_INNING`),
  ...ORDINALS.slice(0, 3).map((ordinal) => `${ordinal}_PERIOD`),
  ...['FIRST', 'SECOND', 'THIRD', 'FORTH'].map((ordinal) => `${ordinal}_QUARTER`),
  ...createNames(35, (frame) => `FRAME${frame}`),
  ...createNames(20, (leg) => `LEG_${leg}_SET_1`),
  'SNOOKER_IN_PROGRESS',
  'EXTRATIME_HOCKEY',
  'EXTRATIME_BASKET',
  'EXTRATIME',
  'INTERRUPTED',
  'END',
  'EXTRA_INNING',
  'PENALTIES_IN_PROGRESS',
  'OVERTIME_PAUSE',
  'PENALTIES_PAUSE',
]);

/** Pauses with a different text in each sport. */
const PAUSES_BY_SPORT = new Set([
  'FIRST_PAUSE',
  'SECOND_PAUSE',
  'THIRD_PAUSE',
  'FOURTH_PAUSE',
  'Q1_Q2_PAUSE',
  'Q3_Q4_PAUSE',
]);

const COUNTDOWN_SPORTS = new Set(['B', 'H', 'B3']);
const PERIODS = new Set(['FIRST_PERIOD', 'SECOND_PERIOD', 'THIRD_PERIOD']);
const COUNTDOWN_PHASES = new Set([
  ...PERIODS,
  'FIRST_HALF',
  'SECOND_HALF',
  'FIRST_QUARTER',
  'SECOND_QUARTER',
  'THIRD_QUARTER',
  'FORTH_QUARTER',
  'EXTRATIME_HOCKEY',
]);

/**
 * Returns the state of a match: the text key of its phase, the minute, or the kick-off time if it hasn't
 * started.
 */
export function phaseLabel(
  phase: string | undefined,
  minute: number | null | undefined,
  kickOffTime: number | string,
  sport: string | undefined,
): string {
  const key = `match_live_status.${phase}`;
  if (phase === 'NOT_STARTED') return dayAndTime(Number(kickOffTime));
  if (!phase) return minute ? `${minute}'` : '';
  if (NAMED_PHASES.has(phase)) return key;
  if (phase === 'PAUSE') return sport === 'S' ? `${key}_S` : key;
  if (PAUSES_BY_SPORT.has(phase)) return sport ? `${key}_${sport}` : key;
  if (sport === 'B' && (phase === 'FIRST_HALF' || phase === 'SECOND_HALF')) return `${key}_B`;
  if (sport === 'ES' && minute == null) return key;
  return minute ? `${minute}'` : '';
}

/**
 * Returns the remaining time in sports that count down, with a leading space, or the minute of an ice hockey
 * period.
 */
export function remainingTime(
  sport: string | undefined,
  phase: string | undefined,
  seconds: number | null | undefined,
  phaseMinute: number | null | undefined,
): string {
  if (!phase || phase === 'NOT_STARTED' || !sport) return '';
  if (COUNTDOWN_SPORTS.has(sport) && seconds != null) {
    return COUNTDOWN_PHASES.has(phase) ? ` ${pad(Math.floor(seconds / 60))}:${pad(seconds % 60)}` : '';
  }
  return sport === 'H' && phaseMinute != null && PERIODS.has(phase) ? `${phaseMinute}'` : '';
}

function dayAndTime(time: number): string {
  const date = new Date(time);
  const day = `${pad(date.getDate())}.${pad(date.getMonth() + 1)}`;
  return `${day} ${pad(date.getHours())}:${pad(date.getMinutes())}`;
}

function pad(value: number): string {
  return String(value).padStart(2, '0');
}

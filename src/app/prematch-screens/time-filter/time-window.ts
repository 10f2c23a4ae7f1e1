/** Whole hours; the upper one counts to its end. */
export interface HourRange {
  readonly lower: number;
  readonly upper: number;
}

const DAYS = 3;

/** By the calendar: a day may have 23 or 25 hours. */
export function daysFrom(today: Date): Date[] {
  const at = (days: number) => new Date(today.getFullYear(), today.getMonth(), today.getDate() + days);
  return Array.from({ length: DAYS }, (_, days) => at(days));
}

/** Whether a moment lies in the hours of a day; both ends do, the upper one to its last minute. */
export function isInWindow(time: number, day: Date, { lower, upper }: HourRange): boolean {
  const from = new Date(day).setHours(lower, 0, 0, 0);
  const to = new Date(day).setHours(upper, 59, 0, 0);
  return from <= time && time <= to;
}

/** Sport codes in the order of their tokens, "0003#S", each once. */
export function sportsByToken(matches: readonly { readonly sportToken?: string | null }[]): string[] {
  const tokens = new Set(matches.flatMap(({ sportToken }) => sportToken ?? []));
  return [...tokens].sort().map((token) => token.split('#')[1] ?? token);
}

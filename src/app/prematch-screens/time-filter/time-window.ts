/** Whole hours. The upper one is included. */
export interface HourRange {
  readonly lower: number;
  readonly upper: number;
}

const DAYS = 3;

/** Uses calendar dates, because a day may have 23 or 25 hours. */
export function daysFrom(today: Date): Date[] {
  const at = (days: number) => new Date(today.getFullYear(), today.getMonth(), today.getDate() + days);
  return Array.from({ length: DAYS }, (_, days) => at(days));
}

/** Returns whether a time is within these hours of a day. The upper hour is included up to its minute 59. */
export function isInWindow(time: number, day: Date, { lower, upper }: HourRange): boolean {
  const from = new Date(day).setHours(lower, 0, 0, 0);
  const to = new Date(day).setHours(upper, 59, 0, 0);
  return from <= time && time <= to;
}

/** Returns the sport codes without duplicates, sorted by their tokens, such as "0003#S". */
export function sportsByToken(matches: readonly { readonly sportToken?: string | null }[]): string[] {
  const tokens = new Set(matches.flatMap(({ sportToken }) => sportToken ?? []));
  return [...tokens].sort().map((token) => token.split('#')[1] ?? token);
}

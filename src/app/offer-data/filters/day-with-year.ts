const HALF_A_YEAR = 180 * 24 * 3600 * 1000;

/**
 * Completes a day of the time filter, written "dd.MM.". At the turn of the year the days ahead belong to
 * the next one, so a day that would lie half a year back is taken from there.
 */
export function withYear(day: string, today: Date): string {
  const year = today.getFullYear();
  const [date, month] = day.split('.').map(Number);
  const passed = today.getTime() - new Date(year, month! - 1, date).getTime();
  return `${day}${passed > HALF_A_YEAR ? year + 1 : year}`;
}

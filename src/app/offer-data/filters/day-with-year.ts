/**
 * Adds the year to a day of the time filter ("dd.MM."). In December, a day in January belongs to the next year.
 */
export function withYear(day: string, today: Date): string {
  const isNextYear = today.getMonth() === 11 && day.split('.')[1] === '01';
  return `${day}${today.getFullYear() + (isNextYear ? 1 : 0)}`;
}

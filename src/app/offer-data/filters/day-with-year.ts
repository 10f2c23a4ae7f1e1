/** Completes a day of the time filter, written "dd.MM."; on 31 December tomorrow belongs to the next year. */
export function withYear(day: string, today: Date): string {
  const isNextYear = today.getMonth() === 11 && day.split('.')[1] === '01';
  return `${day}${today.getFullYear() + (isNextYear ? 1 : 0)}`;
}

/** Returns the local date as "yyyy-MM-dd". Such texts sort by date. */
export function dayOf(time: number): string {
  const date = new Date(time);
  const twoDigits = (number: number) => String(number).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** Returns the local date as "dd.MM.yyyy". */
export function dottedDate(time: number): string {
  return dayOf(time).split('-').reverse().join('.');
}

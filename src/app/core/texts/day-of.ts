/** The day of a moment where the device is, written "yyyy-MM-dd": such texts sort as the days do. */
export function dayOf(time: number): string {
  const date = new Date(time);
  const twoDigits = (number: number) => String(number).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

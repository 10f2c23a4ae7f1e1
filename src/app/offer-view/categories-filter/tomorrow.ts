/** Returns the day after `today` as "dd.MM.", the format of the platform. */
export function tomorrowOf(today: Date): string {
  const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() + 1);
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${twoDigits(day.getDate())}.${twoDigits(day.getMonth() + 1)}.`;
}

const DAY = 86400000;

/** The day of a moment where the device is, written "yyyy-MM-dd". */
export function dayOf(time: number): string {
  const date = new Date(time);
  const twoDigits = (number: number) => String(number).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** Removes what is filed under a day that lies so many days back; a sport's code sorts after every day. */
export function dropOldDays(map: Map<string, unknown>, days: number, now: number): void {
  const last = dayOf(Math.max(0, now - days * DAY));
  for (const key of map.keys()) if (key <= last) map.delete(key);
}

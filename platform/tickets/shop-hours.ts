const OPENS = 9;
const CLOSES = 23;

/** Time until which a slip can be paid, by the start of its first match. Shops are closed at night. */
export function payableUntil(kickOff: number): number {
  const time = new Date(kickOff);
  if (time.getHours() < OPENS) time.setHours(CLOSES - 24, 0, 0, 0);
  else if (time.getHours() >= CLOSES) time.setHours(CLOSES, 0, 0, 0);
  return time.getTime();
}

const OPENS = 9;
const CLOSES = 23;

/** Until when a slip can be paid whose first match begins at this time: the shops are closed at night. */
export function payableUntil(kickOff: number): number {
  const time = new Date(kickOff);
  if (time.getHours() < OPENS) time.setHours(CLOSES - 24, 0, 0, 0);
  else if (time.getHours() >= CLOSES) time.setHours(CLOSES, 0, 0, 0);
  return time.getTime();
}

/** A handicap as it is written: positive ones with their sign. Of "0.5/1" the first half tells. */
export function signedHandicap(value: string): string {
  return Number(value.split('/')[0]) > 0 && !value.startsWith('+') ? `+${value}` : value;
}

/** The minute of the first or last goal carries a minute mark. */
export function goalMinute(value: string): string {
  return Number(value) > 0 ? `${value}'` : value;
}

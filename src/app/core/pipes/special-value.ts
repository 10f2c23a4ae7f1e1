/** Adds a "+" to positive handicaps. For "0.5/1", the first half decides. */
export function signedHandicap(value: string): string {
  return Number(value.split('/')[0]) > 0 && !value.startsWith('+') ? `+${value}` : value;
}

/** Adds a minute mark to the minute of the first or last goal. */
export function goalMinute(value: string): string {
  return Number(value) > 0 ? `${value}'` : value;
}

/** Returns the number in a text, or `null` if there is none. Unlike with `Number`, an empty text is not 0. */
export function numberOf(value: unknown): number | null {
  const number = typeof value === 'string' && value.trim() === '' ? NaN : Number(value ?? NaN);
  return Number.isFinite(number) ? number : null;
}

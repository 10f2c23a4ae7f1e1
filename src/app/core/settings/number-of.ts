/** The number a text holds, or null: an empty text is no number here, whatever `Number` says. */
export function numberOf(value: unknown): number | null {
  const number = typeof value === 'string' && value.trim() === '' ? NaN : Number(value ?? NaN);
  return Number.isFinite(number) ? number : null;
}

const WEIGHTS = [7, 6, 5, 4, 3, 2, 7, 6, 5, 4, 3, 2];

/** Whether 13 digits start with a date and end with the digit that the others lead to. */
export function isPersonalNumber(text: string): boolean {
  if (!/^\d{13}$/.test(text)) return false;
  const [day, month, year] = [text.slice(0, 2), text.slice(2, 4), text.slice(4, 7)].map(Number);
  const fullYear = year! + (year! >= 900 ? 1000 : 2000);
  const date = new Date(Date.UTC(fullYear, month! - 1, day));
  if (date.getUTCDate() !== day || date.getUTCMonth() !== month! - 1) return false;
  const sum = WEIGHTS.reduce((total, weight, i) => total + weight * Number(text[i]), 0);
  const control = (11 - (sum % 11)) % 11;
  return control === Number(text[12]);
}

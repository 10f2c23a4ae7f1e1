const WEIGHTS = [7, 6, 5, 4, 3, 2, 7, 6, 5, 4, 3, 2];

/** Returns whether a text consists of 13 digits that start with a date and end with the correct check digit. */
export function isPersonalNumber(text: string): boolean {
  if (!/^\d{13}$/.test(text)) return false;
  const [day, month, year] = [text.slice(0, 2), text.slice(2, 4), text.slice(4, 7)].map(Number);
  const fullYear = year! + (year! >= 900 ? 1000 : 2000);
  const date = new Date(Date.UTC(fullYear, month! - 1, day));
  if (date.getUTCDate() !== day || date.getUTCMonth() !== month! - 1) return false;
  return checkDigit(text) === Number(text[12]);
}

/** Returns the personal number of a woman born on that day ("DDMMYYY"). Each `serialNumber` has a different number. */
export function personalNumber(birthday: string, serialNumber: number): string {
  // A number whose check digit would have two digits is never used, so take the next one.
  const first = [0, 1].map((step) => `${birthday}71${500 + 2 * serialNumber + step}`);
  const digits = first.find((start) => checkDigit(start) < 10)!;
  return `${digits}${checkDigit(digits)}`;
}

function checkDigit(digits: string): number {
  const sum = WEIGHTS.reduce((total, weight, i) => total + weight * Number(digits[i]), 0);
  return (11 - (sum % 11)) % 11;
}

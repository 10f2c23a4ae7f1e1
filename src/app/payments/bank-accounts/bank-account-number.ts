/** Format of a country's account numbers. */
interface AccountNumberFormat {
  /** Must match some part of the input. Dashes may also be in other places. */
  readonly typed: RegExp;
  /** Number of digits for the bank and its branch, at the beginning. */
  readonly leading: number;
  /** Number of digits of the account itself. The check digits are calculated with leading zeros. */
  readonly own: number;
  /** Whether the platform stores the leading zeros, which users don't type. */
  readonly keepsZeros: boolean;
}

const FORMATS: Readonly<Record<string, AccountNumberFormat>> = {
  SRB: { typed: /\d{3}-\d{1,13}-\d{2}|\d{6,18}/, leading: 3, own: 13, keepsZeros: true },
  BIH: { typed: /\d{3}-\d{3}-\d{1,8}-\d{2}|\d{9,16}/, leading: 6, own: 8, keepsZeros: false },
};

/** Returns the number in the platform's format. Throws if it is invalid, with a message for the log. */
export function normalizedAccountNumber(
  text: string,
  formatName: string,
  bankIds: readonly string[],
): string {
  const digits = removeDashes(text);
  const format = FORMATS[formatName.toUpperCase()];
  if (!format) return digits;

  const leading = digits.slice(0, format.leading);
  const own = digits.slice(format.leading, -2).padStart(format.own, '0');
  const isWhole = format.typed.test(text) && /^\d+$/.test(digits) && own.length === format.own;
  if (!isWhole) throw new Error('Bank account number format is invalid!');
  if (!bankIds.includes(digits.slice(0, 3))) throw new Error('Invalid bankID number!');

  const given = digits.slice(-2);
  const computed = generateControlNumbers(leading + own);
  if (given !== computed) throw new Error(`Invalid check digits! ${given} ${computed}`);
  return format.keepsZeros ? leading + own + given : digits;
}

/** Returns the second field of each entry of `VALID_BANK_ID_CODES`. */
export function bankIdsIn(text: string): readonly string[] {
  return text.split('#').map((entry) => entry.split(';')[1] ?? '');
}

export function removeDashes(text: string): string {
  return text.replaceAll('-', '');
}

/** Returns the two check digits (ISO 7064): with them, the whole number modulo 97 is 1. */
function generateControlNumbers(digits: string): string {
  return String(98 - modulo(`${digits}00`, 97)).padStart(2, '0');
}

/** Calculates digit by digit, because these numbers are too long for the `number` type. */
function modulo(digits: string, divisor: number): number {
  return [...digits].reduce((rest, digit) => (rest * 10 + Number(digit)) % divisor, 0);
}

/** How the account numbers of a country are written. */
interface AccountNumberFormat {
  /** Is looked for in what was typed: dashes may stand elsewhere, too. */
  readonly typed: RegExp;
  /** The digits of bank and office, which stand before those of the account itself. */
  readonly leading: number;
  /** The digits of the account itself; the check needs all of them. */
  readonly own: number;
  /** Whether the platform keeps the number with the zeros that nobody types. */
  readonly keepsZeros: boolean;
}

const FORMATS: Readonly<Record<string, AccountNumberFormat>> = {
  SRB: { typed: /\d{3}-\d{1,13}-\d{2}|\d{6,18}/, leading: 3, own: 13, keepsZeros: true },
  BIH: { typed: /\d{3}-\d{3}-\d{1,8}-\d{2}|\d{9,16}/, leading: 6, own: 8, keepsZeros: false },
};

/** The number as the platform keeps it. What is wrong with one is thrown, for the log. */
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

/** The second field of each entry of `VALID_BANK_ID_CODES`. */
export function bankIdsIn(text: string): readonly string[] {
  return text.split('#').map((entry) => entry.split(';')[1] ?? '');
}

export function removeDashes(text: string): string {
  return text.replaceAll('-', '');
}

/** The two digits that make the whole number leave 1 when it is divided by 97 (ISO 7064). */
function generateControlNumbers(digits: string): string {
  return String(98 - modulo(`${digits}00`, 97)).padStart(2, '0');
}

/** These numbers have more digits than a number in code can hold. */
function modulo(digits: string, divisor: number): number {
  return [...digits].reduce((rest, digit) => (rest * 10 + Number(digit)) % divisor, 0);
}

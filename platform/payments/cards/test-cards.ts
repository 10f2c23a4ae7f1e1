/** The bank's decision on a payment. */
interface Decision {
  /** Response code as used by banks: "00" is approved, all others are refused. */
  readonly code: string;
  /** The cardholder has to confirm the payment on the bank's page first. */
  readonly needsConfirmation?: boolean;
  /** "lost": the connection closes after the bank's decision. "never": the bank doesn't answer. */
  readonly answer?: 'lost' | 'never';
}

/**
 * The last four digits decide, for all card brands. With the prefixes listed in the README, the check digit is
 * right.
 */
const DECISIONS: Readonly<Record<string, Decision>> = {
  '0002': { code: '00' },
  '0010': { code: '00', needsConfirmation: true },
  '0028': { code: '05' },
  '0051': { code: '51' },
  '0036': { code: '17' },
  '0044': { code: '00', answer: 'never' },
  '0069': { code: '00', answer: 'lost' },
};

/** Unknown card. */
const UNKNOWN: Decision = { code: '14' };

export const CANCELLED = '17';
/** The deposit would exceed a limit of the user. */
export const BEYOND_LIMITS = '61';

const BANK_MESSAGES: Readonly<Record<string, string>> = {
  '00': 'Approved',
  '05': 'Do not honour',
  '14': 'Invalid card number',
  [CANCELLED]: 'Cancelled by the cardholder',
  '51': 'Insufficient funds',
  [BEYOND_LIMITS]: 'Exceeds the limit',
};

const BRANDS = [
  { name: 'visa', begins: /^4/ },
  { name: 'mastercard', begins: /^5[1-5]/ },
  { name: 'dinacard', begins: /^9891/ },
] as const;

/** The card data that may be stored. */
export interface Card {
  readonly brand: (typeof BRANDS)[number]['name'];
  readonly maskedNumber: string;
}

/** Text in the fields of a card form. */
export interface CardFields {
  readonly number: string;
  readonly month: string;
  /** Two or four digits. */
  readonly year: string;
  readonly cvv: string;
}

/** Returns the card, or the name of the first invalid field. */
export function readCard({ number, month, year, cvv }: CardFields): Card | keyof CardFields {
  const digits = number.replace(/\s/g, '');
  const brand = BRANDS.find(({ begins }) => begins.test(digits));
  if (!brand || !isCardNumber(digits)) return 'number';
  if (!/^(0?[1-9]|1[0-2])$/.test(month)) return 'month';
  const isYear = /^(20)?\d\d$/.test(year);
  if (!isYear || new Date(2000 + (Number(year) % 100), Number(month)) <= new Date()) return 'year';
  if (!/^\d{3}$/.test(cvv)) return 'cvv';
  return { brand: brand.name, maskedNumber: `${digits.slice(0, 6)}******${digits.slice(-4)}` };
}

/**
 * Checks the length and the check digit. The source is also copied into pages, so it can't use anything outside
 * of itself.
 */
export function isCardNumber(digits: string): boolean {
  const values = [...digits].reverse().map((digit, i) => {
    const value = Number(digit) * (i % 2 ? 2 : 1);
    return value > 9 ? value - 9 : value;
  });
  return /^\d{16}$/.test(digits) && values.reduce((sum, value) => sum + value, 0) % 10 === 0;
}

export const decisionOn = ({ maskedNumber }: Card): Decision => DECISIONS[maskedNumber.slice(-4)] ?? UNKNOWN;

export const bankMessageFor = (code: string): string => BANK_MESSAGES[code]!;

/** What the bank does with a payment. */
interface Decision {
  /** As banks write their answers: "00" takes the money, everything else does not. */
  readonly code: string;
  /** The owner of the card has to confirm the payment on the bank's own page first. */
  readonly isChecked?: boolean;
  /** Nobody hears the answer: the line breaks once the bank has decided, or it never decides. */
  readonly answer?: 'lost' | 'never';
}

/**
 * The last four digits of a card decide, whoever has issued it. With the beginnings in the README they pass
 * the check that card fields make.
 */
const DECISIONS: Readonly<Record<string, Decision>> = {
  '0002': { code: '00' },
  '0010': { code: '00', isChecked: true },
  '0028': { code: '05' },
  '0051': { code: '51' },
  '0036': { code: '17' },
  '0044': { code: '00', answer: 'never' },
  '0069': { code: '00', answer: 'lost' },
};

/** No such card. */
const UNKNOWN: Decision = { code: '14' };

export const CANCELLED = '17';
/** The platform takes no more from this user. */
export const BEYOND_LIMITS = '61';

const WORDS: Readonly<Record<string, string>> = {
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

/** As much of a card as anybody may keep. */
export interface Card {
  readonly brand: (typeof BRANDS)[number]['name'];
  readonly maskedNumber: string;
}

/** What is typed into the fields of a card, each as text. */
export interface CardFields {
  readonly number: string;
  readonly month: string;
  /** With two digits or four. */
  readonly year: string;
  readonly cvv: string;
}

/** The card, or the first field that is wrong. */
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

/** The check digit of a whole number is right. Also runs in pages, so it uses nothing from around it. */
export function isCardNumber(digits: string): boolean {
  const values = [...digits].reverse().map((digit, i) => {
    const value = Number(digit) * (i % 2 ? 2 : 1);
    return value > 9 ? value - 9 : value;
  });
  return /^\d{16}$/.test(digits) && values.reduce((sum, value) => sum + value, 0) % 10 === 0;
}

export const decisionOn = ({ maskedNumber }: Card): Decision => DECISIONS[maskedNumber.slice(-4)] ?? UNKNOWN;

export const wordsOf = (code: string): string => WORDS[code]!;

/** How the card numbers of each brand begin. The first match counts. */
const BRANDS = [
  ['visa', /^4/],
  ['mastercard', /^5[1-5]/],
  ['maestro', /^6[37]/],
  ['american-express', /^3[47]/],
  ['diners-club', /^3(?:0[0-59]|[689])/],
  ['discover', /^6(?:011|5|221[2-9][6-9]|22[2-8]\d\d|229[01]\d|2292[0-5]|4[4-9])/],
  ['jcb', /^35(?:2[89]|[3-8]\d)/],
  ['troy', /^9792\d/],
  ['dinacard', /^9891(?:0[0-4679]|1[1-57-9]|2[1-579]|3[0156]|4[0-469]|5[0-35-9]|6[014-9]|7[03-8]|8[06-9])/],
] as const;

/** Number of characters that are needed to detect the brand. */
const MIN_LENGTH = 8;

export type CardBrand = (typeof BRANDS)[number][0] | 'unknown';

export function detectBrand(cardNumber: string): CardBrand {
  if (cardNumber.length < MIN_LENGTH) return 'unknown';
  return BRANDS.find(([, beginning]) => beginning.test(cardNumber))?.[0] ?? 'unknown';
}

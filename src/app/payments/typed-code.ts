/** Cyrillic letters that look like the Latin ones printed on a voucher. */
const LOOKALIKES = new Map(
  [...'АВСЕНІЈКМОРЅТУХавсеніјкморѕтух'].map((letter, i) => [letter, 'ABCEHIJKMOPSTYXabcehijkmopstyx'[i]!]),
);

/** Returns a printed number without the spaces, dashes and slashes that users type between its parts. */
export function normalizeCode(typed: string): string {
  return latin(typed).replace(/[\s\p{Dash}/]/gu, '');
}

/** The same for a code that may contain dashes and slashes itself: removes them only next to a space. */
export function normalizeCodeWithDashes(typed: string): string {
  return latin(typed).replace(/[\p{Dash}/]*\s[\s\p{Dash}/]*/gu, '');
}

function latin(typed: string): string {
  return [...typed.normalize('NFKC')].map((sign) => LOOKALIKES.get(sign) ?? sign).join('');
}

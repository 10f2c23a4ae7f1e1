/** Letters of a Cyrillic keyboard that nobody can tell from those printed on a voucher. */
const LOOKALIKES = new Map(
  [...'АВСЕНІЈКМОРЅТУХавсеніјкморѕтух'].map((letter, i) => [letter, 'ABCEHIJKMOPSTYXabcehijkmopstyx'[i]!]),
);

/** A number as it was given out: people put blanks, dashes and strokes between its parts. */
export function codeOf(typed: string): string {
  return latin(typed).replace(/[\s\p{Dash}/]/gu, '');
}

/** The same for a code that may have dashes and strokes of its own: only those beside a blank stand between parts. */
export function freeCodeOf(typed: string): string {
  return latin(typed).replace(/[\p{Dash}/]*\s[\s\p{Dash}/]*/gu, '');
}

function latin(typed: string): string {
  return [...typed.normalize('NFKC')].map((sign) => LOOKALIKES.get(sign) ?? sign).join('');
}

/** Letters of a Cyrillic keyboard that nobody can tell from those printed on a voucher. */
const LOOKALIKES = new Map(
  [...'АВСЕНІЈКМОРЅТУХавсеніјкморѕтух'].map((letter, i) => [letter, 'ABCEHIJKMOPSTYXabcehijkmopstyx'[i]!]),
);

/** A code as it was given out: people put blanks, dashes and strokes between its parts. */
export function codeOf(typed: string): string {
  const signs = typed.normalize('NFKC').replace(/[\s\p{Dash}/]/gu, '');
  return [...signs].map((sign) => LOOKALIKES.get(sign) ?? sign).join('');
}

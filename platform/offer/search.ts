import type { Fixture } from './fixture.ts';

const MARKS = /\p{Diacritic}/gu;
/** Letters that Unicode normalization doesn't reduce to a base letter. */
const LETTERS: Readonly<Record<string, string>> = { đ: 'dj', ł: 'l', ø: 'o', æ: 'ae', ı: 'i', ß: 'ss' };

/** Users type "sosnowica" or "SOSNOW" for "Sosnowica Żubr", or the number of the match. */
export function isFoundBy(term: string, { code, home, away, league }: Fixture): boolean {
  const words = wordsOf(term);
  if (words.length === 1 && String(code).startsWith(words[0]!)) return true;
  const { sr, en } = league.country.name;
  const names = `${home} ${away} ${sr} ${en}`;
  // Users type "dj" or just "d" for "đ".
  const known = [...wordsOf(names), ...wordsOf(names.toLowerCase().replaceAll('đ', 'd'))];
  return words.length > 0 && words.every((word) => known.some((name) => name.startsWith(word)));
}

/** Splits at everything except letters and digits: "Rot-Weiß" gives two words. */
function wordsOf(text: string): string[] {
  return plain(text)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean);
}

function plain(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replaceAll(MARKS, '')
    .replaceAll(/[đłøæıß]/g, (letter) => LETTERS[letter]!);
}

import { TRANSLITERATION } from './transliteration';

/** A name as a part of a page address: small ASCII letters, digits and "-". */
export function slug(name: string): string {
  return [...name.trim()]
    .map((letter) => TRANSLITERATION.get(letter.toLowerCase()) ?? letter)
    .join('')
    .replace(/[_\s]/g, '-')
    .replace(/[^A-Za-z0-9-]/g, '')
    .toLowerCase();
}

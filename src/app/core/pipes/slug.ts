import { TRANSLITERATION } from './transliteration';

/** Returns a name as part of a URL: lower-case ASCII letters, digits and "-". */
export function slug(name: string): string {
  return [...name.trim()]
    .map((letter) => TRANSLITERATION.get(letter.toLowerCase()) ?? letter)
    .join('')
    .replace(/[_\s]/g, '-')
    .replace(/[^A-Za-z0-9-]/g, '')
    .toLowerCase();
}

/** Languages of the platform. */
export const LANGUAGES = ['sr', 'en', 'mk', 'sr_ME', 'ba'] as const;

export type Language = (typeof LANGUAGES)[number];

/** A text in every language. Montenegro and Bosnia use the Serbian text, unless there is an Ijekavian variant. */
export interface Names {
  readonly sr: string;
  readonly en: string;
  readonly mk: string;
  readonly ijekavian?: string;
}

export function namesOf(sr: string, en: string, mk: string, ijekavian?: string): Names {
  return { sr, en, mk, ijekavian };
}

export function nameIn(names: Names, language: string): string {
  switch (language) {
    case 'en':
    case 'mk':
      return names[language];
    case 'sr_ME':
    case 'ba':
      return names.ijekavian ?? names.sr;
    default:
      return names.sr;
  }
}

/** Replaces all `Names` in a value with their text in one language. */
export function spoken(value: unknown, language: string): unknown {
  if (Array.isArray(value)) return value.map((part) => spoken(part, language));
  if (typeof value !== 'object' || value === null) return value;
  if ('sr' in value) return nameIn(value as Names, language);
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, spoken(part, language)]));
}

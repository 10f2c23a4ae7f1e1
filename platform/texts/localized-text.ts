/** Languages of the platform. */
export const LANGUAGES = ['sr', 'en', 'mk', 'sr_ME', 'ba'] as const;

export type Language = (typeof LANGUAGES)[number];

/** A text in every language. Montenegro and Bosnia use the Serbian text, unless there is an Ijekavian variant. */
export interface LocalizedText {
  readonly sr: string;
  readonly en: string;
  readonly mk: string;
  readonly ijekavian?: string;
}

export function localizedText(sr: string, en: string, mk: string, ijekavian?: string): LocalizedText {
  return { sr, en, mk, ijekavian };
}

export function translate(text: LocalizedText, language: string): string {
  switch (language) {
    case 'en':
    case 'mk':
      return text[language];
    case 'sr_ME':
    case 'ba':
      return text.ijekavian ?? text.sr;
    default:
      return text.sr;
  }
}

/** Replaces every `LocalizedText` within a value with its text in one language. */
export function translateAll(value: unknown, language: string): unknown {
  if (Array.isArray(value)) return value.map((part) => translateAll(part, language));
  if (typeof value !== 'object' || value === null) return value;
  if ('sr' in value) return translate(value as LocalizedText, language);
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, translateAll(part, language)]));
}

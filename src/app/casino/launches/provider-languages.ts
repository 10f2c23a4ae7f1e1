type Names = Readonly<Record<string, string>>;

/** What providers call the client's languages. Languages that aren't listed keep their code. */
const LANGUAGE_NAMES = {
  serbian: { sr_ME: 'sr', ba: 'sr' },
  montenegrin: { sr_ME: 'sr' },
  latin: { sr_ME: 'me', ba: 'bs', sr: 'sr-Latn' },
  rs: { sr: 'rs' },
  rsVariants: { sr_ME: 'rs', ba: 'rs' },
  synot: { sr_ME: 'sr', ba: 'bs' },
  belatra: { sr: 'rs', sr_ME: 'me' },
  betradar: { sr: 'srl', sr_ME: 'srl', ba: 'srl' },
  english: { sr: 'en', sr_ME: 'en', ba: 'en', sq: 'en' },
  widget: { sr: 'sr-latn-rs', me: 'sr-latn-rs', ba: 'sr-latn-rs' },
} satisfies Record<string, Names>;

export function languageIn(names: keyof typeof LANGUAGE_NAMES, language: string): string {
  return (LANGUAGE_NAMES[names] as Names)[language] ?? language;
}

export const getNs7GameLang = (language: string) => languageIn('latin', language);
export const getBelatraLocale = (language: string) => languageIn('belatra', language);
export const getBetRadarGameLang = (language: string) => languageIn('betradar', language);

/** Returns the language with its country, such as "sr_RS". */
export function getGlobalbetLocale(language: string): string {
  const countries: Names = { sr: 'rs', en: 'us' };
  return `${language}_${(countries[language] ?? language).toUpperCase()}`;
}

import { readFile } from 'node:fs/promises';
import { type Exchange, reply } from '../http/router.ts';
import { PROMO_TAGS } from '../offer/promo-tags.ts';
import { SPORTS } from '../offer/sports.ts';
import type { Platform } from '../platform.ts';
import { DISCLAIMER } from './disclaimer.ts';
import { LANGUAGES, type LocalizedText, translate } from './localized-text.ts';
import { PAGE_TEXTS } from './page-texts.ts';

const FOLDER = new URL('./languages/', import.meta.url);

export function registerTexts({ vudo, rest, edition }: Platform): void {
  /** Responds with 404 if the edition doesn't have the language. */
  const forLanguage =
    (answer: (language: string) => unknown) =>
    ({ params }: Exchange) => {
      const language = params['language']!;
      if (!edition.languages.includes(language)) return reply(404, { message: `No texts in ${language}` });
      return answer(language);
    };

  const { instanceCode } = edition.properties;
  vudo.get(
    `/translation/${instanceCode}/:language.json`,
    forLanguage(async (language) => JSON.parse(await readFile(new URL(`${language}.json`, FOLDER), 'utf8'))),
  );
  rest.get(
    '/translate/:language/sports',
    forLanguage((language) =>
      SPORTS.map(({ code, name, shortName }, i) => ({
        sportTypeCode: code,
        name: translate(name, language),
        shortName: shortName ? translate(shortName, language) : null,
        sortValue: i + 1,
      })),
    ),
  );
  rest.get(
    '/translate/:language/seo',
    forLanguage((language) => translateTexts(PAGE_TEXTS, language)),
  );
  rest.get(
    '/translate/:language/promo',
    forLanguage((language) => translateTexts(PROMO_TAGS, language)),
  );
  vudo.get('/getDisclaimerTranslations.json', () => ({
    default: DISCLAIMER.en,
    ...Object.fromEntries(LANGUAGES.map((language) => [language, translate(DISCLAIMER, language)])),
  }));
}

function translateTexts(
  names: Readonly<Record<string, LocalizedText>>,
  language: string,
): Record<string, string> {
  return Object.fromEntries(Object.entries(names).map(([key, name]) => [key, translate(name, language)]));
}

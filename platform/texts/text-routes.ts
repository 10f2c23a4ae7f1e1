import { readFile } from 'node:fs/promises';
import { type Exchange, reply } from '../http/router.ts';
import { PROMO_TAGS } from '../offer/promo-tags.ts';
import { SPORTS } from '../offer/sports.ts';
import type { Platform } from '../platform.ts';
import { DISCLAIMER } from './disclaimer.ts';
import { LANGUAGES, type Names, nameIn } from './names.ts';
import { PAGE_TEXTS } from './page-texts.ts';

const FOLDER = new URL('./languages/', import.meta.url);

export function registerTexts({ vudo, rest, edition }: Platform): void {
  /** Responds with 404 if the edition doesn't have the language. */
  const spoken =
    (answer: (language: string) => unknown) =>
    ({ params }: Exchange) => {
      const language = params['language']!;
      if (!edition.languages.includes(language)) return reply(404, { message: `No texts in ${language}` });
      return answer(language);
    };

  const { instanceCode } = edition.properties;
  vudo.get(
    `/translation/${instanceCode}/:language.json`,
    spoken(async (language) => JSON.parse(await readFile(new URL(`${language}.json`, FOLDER), 'utf8'))),
  );
  rest.get(
    '/translate/:language/sports',
    spoken((language) =>
      SPORTS.map(({ code, name, shortName }, i) => ({
        sportTypeCode: code,
        name: nameIn(name, language),
        shortName: shortName ? nameIn(shortName, language) : null,
        sortValue: i + 1,
      })),
    ),
  );
  rest.get(
    '/translate/:language/seo',
    spoken((language) => namesIn(PAGE_TEXTS, language)),
  );
  rest.get(
    '/translate/:language/promo',
    spoken((language) => namesIn(PROMO_TAGS, language)),
  );
  vudo.get('/getDisclaimerTranslations.json', () => ({
    default: DISCLAIMER.en,
    ...Object.fromEntries(LANGUAGES.map((language) => [language, nameIn(DISCLAIMER, language)])),
  }));
}

function namesIn(names: Readonly<Record<string, Names>>, language: string): Record<string, string> {
  return Object.fromEntries(Object.entries(names).map(([key, name]) => [key, nameIn(name, language)]));
}

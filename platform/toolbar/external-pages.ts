/*
 * Serves a small HTML page for each name in `EXTERNAL_PAGES`, so that links built from those names
 * lead somewhere. The language comes from the query, and title and text are both translated into
 * it.
 */
import { htmlPage } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { EXTERNAL_PAGES } from './menu-settings.ts';

/**
 * Unlike a plain object, a map finds no inherited keys, so a path such as `constructor` gets a
 * 404.
 */
const TITLES = new Map<string, LocalizedText>(Object.entries(EXTERNAL_PAGES));
const PLACEHOLDER_TEXT: LocalizedText = {
  sr: 'Ovde bi se otvorila ova stranica.',
  en: 'This is a stand-in for an external page.',
  mk: 'Овде би се отворила оваа страница.',
};

/**
 * Placeholders for the external pages to which the client's menus link. Each shows the title of the real page.
 */
export function registerExternalPages(root: Router, { edition }: Platform): void {
  root.get('/external/pages/:page', ({ params, query }) => {
    const title = TITLES.get(params['page']!);
    if (!title) return reply(404, 'There is no such page');
    const asked = query.get('lang') ?? query.get('locale') ?? '';
    // A missing or unsupported language falls back to the edition's first.
    const language = edition.languages.includes(asked) ? asked : edition.languages[0]!;
    return htmlPage(language, translate(title, language), `<p>${translate(PLACEHOLDER_TEXT, language)}</p>`);
  });
}

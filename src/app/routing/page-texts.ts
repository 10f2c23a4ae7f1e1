/**
 * Page whose texts are used for pages without their own. The key of a text is the page followed by a suffix,
 * such as "home.title".
 */
export const DEFAULT_PAGE = 'home';
const TITLE_SUFFIX = 'title.sufix';

export interface PageTexts {
  readonly title: string;
  readonly description: string;
  readonly keywords: string;
  readonly h1: string;
}

/**
 * Returns the texts of a page for search engines. An empty string means that there is no text, and the current
 * one should stay.
 */
export function pageTexts(
  tags: Readonly<Record<string, string>>,
  key: string | undefined,
  path: string,
): PageTexts {
  const text = (name: string | undefined, suffix: string) =>
    (name && tags[name + suffix]) || tags[DEFAULT_PAGE + suffix] || '';
  const filled = (suffix: string) => fillGameName(text(key, suffix), key, path);
  const title = filled('.title');
  return {
    title: title && key !== DEFAULT_PAGE ? title + text(TITLE_SUFFIX, '') : title,
    description: filled('.meta.description'),
    keywords: filled('.meta.keywords'),
    h1: filled('.meta.h1'),
  };
}

/** Returns the page's path without its language and without the prefixes under which a site may be hosted. */
export function routeFromPathname(
  pathname: string,
  language: string,
  sitePart: string | null | undefined,
): string {
  let path = sitePart ? pathname.replace(new RegExp(`/*${sitePart}/*`), '/') : pathname;
  for (const prefix of ['/desk/', '/mob/', '/rdc/', `/${language}/`]) path = path.replace(prefix, '/');
  return path.slice(1);
}

/**
 * Inserts the game's name from the URL into the text: "golden-seven" becomes "Golden Seven", "fruit-v-bonus"
 * becomes "Fruit - Bonus".
 */
function fillGameName(text: string, key: string | undefined, path: string): string {
  if (key !== 'game') return text;
  const name = (path.split('/')[3] ?? '').replaceAll('-', ' ').replace(' v ', ' - ');
  const title = name.replace(
    /[\p{L}\p{N}]+/gu,
    (word) => word[0]!.toUpperCase() + word.slice(1).toLowerCase(),
  );
  return text.replace('$n', () => title);
}

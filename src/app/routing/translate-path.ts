import type { Routes } from '@angular/router';

/**
 * Translates the segments of a path. An empty language segment and a leading "/" are removed. Parameters,
 * placeholders and segments without a translation stay.
 */
export function translatePath(
  path: string,
  segments: ReadonlyMap<string, string>,
  languageSegment: string,
): string {
  return path
    .split('/')
    .map((segment) => (segment === 'locale' ? languageSegment : (segments.get(segment) ?? segment)))
    .join('/')
    .replace(/^\/+/, '');
}

/** Changes the given routes in place, children first. */
export function translateRoutes(routes: Routes, translate: (path: string) => string): void {
  for (const route of routes) {
    if (route.children) translateRoutes(route.children, translate);
    if (typeof route.redirectTo === 'string' && route.redirectTo)
      route.redirectTo = translate(route.redirectTo);
    if (route.path) route.path = translate(route.path);
  }
}

/** Returns the full paths of all pages in a route table. */
export function pagePaths(routes: Routes): string[] {
  return routes.flatMap(({ path, children, redirectTo }) => {
    if (children) return pagePaths(children).map((child) => `${path}/${child}`);
    return path && !redirectTo ? [path] : [];
  });
}

/**
 * Translates a URL from one form of a page's path to another. Returns `null` if the URL belongs to another page.
 */
export function convertAddress(address: string, from: string, to: string): string | null {
  const parts = address.split('/');
  const words = from.split('/');
  const isSamePage =
    words.length === parts.length && words.every((word, i) => word.startsWith(':') || word === parts[i]);
  if (!isSamePage) return null;
  const values = new Map(words.map((word, i) => [word, parts[i]!]));
  return to
    .split('/')
    .map((word) => (word.startsWith(':') ? values.get(word)! : word))
    .join('/');
}

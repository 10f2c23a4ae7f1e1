import type { Routes } from '@angular/router';

/**
 * Writes a neutral path in the words of a language. An empty language segment vanishes, and so does a
 * leading "/"; parameters, placeholders and words without a translation stay.
 */
export function translatePath(
  path: string,
  segments: ReadonlyMap<string, string>,
  languageSegment: string,
): string {
  return path
    .split('/')
    .map((segment) => (segment === 'locale' ? languageSegment : (segments.get(segment) ?? segment)))
    .reduce((joined, segment) => (joined ? `${joined}/${segment}` : segment), '');
}

/** Changes the entries themselves, children first. */
export function translateRoutes(routes: Routes, translate: (path: string) => string): void {
  for (const route of routes) {
    if (route.children) translateRoutes(route.children, translate);
    if (typeof route.redirectTo === 'string' && route.redirectTo)
      route.redirectTo = translate(route.redirectTo);
    if (route.path) route.path = translate(route.path);
  }
}

/** Returns the untranslated path of a page that has no parent route. */
export function localePath(path: string): string {
  return path ? `locale/${path}` : 'locale';
}

export function localeRedirect(target: string): string {
  return target === 'locale' ? target : `locale/${target}`;
}

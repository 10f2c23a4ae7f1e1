/** The neutral address of a page that stands outside a group. */
export function localePath(path: string): string {
  return path ? `locale/${path}` : 'locale';
}

export function localeRedirect(target: string): string {
  return target === 'locale' ? target : `locale/${target}`;
}

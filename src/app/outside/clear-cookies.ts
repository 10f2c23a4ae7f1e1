/** "a.b.c", "b.c", "c". */
export function domainsOf(host: string): string[] {
  const labels = host.split('.');
  return labels.map((_, i) => labels.slice(i).join('.'));
}

/** "/", then "/a/b", "/a", "". */
export function pathsOf(path: string): string[] {
  const segments = path.split('/');
  return ['/', ...segments.map((_, i) => segments.slice(0, segments.length - i).join('/'))];
}

/**
 * A cookie goes only by the domain and path it was set with, which the page can't read: so all are tried,
 * and none at all, which is how most of them were set.
 */
export function clearAllCookies(): void {
  const names = document.cookie.split('; ').map((cookie) => cookie.split('=')[0]!);
  const domains = ['', ...domainsOf(location.hostname).map((domain) => `; domain=${domain}`)];
  for (const name of names.filter(Boolean)) {
    for (const domain of domains) {
      for (const path of pathsOf(location.pathname)) {
        document.cookie = `${name}=; expires=Thu, 01-Jan-1970 00:00:01 GMT${domain}; path=${path}`;
      }
    }
  }
}

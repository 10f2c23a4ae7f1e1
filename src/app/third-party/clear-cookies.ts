/** Returns "a.b.c", "b.c" and "c" for the host "a.b.c". */
export function domainsOf(host: string): string[] {
  const labels = host.split('.');
  return labels.map((_, i) => labels.slice(i).join('.'));
}

/** Returns "/", "/a/b", "/a" and "" for the path "/a/b". */
export function pathsOf(path: string): string[] {
  const segments = path.split('/');
  return ['/', ...segments.map((_, i) => segments.slice(0, segments.length - i).join('/'))];
}

/**
 * A cookie is deleted only with the domain and path that it was set with, which a page can't read. So this tries
 * every combination, also without a domain, which is how most cookies were set.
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

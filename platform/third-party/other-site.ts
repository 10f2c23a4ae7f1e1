/** Placeholder in settings for a site other than the client's own. */
export const OTHER_SITE = 'http://elsewhere.example';

/**
 * For a browser, `localhost` and `127.0.0.1` are two different sites, although both are this machine. Other host
 * names have no such counterpart.
 */
const OTHER_NAMES: Readonly<Record<string, string>> = { localhost: '127.0.0.1', '127.0.0.1': 'localhost' };

function otherSiteOf(host: string): string {
  return `http://${host.replace(/^[^:]+/, (name) => OTHER_NAMES[name] ?? name)}`;
}

/** Replaces the placeholder in settings, for a client that uses this host name. */
export function replaceOtherSite<T>(values: T, host: string): T {
  return JSON.parse(JSON.stringify(values).replaceAll(OTHER_SITE, otherSiteOf(host))) as T;
}

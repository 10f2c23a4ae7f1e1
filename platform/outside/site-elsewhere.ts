/** Stands in settings for a site that is not the client's own. */
export const ELSEWHERE = 'http://elsewhere.example';

/** A machine calls itself by two names, which are two sites to a browser; by any other name there is one. */
const OTHER_NAMES: Readonly<Record<string, string>> = { localhost: '127.0.0.1', '127.0.0.1': 'localhost' };

function siteElsewhere(host: string): string {
  return `http://${host.replace(/^[^:]+/, (name) => OTHER_NAMES[name] ?? name)}`;
}

/** The values as a client gets them who has come by that name. */
export function withSites<T>(values: T, host: string): T {
  return JSON.parse(JSON.stringify(values).replaceAll(ELSEWHERE, siteElsewhere(host))) as T;
}

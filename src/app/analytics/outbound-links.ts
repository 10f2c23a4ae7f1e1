/** Whether a link leads away from the site, to a host that is not ignored. */
export function leavesSite(address: string, page: string, ignoredHosts: readonly string[]): boolean {
  if (!URL.canParse(address, page)) return false;
  const target = new URL(address, page);
  return target.origin !== new URL(page).origin && !ignoredHosts.includes(target.host);
}

/** Under these names outside pages are handed the session, also with a number that is not held here. */
const SESSION_KEYS = ['sessionId', 'tokenID', 'token', 'utkn'];

/**
 * The address without the query keys that hold a token; untouched when none does. Some outside pages are
 * handed the session in their query, which is nobody else's business.
 */
export function withoutTokens(address: string, tokens: readonly (string | null)[]): string {
  const [, base = '', query, hash = ''] = /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(address) ?? [];
  if (query === undefined) return address;
  const holdsToken = (part: string) => {
    const value = part.slice(part.indexOf('=') + 1);
    if (SESSION_KEYS.includes(part.split('=')[0]!)) return true;
    return tokens.some((token) => token && (token === value || token === decoded(value)));
  };
  const parts = query.split('&');
  const kept = parts.filter((part) => !holdsToken(part));
  if (kept.length === parts.length) return address;
  return `${base}${kept.length ? `?${kept.join('&')}` : ''}${hash}`;
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

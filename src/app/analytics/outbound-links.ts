/** Returns whether a link leads to another site, unless its host is ignored. */
export function isExternalLink(address: string, page: string, ignoredHosts: readonly string[]): boolean {
  if (!URL.canParse(address, page)) return false;
  const target = new URL(address, page);
  return target.origin !== new URL(page).origin && !ignoredHosts.includes(target.host);
}

/**
 * Query parameters that pass the session to external pages. They are always removed, even if their value isn't a
 * known token.
 */
const SESSION_KEYS = ['sessionId', 'tokenID', 'token', 'utkn'];

/**
 * Returns the address without the query parameters that contain a session token. Some external pages get the
 * session in their query, but analytics must not receive it.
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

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
  const holdsToken = (part: string) => {
    if (SESSION_KEYS.includes(part.split('=')[0]!)) return true;
    const value = part.slice(part.indexOf('=') + 1);
    return tokens.some((token) => token && (token === value || token === decoded(value)));
  };
  // Some sites have a second query after their "#".
  return address.replace(/\?[^#]*/g, (query) => {
    const kept = query
      .slice(1)
      .split('&')
      .filter((part) => !holdsToken(part));
    return kept.length ? `?${kept.join('&')}` : '';
  });
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/**
 * The address a link leads to, when it leaves the site for a host that is not ignored; else null.
 * Some addresses hand the session over in their query: those values must not reach the analytics.
 */
export function outboundTarget(
  address: string,
  page: string,
  ignoredHosts: readonly string[],
  tokens: readonly (string | null)[],
): string | null {
  if (!URL.canParse(address, page)) return null;
  const target = new URL(address, page);
  const leaves = target.origin !== new URL(page).origin && !ignoredHosts.includes(target.host);
  return leaves ? withoutTokens(address, tokens) : null;
}

/** The address without the query keys that hold a token; untouched when none does. */
export function withoutTokens(address: string, tokens: readonly (string | null)[]): string {
  const [, base = '', query, hash = ''] = /^([^?#]*)(?:\?([^#]*))?(#.*)?$/.exec(address) ?? [];
  if (query === undefined) return address;
  const held = tokens.filter(Boolean);
  const parts = query.split('&');
  const kept = parts.filter((part) => !held.includes(decoded(part.slice(part.indexOf('=') + 1))));
  if (kept.length === parts.length) return address;
  return `${base}${kept.length ? `?${kept.join('&')}` : ''}${hash}`;
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    return text;
  }
}

/**
 * Returns whether an address belongs to the operator. Only the scheme and host count: a path or query must not
 * make the client send the session's tokens to another host, or accept a session from it.
 */
export function isOperatorAddress(
  address: string,
  pageUrl: string,
  configuredAddresses: readonly string[],
): boolean {
  const site = siteOf(address, pageUrl);
  return site !== null && [pageUrl, ...configuredAddresses].some((known) => siteOf(known, pageUrl) === site);
}

/** Returns whether the address belongs to the platform's own web application, which gets the session tokens. */
export function isPlatformAddress(
  address: string,
  context: string | undefined,
  pageUrl: string,
  configuredAddresses: readonly string[],
): boolean {
  if (!context || !isOperatorAddress(address, pageUrl, configuredAddresses)) return false;
  return new URL(address, pageUrl).pathname.includes(`/${context}/`);
}

/** Doesn't use the origin: on iOS, that is "null" for all addresses with the scheme of the app's own page. */
function siteOf(address: string, base: string): string | null {
  if (!address || !URL.canParse(address, base)) return null;
  const { protocol, host } = new URL(address, base);
  return `${protocol}//${host}`;
}

/**
 * Whether an address leads to the operator, judged by scheme and host alone: the text of a path or query
 * must never draw the session's tokens to an outside host, nor let its answers touch the session.
 */
export function isOperatorAddress(
  address: string,
  pageUrl: string,
  buildAddresses: readonly string[],
): boolean {
  const site = siteOf(address, pageUrl);
  return site !== null && [pageUrl, ...buildAddresses].some((known) => siteOf(known, pageUrl) === site);
}

/** Whether the address leads to the platform's own web application, which takes the session tokens. */
export function isPlatformAddress(
  address: string,
  context: string | undefined,
  pageUrl: string,
  buildAddresses: readonly string[],
): boolean {
  if (!context || !isOperatorAddress(address, pageUrl, buildAddresses)) return false;
  return new URL(address, pageUrl).pathname.includes(`/${context}/`);
}

/** Not the origin: that is "null" for every address of the scheme an app's own page has on iOS. */
function siteOf(address: string, base: string): string | null {
  if (!address || !URL.canParse(address, base)) return null;
  const { protocol, host } = new URL(address, base);
  return `${protocol}//${host}`;
}

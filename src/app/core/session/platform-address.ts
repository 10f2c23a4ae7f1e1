/**
 * Whether an address leads to the operator, judged by origin and path alone: the text of a query
 * or the name of an outside host must never draw the session's tokens to it.
 */
export function isOperatorAddress(
  address: string,
  pageUrl: string,
  buildAddresses: readonly string[],
): boolean {
  const url = parse(address, pageUrl);
  return !!url && [pageUrl, ...buildAddresses].some((known) => parse(known, pageUrl)?.origin === url.origin);
}

/** Whether the address leads to the platform's own web application, which takes the session tokens. */
export function isPlatformAddress(
  address: string,
  context: string | undefined,
  pageUrl: string,
  buildAddresses: readonly string[],
): boolean {
  if (!context || !isOperatorAddress(address, pageUrl, buildAddresses)) return false;
  return parse(address, pageUrl)!.pathname.includes(`/${context}/`);
}

function parse(address: string, base: string): URL | null {
  return address && URL.canParse(address, base) ? new URL(address, base) : null;
}

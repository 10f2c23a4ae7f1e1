/** Query keys that can pass a session in an address. */
const SESSION_KEYS = ['token', 'utkn', 'extkn'];

/**
 * Returns the address through which a third party leads the user back to the page, without anything that
 * could open the user's session.
 */
export function returnAddress(page: string): string {
  const address = new URL(page);
  for (const key of SESSION_KEYS) address.searchParams.delete(key);
  return address.href;
}

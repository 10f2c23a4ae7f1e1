/** Keys with which a session is handed over in an address. */
const SESSION_KEYS = ['token', 'utkn', 'extkn'];

/** The page to which an outside party leads the user back, without what could open his session. */
export function returnAddress(page: string): string {
  const address = new URL(page);
  for (const key of SESSION_KEYS) address.searchParams.delete(key);
  return address.href;
}

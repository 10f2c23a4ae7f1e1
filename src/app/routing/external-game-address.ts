/** Returns the URL of a page on the site, with the user's session in the query. */
export function externalGameAddress(
  site: string,
  target: string,
  session: { readonly token: string; readonly utkn: string } | null,
): string {
  const address = `${site.replace(/\/+$/, '')}/${target.replace(/^\/+/, '')}`;
  if (!session) return address;
  return `${address}${address.includes('?') ? '&' : '?'}${new URLSearchParams({ ...session })}`;
}

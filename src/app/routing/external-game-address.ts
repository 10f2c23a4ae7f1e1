/** A page of the site, with the session of the user who is sent there. */
export function externalGameAddress(
  site: string,
  target: string,
  session: { readonly token: string; readonly utkn: string } | null,
): string {
  const address = `${site.replace(/\/+$/, '')}/${target.replace(/^\/+/, '')}`;
  if (!session) return address;
  return `${address}${address.includes('?') ? '&' : '?'}${new URLSearchParams({ ...session })}`;
}

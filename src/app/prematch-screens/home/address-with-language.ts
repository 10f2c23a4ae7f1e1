/** Pages of the operator outside the client learn the user's language from the query. */
export function addressWithLanguage(address: string, language: string | null): string {
  return `${address}${address.includes('?') ? '&' : '?'}lang=${language ?? ''}`;
}

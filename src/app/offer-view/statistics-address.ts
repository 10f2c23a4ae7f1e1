/** Languages for which the statistics provider has a code of its own. */
const SERBIAN: readonly string[] = ['sr', 'sr_ME', 'ba'];

/** Returns the address of a match's statistics, or `null` if the type is unknown. */
export function statisticsAddress(
  type: string | null | undefined,
  address: string | null | undefined,
  language: string,
  { id, brMatchId }: { readonly id: number; readonly brMatchId?: number | null },
): string | null {
  const code = SERBIAN.includes(language) ? 'srl' : language;
  const inLanguage = () => (address ?? '').replace('$langCode', code);
  switch (type) {
    case 'BRS':
      return `${address ?? ''}${id}&language=${code}`;
    case 'BRS5':
      return inLanguage() + id;
    case 'BRS5NW':
      return inLanguage() + (brMatchId ?? '');
    default:
      return null;
  }
}

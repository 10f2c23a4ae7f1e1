import type { ITicketTip } from './played-ticket';

/** The special value beside the caption, where the caption does not hold it already. */
export function shownSpecial(
  { live, special, specialDisplay, groupName }: ITicketTip,
  isTranslatedAsPrematch: boolean,
): string | null | undefined {
  if (!live) return specialDisplay;
  const isPlain = !!special && !special.includes('=');
  return isPlain && isTranslatedAsPrematch && !groupName?.includes('%s') ? special : null;
}

import type { ITicketTip } from './played-ticket';

/** Returns the special value to show next to the caption, unless the caption already contains it. */
export function shownSpecial(
  { live, special, specialDisplay, groupName }: ITicketTip,
  isTranslatedAsPrematch: boolean,
): string | null | undefined {
  if (!live) return specialDisplay;
  const isPlain = !!special && !special.includes('=');
  return isPlain && isTranslatedAsPrematch && !groupName?.includes('%s') ? special : null;
}

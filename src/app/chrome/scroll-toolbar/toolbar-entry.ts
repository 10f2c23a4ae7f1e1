import type { ToolbarSlot, ToolbarSlots } from '../../toolbar/toolbar-slot';

/** An entry of the desktop's main menu. */
export interface ToolbarEntry {
  readonly name: string;
  /** For opening the entry in a new tab or window. Only set for pages of the application. */
  readonly address?: string;
  readonly isSelected?: boolean;
  readonly picture?: string | null;
  /** CSS classes for operators' skins. */
  readonly classes?: string;
  readonly open: () => void;
}

/** Casino lobbies are in the first row of the menu, all other entries in the second. */
export function lobbyFilter(slots: ToolbarSlots | undefined, onlyLobbies: boolean): readonly ToolbarSlot[] {
  return slots?.filter(({ type }) => (type === 'LOBBY') === onlyLobbies) ?? [];
}

/**
 * Returns the CSS class by which skins style promotions that are only announced, or that have a design of their
 * own.
 */
export function promotionClass({ type, params }: ToolbarSlot): string {
  const link = type === 'PROMO_URL' ? String(params?.['PROMO_URL']) : '';
  if (link === '/coming-soon') return 'header-content--text-soon';
  return /betting-jackpot|freebet-bonanza/.test(link) ? 'header-content--betting-jackpot' : '';
}

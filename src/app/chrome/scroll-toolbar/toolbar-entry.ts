import type { ToolbarSlot, ToolbarSlots } from '../../toolbar/toolbar-slot';

/** One word of the product toolbar. */
export interface ToolbarEntry {
  readonly name: string;
  /** For those who open it in a window of its own; only pages of the application have one. */
  readonly address?: string;
  readonly isSelected?: boolean;
  readonly picture?: string | null;
  /** Marks for skins. */
  readonly marks?: string;
  readonly open: () => void;
}

/** Casino lobbies stand in the first row, everything else in the second. */
export function lobbyFilter(slots: ToolbarSlots | undefined, onlyLobbies: boolean): readonly ToolbarSlot[] {
  return slots?.filter(({ type }) => (type === 'LOBBY') === onlyLobbies) ?? [];
}

/** How skins tell promotions that are announced, or that they draw in a way of their own. */
export function promotionMarks({ type, params }: ToolbarSlot): string {
  const link = type === 'PROMO_URL' ? String(params?.['PROMO_URL']) : '';
  if (link === '/coming-soon') return 'header-content--text-soon';
  return /betting-jackpot|freebet-bonanza/.test(link) ? 'header-content--betting-jackpot' : '';
}

/** An entry of a bar or menu. Opens a page of the application (`address`) or something else (`open`). */
export interface MenuLink {
  readonly name: string;
  readonly icon: string;
  /** Shown instead of the icon. */
  readonly picture?: string | null;
  readonly address?: string;
  /** URL of another page that also selects this entry. */
  readonly branch?: string;
  readonly open?: () => void;
  /** Reserves the space of the entry, without showing it, until the platform has said whether it exists. */
  readonly isAwaited?: boolean;
}

/** A place in a bar or menu: a page of the application, or something that opens beside it. */
export interface MenuWay {
  readonly name: string;
  readonly icon: string;
  /** Takes the place of the icon. */
  readonly picture?: string | null;
  readonly address?: string;
  /** Another page of the same place, at which its entry is marked, too. */
  readonly branch?: string;
  readonly open?: () => void;
  /** Keeps its place unseen until the platform has said whether it stands there. */
  readonly isAwaited?: boolean;
}

/** A place in a bar or menu: a page of the application, or something that opens beside it. */
export interface MenuWay {
  readonly name: string;
  readonly icon: string;
  /** Takes the place of the icon. */
  readonly picture?: string | null;
  readonly address?: string;
  readonly open?: () => void;
}

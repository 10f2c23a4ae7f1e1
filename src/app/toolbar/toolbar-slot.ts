/** One item of a toolbar or menu, as the platform configures it. */
export interface ToolbarSlot {
  readonly type: string;
  readonly params?: Readonly<Record<string, unknown>> | null;
  readonly caption: string | null;
  readonly shortCaption?: string | null;
  /** The id of a server-managed picture. */
  readonly iconId?: string | number | null;
  readonly label?: string | null;
}

/** The navigation that an item asks for. */
export interface ToolbarNavigationEvent {
  readonly type: 'forward' | 'external' | 'internal';
  /** A path of the application, or an outside address. */
  readonly route: string;
  readonly state?: Readonly<Record<string, unknown>>;
}

/** The types of targets that an item can have. Items with a type that this client doesn't know lead nowhere. */
export type ToolbarSlotType =
  | 'SPORT'
  | 'LEAGUE'
  | 'BETTING_PREMATCH'
  | 'BETTING_LIVE'
  | 'BETTING_UPCOMING_MATCHES'
  | 'BETTING_TOP_MATCHES'
  | 'BETTING_BONUS_MATCHES'
  | 'BETTING_PREMATCH_UPCOMING'
  | 'BETTING_PREMATCH_TOP'
  | 'BETTING_PREMATCH_BONUS_TIP'
  | 'BETTING_TIME_OFFER'
  | 'TIMEOFFER'
  | 'LAST_MINUTE'
  | 'ODD_RANGE'
  | 'TOP_PLAYED_MATCHES'
  | 'RESULTS'
  | 'TICKET_STATUS'
  | 'TICKET_TEMPLATE_JACKPOT'
  | 'EXPRESS_TICKET'
  | 'LOBBY'
  | 'LOBBY_HOME'
  | 'CASINO'
  | 'LOBBY_ROOM'
  | 'ROOM'
  | 'GAME'
  | 'POKER'
  | 'EVEN_POKER'
  | 'TOURNAMENTS'
  | 'TOURNAMENT'
  | 'PROMO'
  | 'PROMO_URL'
  | 'CUP_CENTER'
  | 'CONTEST'
  | 'HOME'
  | 'ODDIN'
  | 'FANTASY'
  | 'TURNOVER'
  | 'TRANSFER_QR'
  | 'LINK'
  | 'EXTERNAL_PAGE';

export type SlotParams = Readonly<Record<string, unknown>>;

/** One item of a toolbar or menu, as the platform configures it. */
export interface ToolbarSlot {
  /** A `ToolbarSlotType`, or a newer type. */
  readonly type: string;
  readonly params?: SlotParams | null;
  readonly caption: string | null;
  readonly shortCaption?: string | null;
  /** Id of a picture on the server. */
  readonly iconId?: string | number | null;
  readonly label?: string | null;
}

export type ToolbarSlots = readonly ToolbarSlot[] | null;

/** The navigation after a tap on an item. */
export interface ToolbarNavigationEvent {
  readonly type: 'forward' | 'external' | 'internal';
  /** A path of the application, or an external address. */
  readonly route: string;
  readonly state?: object;
}

/** Returns the parameters of all items of a type, in the order of the toolbar. */
export function paramsOfType(slots: ToolbarSlots, type: ToolbarSlotType): SlotParams[] {
  return (slots ?? []).filter((slot) => slot.type === type).map(({ params }) => params ?? {});
}

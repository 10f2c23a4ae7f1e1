/** What an item leads to. The platform may know more kinds than this client: those lead nowhere. */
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
  /** A `ToolbarSlotType`, or a kind that came later. */
  readonly type: string;
  readonly params?: SlotParams | null;
  readonly caption: string | null;
  readonly shortCaption?: string | null;
  /** The id of a server-managed picture. */
  readonly iconId?: string | number | null;
  readonly label?: string | null;
}

export type ToolbarSlots = readonly ToolbarSlot[] | null;

/** The navigation that an item asks for. */
export interface ToolbarNavigationEvent {
  readonly type: 'forward' | 'external' | 'internal';
  /** A path of the application, or an outside address. */
  readonly route: string;
  readonly state?: object;
}

/** The parameters of every item of a type, in the order of the toolbar. */
export function paramsOfType(slots: ToolbarSlots, type: ToolbarSlotType): SlotParams[] {
  return (slots ?? []).filter((slot) => slot.type === type).map(({ params }) => params ?? {});
}

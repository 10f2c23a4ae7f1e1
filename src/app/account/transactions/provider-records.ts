/** The tickets of the game providers. Each provider has its own format. */
export interface AleaBet {
  readonly Event?: string | number | null;
  readonly GameID?: number | null;
  readonly Type?: string | null;
  readonly Value?: string | null;
  readonly ValueDescription?: string | null;
}

export interface ElbetItem {
  readonly TicketID?: string | number | null;
  readonly TicketLocalTime?: string | number | null;
  readonly TicketAmount?: number | null;
  readonly ItemGameID?: string | number | null;
  readonly tempID_Today?: string | number | null;
  readonly Numbers?: string | null;
  readonly OddType?: number | null;
  readonly Odd?: number | null;
  readonly ItemAmount?: number | null;
}

export interface LeapTicket {
  readonly bets?: readonly { readonly gameDescription?: string | null }[] | null;
}

export interface BetRadarTicket {
  readonly productType?: string | null;
}

export interface ExefeedTranslation {
  readonly ticketTranslation?: ExefeedTicket | null;
}

type Value = string | number | null;

export interface ExefeedTicket {
  readonly ticketInfo?: Readonly<
    Partial<
      Record<
        | 'application'
        | 'status'
        | 'ticket_id'
        | 'ticket_code'
        | 'created'
        | 'amount'
        | 'max_payout'
        | 'payout'
        | 'ccy',
        Value
      >
    >
  > | null;
  readonly bets?: readonly ExefeedBet[] | null;
}

export interface ExefeedBet {
  readonly round?: Value;
  readonly kot?: Value;
  readonly selections?: readonly ExefeedSelection[] | null;
  readonly selectedNumbers?: Value;
  readonly fixes?: Value;
  readonly systems?: Value;
  readonly number_of_combinations?: Value;
  readonly stake_per_combination?: Value;
}

export type ExefeedSelection = Readonly<
  Partial<Record<'market_code' | 'band' | 'selection_code' | 'odd' | 'amount', Value>>
>;

export interface NSoftTicket {
  readonly product?: string | null;
  readonly status?: string | null;
  readonly barcode?: string | null;
  /** The parts of its date are separated by "-". */
  readonly paymentDate?: string | number | null;
  readonly payment?: number | null;
  readonly payoutAmount?: number | null;
  readonly bets?: readonly { readonly type?: string | null; readonly value?: string | null }[] | null;
}

/** An NSoft ticket as the platform stores it. */
export interface PlatformNSoftTicket {
  readonly pstatus: number;
  readonly status?: { readonly value: string };
  readonly externalCode: string;
  readonly payinTime: number;
  /** `PlatformNSoftBets` as JSON. */
  readonly ticketDetails: string;
}

export interface PlatformNSoftBets {
  readonly bets: readonly {
    readonly title: string;
    readonly outcome: { readonly title: string; readonly value: string };
  }[];
}

export interface NSoftCopy {
  readonly message: PlatformNSoftTicket & {
    readonly barcode: string;
    readonly createdAt: number;
    readonly bets: readonly { readonly name: string; readonly type: string; readonly value: string }[];
  };
}

/** A ticket of a number draw, as the service that runs the draws returns it. */
export interface LuckySixTicket {
  readonly products?: readonly LuckySixProduct[] | null;
}

interface LuckySixProduct {
  readonly product: string;
  readonly bets?: readonly LuckySixBet[] | null;
}

export interface LuckySixBet {
  readonly eventId: string | number;
  readonly typeId?: number | null;
  readonly value?: string | null;
  /** The numbers that were played, `null` if `value` contains none. For "LuckyX" it is the unchanged `value`. */
  readonly parsedValue?: string | readonly string[] | null;
}

export function withParsedValues(ticket: LuckySixTicket): LuckySixTicket {
  const products = ticket.products?.map((product) => ({
    ...product,
    bets: product.bets?.map((bet) => ({ ...bet, parsedValue: parsedValue(product, bet) })),
  }));
  return { ...ticket, products };
}

export function betsOf({ products }: LuckySixTicket): readonly LuckySixBet[] {
  return products?.flatMap(({ bets }) => bets ?? []) ?? [];
}

function parsedValue({ product }: LuckySixProduct, { typeId, value }: LuckySixBet) {
  if (product === 'LuckyX') return value ?? null;
  const holdsNumbers = typeId != null && typeId >= 0 && typeId <= 4;
  return holdsNumbers ? (value?.split(',') ?? null) : null;
}

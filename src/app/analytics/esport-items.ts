/** Matches, selections and tickets in the format of the esports provider's script. */
export interface EsportMatch {
  readonly id: string | number;
  readonly matchName: string;
  readonly datePlannedStart?: string | number | null;
  readonly tournamentName: string;
  readonly sportName: string;
  readonly isLive?: boolean;
  /**
   * Only "STARTED" and "CLOSED" are told apart; other values count as not started.
   */
  readonly state?: string;
}

export interface EsportSelection {
  readonly matchId: string | number;
  readonly selectionId: string | number;
  readonly matchName: string;
  readonly datePlannedStart?: string | number | null;
  /**
   * An ID, not a name: selections lack the tournament name, which is why esportSelectionItem()
   * also takes the match.
   */
  readonly tournamentId: string;
  readonly marketGroupName: string;
  readonly outcomeName: string;
  readonly odds: number;
}

export interface EsportTicket {
  readonly ticketId: string;
  readonly stake: number;
  readonly selections: readonly EsportSelection[];
}

/**
 * The coupon is the text "null", not a null value, like the other unfilled text fields of the
 * items.
 */
const FIXED = { coupon: 'null', discount: 0 } as const;

/**
 * Live wins over the state, so a match flagged live is "Live" even when it is "CLOSED". A missing
 * match counts as "Prematch".
 */
export function esportMatchType(match: EsportMatch | null | undefined): 'Live' | 'Results' | 'Prematch' {
  if (match?.isLive || match?.state === 'STARTED') return 'Live';
  return match?.state === 'CLOSED' ? 'Results' : 'Prematch';
}

/**
 * "A vs B" gives "A" and "B". A name without " vs " becomes the first side with an empty second
 * one, so callers can join both without checks.
 */
export function esportSides(matchName: string): readonly [string, string] {
  const [home = '', away = ''] = matchName.split(' vs ');
  return [home, away];
}

export function esportMatchItem(match: EsportMatch, index: number) {
  return {
    item_id: String(match.id),
    item_name: esportSides(match.matchName).join(' - '),
    affiliation: 'E sport',
    ...FIXED,
    index,
    item_brand: match.tournamentName,
    item_category: match.sportName,
    item_category2: match.tournamentName,
    item_category3: 'null',
    item_category4: esportMatchType(match),
    item_list_id: match.tournamentName,
    item_list_name: match.tournamentName,
    item_variant: 'null',
    price: 0,
    quantity: 1,
  };
}

/**
 * Without the match, tournament and sport become the text "null" and the type "Prematch". The odds
 * come from the selection, so the price is known either way.
 */
export function esportSelectionItem(selection: EsportSelection, match: EsportMatch | null) {
  const tournament = match?.tournamentName ?? 'null';
  return {
    item_id: String(selection.matchId),
    item_name: esportSides(selection.matchName).join(' - '),
    affiliation: 'E sport',
    ...FIXED,
    index: 0,
    item_brand: tournament,
    item_category: match?.sportName ?? 'null',
    item_category2: tournament,
    item_category3: 'null',
    item_category4: esportMatchType(match),
    item_list_id: tournament,
    item_list_name: tournament,
    item_variant: `${selection.marketGroupName} - ${selection.outcomeName}`,
    price: selection.odds,
    quantity: 1,
  };
}

/**
 * Identifies the item by selection, whereas esportSelectionItem() uses the match, so a purchase
 * and its earlier cart events carry different item IDs. No match is available here, so brand and
 * second category hold the tournament ID and the sport stays "null".
 */
export function esportTicketItem(selection: EsportSelection, affiliation: string) {
  return {
    item_id: String(selection.selectionId),
    item_name: esportSides(selection.matchName).join(' - '),
    affiliation,
    ...FIXED,
    index: 0,
    item_brand: selection.tournamentId,
    item_category: 'null',
    item_category2: selection.tournamentId,
    item_category3: 'null',
    item_category4: 'null',
    item_list_name: 'E-sport',
    item_list_id: 'E-sport',
    item_variant: `${selection.marketGroupName} - ${selection.outcomeName}`,
    price: selection.odds,
    quantity: 1,
  };
}

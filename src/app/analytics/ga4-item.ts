/** The lists in which a match is shown or selected. The labels are sent as they are. */
export const Ga4ListCategory = {
  LIVE: 'Live meč',
  LIVE_OFFER: 'Live offer meč',
  LAST_MINUTE: 'Poslednji minut meč',
  TOP: 'Top meč',
  /** Replaced with the list from which the match was opened. */
  SPECIAL: 'Special meč',
  BONUS: 'Bonus meč',
  BONUS_OFFER: 'Bonus offer meč',
  LEAGUE: 'Meč iz lige',
  SEARCH: 'Pretraženi meč',
  FAVORITE: 'Omiljeni meč',
  PROMO_KOR: 'Promo meč',
  TIMELINE: 'Timeline meč',
  SUPER_OFFER: 'Super offer meč',
  TOP_OFFER: 'Top offer meč',
  RESULT: 'Rezultat',
  ESPORT: 'E-sport',
} as const;

export type Ga4ListCategory = (typeof Ga4ListCategory)[keyof typeof Ga4ListCategory];

/** The fields that the events use of a match, which can be from the offer, live or on a ticket. */
export interface AnalyticsMatch {
  readonly id?: number | string;
  readonly matchCode?: number | string;
  /** Matches on a ticket have their code in this field. */
  readonly code?: number | string;
  readonly round?: number | string;
  readonly home: string;
  readonly away: string;
  readonly kickOffTime: number;
  readonly sport: string;
  readonly leagueName: string;
  readonly odds?: Readonly<Record<string, number | string>> | null;
  readonly showInLive?: boolean;
  readonly status?: number | null;
}

export interface AnalyticsTip {
  readonly name: string;
  readonly specialValue?: string | null;
  readonly odd: number;
}

/** The data of an item that the match doesn't contain. */
export interface ItemContext {
  readonly affiliation: string;
  readonly sportCategory: string;
  readonly isLive: boolean;
}

export interface Ga4Item {
  readonly item_id: string;
  readonly item_name: string;
  readonly affiliation: string;
  readonly coupon: 'null';
  readonly discount: 0;
  readonly index: number;
  readonly item_brand: string;
  readonly item_category: string;
  readonly item_category2: string;
  readonly item_category3: 'null';
  readonly item_category4: string;
  readonly item_category5?: string;
  readonly item_list_id?: string;
  readonly item_list_name?: string;
  readonly item_variant: string;
  readonly price: number;
  readonly quantity: 1;
}

export function matchCodeOf(match: AnalyticsMatch): string {
  const code = match.matchCode ?? match.code;
  if (code == null) throw new Error('The match has no code');
  return String(code);
}

/** Returns the name of the tip, followed by its special value if it has one. */
export function tipVariant({ name, specialValue }: Pick<AnalyticsTip, 'name' | 'specialValue'>): string {
  return specialValue ? `${name}_${specialValue}` : name;
}

/** Returns the item of a match, or of one tip on it. */
export function ga4Item(
  match: AnalyticsMatch,
  index: number,
  category: string | undefined,
  { affiliation, sportCategory, isLive }: ItemContext,
  tip?: AnalyticsTip,
): Ga4Item {
  return {
    item_id: matchCodeOf(match),
    item_name: `${match.home} - ${match.away}`,
    affiliation,
    coupon: 'null',
    discount: 0,
    index,
    item_brand: match.leagueName,
    item_category: sportCategory,
    item_category2: match.leagueName,
    item_category3: 'null',
    item_category4: isLive ? 'Live' : 'Prematch',
    item_category5: category,
    item_list_id: category,
    item_list_name: category,
    item_variant: tip ? tipVariant(tip) : 'null',
    price: tip?.odd ?? 0,
    quantity: 1,
  };
}

/**
 * Returns e.g. "Korvan live offer page" for "/live-offer/…": the first part of the path, with its first "-"
 * replaced by a space.
 */
export function pageAffiliation(path: string): string {
  return `Korvan ${(path.split('/')[1] ?? '').replace('-', ' ')} page`;
}

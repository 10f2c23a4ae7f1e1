/** A sport, a group of leagues or a league, with the number of its matches. */
export interface OfferCategory {
  readonly id: string | number;
  readonly name: string;
  readonly count: number;
  /** Of a league: the code of its sport. */
  readonly url?: string | null;
  readonly children?: OfferCategory[] | null;
}

export interface CategoryList {
  readonly categories?: OfferCategory[] | null;
}

/** What the time filter offers to choose from. */
export interface TimeFilterChoices {
  /** The matches of the next so many hours. */
  readonly inNextHoursList: readonly (string | number)[];
  /** Days written "dd.MM.": today and tomorrow. */
  readonly forDayList: readonly string[];
}

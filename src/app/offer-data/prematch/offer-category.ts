/** A sport, league group or league with its number of matches. */
export interface OfferCategory {
  readonly id: string | number;
  readonly name: string;
  readonly count: number;
  /** Only for leagues: the code of the sport. */
  readonly url?: string | null;
  readonly children?: OfferCategory[] | null;
}

export interface CategoryList {
  readonly categories?: OfferCategory[] | null;
}

/** Options of the time filter. */
export interface TimeFilterChoices {
  /** Numbers of hours from now within which the matches start. */
  readonly inNextHoursList: readonly (string | number)[];
  /** Today and tomorrow, in the format "dd.MM.". */
  readonly forDayList: readonly string[];
}

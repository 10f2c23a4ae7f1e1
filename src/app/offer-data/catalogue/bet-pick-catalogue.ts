/** What each outcome and market of the offer is called; the texts are caption templates. */
export interface BetPickCatalogue {
  /** By tip type and sport, as "1_S"; by bet pick and sport where the offer names outcomes so. */
  readonly betPickMap?: Readonly<Record<string, BetPick>> | null;
  /** The outcomes that a market group captions in its own way: the key above and the group, as "1_S_7". */
  readonly betPickBPGMap?: Readonly<Record<string, BetPick>> | null;
  readonly betPickGroupMap?: Readonly<Record<string, BetPickGroup>> | null;
  /** By bet code. */
  readonly betMap?: Readonly<Record<string, BetDefinition>> | null;
  /** In the order in which they are shown. */
  readonly betLines?: readonly BetLine[] | null;
  /** By sport: what the players' line of a super match is called. */
  readonly customBetLineTranslationMap?: Readonly<Record<string, string>> | null;
}

/** One outcome that can be bet on. */
export interface BetPick {
  readonly caption: string;
  readonly label: string;
  readonly displaySpecifiers?: string | null;
  readonly betPickCode: number;
  readonly betCode: number;
  readonly tipTypeCode: number;
}

/** A bet as it stands on the ticket. */
export interface BetDefinition {
  readonly caption: string;
  readonly displaySpecifiers?: string | null;
}

export interface BetLine {
  readonly code: number;
  readonly name: string;
}

export type LineAlgorithm = 'MIN' | 'AVG';

/**
 * Where a market shows its line: in a cell before the odds, after the last or after the first of them,
 * inside each odd, or in the header.
 */
export type SpecialValuePosition = 'L' | 'R' | 'C' | 'I' | 'H';

/**
 * A market group. There is one record per id, shared by all who draw it; the last fields are written
 * onto it from its place on the page before it is drawn.
 */
export interface BetPickGroup {
  readonly id: number;
  readonly name: string;
  readonly sport: string;
  /** The tip type codes of its outcomes, in the order in which they are shown. */
  readonly tipTypes?: readonly number[] | null;
  readonly specialBetValueTypes?: unknown;
  readonly displaySpecifiers?: string | null;
  /** Which of the match's `params` holds the line when the match has no `betMap`. */
  readonly handicapParam?: string | null;
  /** The bet line under which the match page lists it. */
  readonly lineCode?: number | null;
  /** "MM": the outcomes are `picks`, each with a line of its own. */
  readonly displayType?: string | null;
  readonly picks?: readonly { readonly betPickCode: number; readonly specValue?: string | null }[] | null;
  readonly hidePicksWithoutOdd?: boolean | null;

  algType?: LineAlgorithm | null;
  specialValuePosition?: SpecialValuePosition | null;
  picksPerRow?: number | null;
}

/** A copy of a market group with the place that the user gave it among the columns of a list. */
export interface OrderedBetPickGroup extends BetPickGroup {
  favorite: boolean;
  orderNumber: number;
}

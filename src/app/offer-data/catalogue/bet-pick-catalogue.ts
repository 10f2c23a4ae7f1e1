/** Names of the outcomes and markets of the offer. The texts are caption templates. */
export interface BetPickCatalogue {
  /**
   * Keys consist of tip type and sport ("1_S"), or of bet pick and sport if the operator uses bet picks as keys.
   */
  readonly betPickMap?: Readonly<Record<string, BetPick>> | null;
  /** Outcomes that have a different caption in one market group. The key also contains the group id: "1_S_7". */
  readonly betPickBPGMap?: Readonly<Record<string, BetPick>> | null;
  readonly betPickGroupMap?: Readonly<Record<string, BetPickGroup>> | null;
  /** By bet code. */
  readonly betMap?: Readonly<Record<string, BetDefinition>> | null;
  /** In display order. */
  readonly betLines?: readonly BetLine[] | null;
  /** Sport → name of its bet line in a super match, such as "Players". */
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

/** Name of a bet on the ticket. */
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
 * Where a market shows its line: "L" in a cell before the odds, "R" in one after them, "C" in one after the
 * first odd, "I" inside each odd, "H" in the header.
 */
export type SpecialValuePosition = 'L' | 'R' | 'C' | 'I' | 'H';

/**
 * A market group. There is only one record per id, which all components share. Its last fields are copied from
 * its position on the page before it is rendered.
 */
export interface BetPickGroup {
  readonly id: number;
  readonly name: string;
  readonly sport: string;
  /** Tip type codes of its outcomes, in display order. */
  readonly tipTypes?: readonly number[] | null;
  readonly specialBetValueTypes?: unknown;
  readonly displaySpecifiers?: string | null;
  /** Key of the match's `params` that holds the line if the match has no `betMap`. */
  readonly handicapParam?: string | null;
  /** Code of the bet line under which the match page lists the group. */
  readonly lineCode?: number | null;
  /** If "MM", the outcomes are in `picks`, each with its own line. */
  readonly displayType?: string | null;
  readonly picks?: readonly { readonly betPickCode: number; readonly specValue?: string | null }[] | null;
  readonly hidePicksWithoutOdd?: boolean | null;

  algType?: LineAlgorithm | null;
  specialValuePosition?: SpecialValuePosition | null;
  picksPerRow?: number | null;
}

/** A copy of a market group with the user's order and favourite mark for the columns of a list. */
export interface OrderedBetPickGroup extends BetPickGroup {
  favorite: boolean;
  orderNumber: number;
}

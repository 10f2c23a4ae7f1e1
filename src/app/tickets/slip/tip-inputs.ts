/** Data of a tapped odd, from which a tip on the slip is created. */
export interface PrematchTipInput {
  /** Key of the tip in its match. */
  readonly tipTypeId: number;
  readonly tipTypeCodeFromBetPick?: number;
  readonly name: string;
  readonly tipTypeGroupName: string;
  readonly value: number;
  readonly specialValue: string | null;
  readonly displaySpecifiers: string | null;
  readonly isLive: false;
}

export interface PrematchBetInput {
  readonly handicapParamValue: string | null;
  readonly id?: number;
  readonly description: string;
  readonly betPickGroupId: number | null;
  /** The special value, or "NULL" if there is none. */
  readonly handicapParam: string;
  readonly handicapParamDisplay: null;
  readonly leagueRiskLevel?: number | null;
  readonly specialBetValueType: null;
  readonly betPickCode?: number;
  readonly betCode?: number;
  readonly displaySpecifiers: string | null;
  readonly specialValue: string | null;
}

export interface LiveTipInput {
  readonly tipTypeCode: number;
  readonly tipTypeCodeFromBetPick?: number;
  readonly tipTypeGroupName: string;
  /** Key of the tip in its match. */
  readonly liveBetPickCode: number;
  readonly liveBetPickLabel: string;
  readonly liveBetPickCaption: string;
  readonly oddValue: number;
  readonly displaySpecifiers: string | null;
  readonly specialValue: string | null;
  readonly isLive: true;
}

export interface LiveBetInput {
  readonly specialValue: string | null;
  /** "NULL" if there is none. */
  readonly handicapParam: string;
  readonly id?: number;
  readonly liveBetCaption: string;
  readonly betPickGroupId: number | null;
  readonly displaySpecifiers: string | null;
}

import type { ApplicationType } from '../../core/settings/view-type';
import type { LineAlgorithm, SpecialValuePosition } from './bet-pick-catalogue';

/** The "TOP" pages define the columns of list rows, the "SPECIAL" pages all markets of one match. */
export const BetPageKind = {
  LIVE_TOP: 0,
  PREMATCH_TOP: 1,
  LIVE_SPECIAL: 2,
  PREMATCH_SPECIAL: 3,
  SUPER_TOP: 4,
  BONUS_TIP: 5,
  PLAYERS_TOP: 6,
  PLAYERS_SPECIAL: 7,
  OUTRIGHTS_TOP: 8,
  OUTRIGHTS_SPECIAL: 9,
} as const;

type KindName = keyof typeof BetPageKind;
export type BetPageKind = (typeof BetPageKind)[KindName];

/** Position of a market group on a page. */
export interface BetPickGroupPosition {
  readonly betPickGroupId: number;
  /** Starts at 1. Groups with the same column are shown together. */
  readonly columnPosition: number;
  readonly rowPosition?: number | null;
  readonly specialValuePosition?: SpecialValuePosition | null;
  readonly picksPerRow: number;
  readonly specialBetValueAlgType?: LineAlgorithm | null;
  /** Shows one header above all lines of the group, instead of one above each line. */
  readonly grouping?: boolean | null;
}

/** Live phase or "DEFAULT" → list whose first entry is the layout. */
export type PhaseLayouts = Readonly<
  Record<string, readonly { readonly betPickGroupPositions: readonly BetPickGroupPosition[] }[]>
>;

/** Sport code → layouts. */
export type BetPage = Readonly<Record<string, PhaseLayouts>>;

/** Pages by name: application type and kind, such as "MOBILE_LIVE_TOP". */
export type BetPageLayout = Readonly<Record<string, BetPage>>;

const COMMON_KINDS: KindName[] = [
  'PREMATCH_TOP',
  'PREMATCH_SPECIAL',
  'LIVE_TOP',
  'LIVE_SPECIAL',
  'BONUS_TIP',
];

/** The kinds of pages that each application type has. */
const KINDS: Readonly<Record<ApplicationType, readonly KindName[]>> = {
  MOBILE: Object.keys(BetPageKind) as KindName[],
  DESKTOP: COMMON_KINDS,
  KIOSK: COMMON_KINDS,
};

/** Returns the name of the page of this kind for an application type, or `undefined` if it has none. */
export function betPageName(type: ApplicationType | null, kind: BetPageKind): string | undefined {
  const kindName = type && KINDS[type]?.find((name) => BetPageKind[name] === kind);
  return kindName ? `${type}_${kindName}` : undefined;
}

/**
 * Returns the positions of a sport's market groups in a live phase. A phase without its own layout uses the
 * default one.
 */
export function positionsFor(
  page: BetPage | null | undefined,
  sport: string | null | undefined,
  phase: string | null | undefined,
): readonly BetPickGroupPosition[] | null {
  const layouts = page?.[sport ?? ''];
  const [layout] = layouts?.[phase ?? 'DEFAULT'] ?? layouts?.['DEFAULT'] ?? [];
  return layout?.betPickGroupPositions ?? null;
}

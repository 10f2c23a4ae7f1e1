import { roundToCents } from '../accounts/amounts.ts';

/** A slip, as sent by clients. */
export interface Slip {
  readonly uuid: string;
  readonly payin: number;
  readonly giftUuid?: string | null;
  readonly systems: readonly SlipSystem[];
  /** All tips are on the same match and were combined in an external bet builder. */
  readonly isBetBuilder?: boolean;
}

export interface SlipSystem {
  readonly hits: readonly number[];
  readonly matches: readonly SlipMatch[];
}

export interface SlipMatch {
  readonly code: number;
  readonly tipTypes: readonly SlipTip[];
}

export interface SlipTip {
  readonly code: number;
  readonly odd: number;
  readonly specialValue?: string | null;
  readonly live: boolean;
  /** For live tips: the tip code. */
  readonly liveBetPickCode?: number | null;
  readonly betPickGroupId?: number | null;
}

type BuilderTip = Pick<SlipTip, 'code' | 'specialValue'>;

interface BetBuilderBet {
  readonly uuid: string;
  readonly payin: number;
  readonly matchCode: number;
  /** Data from the bet builder's iframe. Its format depends on the provider. */
  readonly betBuilderData?: {
    readonly selections?: readonly BuilderTip[];
    readonly BetBuilder?: { readonly selections?: readonly BuilderTip[] };
  };
}

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** Parses the slip in a form. Returns `null` if any part of it is invalid. */
export function slipOf(text: string | null): Slip | null {
  const slip = parsed<Slip>(text);
  // Only bets from a bet builder may contain a match several times.
  return slip && isSlip(slip) ? { ...slip, isBetBuilder: false } : null;
}

/** Parses a bet from a bet builder. All of its tips have to win. */
export function betBuilderSlipOf(text: string | null): Slip | null {
  const bet = parsed<BetBuilderBet>(text);
  const data = bet?.betBuilderData;
  const selections = data?.selections ?? data?.BetBuilder?.selections;
  if (!bet || !Array.isArray(selections)) return null;
  const tipCodes = new Set(selections.map((tip) => tip?.code));
  if (tipCodes.size < selections.length) return null;
  const matches = selections.map((tip) => ({
    code: bet.matchCode,
    tipTypes: [{ odd: 0, ...tip, live: true }],
  }));
  const slip = {
    uuid: bet.uuid,
    payin: bet.payin,
    systems: [{ hits: [matches.length], matches }],
    isBetBuilder: true,
  };
  return isSlip(slip) ? slip : null;
}

function parsed<T>(text: string | null): T | null {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return null;
  }
}

function isSlip(slip: Slip): boolean {
  return (
    UUID.test(slip?.uuid) &&
    Number.isFinite(slip.payin) &&
    slip.payin > 0 &&
    // Amounts have at most two decimals.
    Math.abs(roundToCents(slip.payin) - slip.payin) < 1e-6 &&
    isFilled(slip.systems) &&
    slip.systems.every(isSystem)
  );
}

function isSystem(system: SlipSystem | null): boolean {
  if (!system) return false;
  const { hits, matches } = system;
  const isHit = (hit: number) => Number.isInteger(hit) && hit > 0 && hit <= matches.length;
  return (
    isFilled(matches) &&
    isFilled(hits) &&
    new Set(hits).size === hits.length &&
    hits.every(isHit) &&
    matches.every(
      (match) => Number.isInteger(match?.code) && isFilled(match.tipTypes) && match.tipTypes.every(isTip),
    )
  );
}

function isTip(tip: SlipTip | null): boolean {
  return Number.isInteger(tip?.code) && Number.isFinite(tip?.odd);
}

const isFilled = (list: unknown): boolean => Array.isArray(list) && list.length > 0;

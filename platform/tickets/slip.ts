import { cents } from '../accounts/money.ts';

/** A slip as clients send it. */
export interface Slip {
  readonly uuid: string;
  readonly payin: number;
  readonly giftUuid?: string | null;
  readonly systems: readonly SlipSystem[];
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
  /** Of a live tip the code of its outcome. */
  readonly liveBetPickCode?: number | null;
  readonly betPickGroupId?: number | null;
}

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;
const MOST_HITS = 100;

/** Reads the text of a form; whatever is no slip in every part is none. */
export function slipOf(text: string | null): Slip | null {
  let slip: Slip;
  try {
    slip = JSON.parse(text ?? '');
  } catch {
    return null;
  }
  const isSlip =
    UUID.test(slip?.uuid) &&
    Number.isFinite(slip.payin) &&
    slip.payin > 0 &&
    // Nobody can pay a part of a cent.
    Math.abs(cents(slip.payin) - slip.payin) < 1e-6 &&
    isFilled(slip.systems) &&
    slip.systems.every(isSystem);
  return isSlip ? slip : null;
}

function isSystem({ hits, matches }: SlipSystem): boolean {
  const isHit = (hit: number) => Number.isInteger(hit) && hit > 0 && hit <= matches.length;
  return (
    isFilled(matches) &&
    isFilled(hits) &&
    hits.length < MOST_HITS &&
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

/*
 * Holds one chosen outcome and fills it from one of three sources: the pre-match offer, the live
 * offer or a ticket that was already played. The three fill methods map different field names onto
 * the same properties and return the tip itself, so a call can be chained to the constructor. None
 * of them resets the properties it doesn't set, so they need a new tip. The filled tip then goes
 * into the pay-in request through `getJson`, or into storage by way of `STORED_TIP`.
 */
import type { ITicketTip } from '../played/played-ticket';
import type { SlipParameters } from './slip-parameters';
import type { StoredShape } from './stored-form';
import type { LiveBetInput, LiveTipInput, PrematchBetInput, PrematchTipInput } from './tip-inputs';

/** One outcome on the slip. */
export class Tip {
  /** The tip type. For pre-match tips it is the bet pick code if `useBetPickAsKey` is on. */
  code?: number;
  /** Only for live tips: key in the live offer. */
  liveBetPickCode?: number;
  name?: string;
  /** The odd that is paid in. */
  odd = 0;
  /** A changed odd that the user has not accepted yet. */
  newOdd?: number | null;
  /** `null` if the market has none. */
  specialValue: string | null = null;
  /**
   * Taken from the bet's `id`; `null` on a copied tip.
   */
  tipTypeGroupId?: number | null;
  tipTypeGroupName?: string;
  specialBetValueType?: string | null;
  /** The special value as a key, "NULL" if there is none. */
  handicapParam?: string;
  handicapParamDisplay: string | null = null;
  betPickCode?: number;
  betPickDisplaySpecifiers?: string | null;
  betCode?: number;
  betDisplaySpecifiers?: string | null;
  isLive = false;
  betPickGroupId: number | null = null;
  /**
   * Kept apart from `code`, which can differ: a copied live tip has `liveTypeCode` in `code` and
   * the played `tipTypeCode` here.
   */
  tipTypeCode?: number;

  /**
   * The special value and its display form both come from the bet's `handicapParamValue`; the
   * special value of `tip` is not read.
   */
  addPrematchData(bet: PrematchBetInput, tip: PrematchTipInput): this {
    this.code = tip.tipTypeId;
    this.tipTypeCode = tip.tipTypeCodeFromBetPick;
    this.name = tip.name;
    this.odd = tip.value;
    this.betPickDisplaySpecifiers = tip.displaySpecifiers;
    this.specialValue = bet.handicapParamValue;
    this.handicapParamDisplay = bet.handicapParamValue;
    this.tipTypeGroupId = bet.id;
    this.tipTypeGroupName = bet.description;
    this.specialBetValueType = bet.specialBetValueType;
    this.handicapParam = bet.handicapParam;
    this.betPickCode = bet.betPickCode;
    this.betCode = bet.betCode;
    this.betPickGroupId = bet.betPickGroupId;
    this.betDisplaySpecifiers = bet.displaySpecifiers;
    this.isLive = false;
    return this;
  }

  /**
   * Leaves `betCode` and `betPickCode` undefined. The displayed special value comes from the tip,
   * but the one that is paid in comes from the bet.
   */
  addMatchLiveData(bet: LiveBetInput, tip: LiveTipInput): this {
    this.liveBetPickCode = tip.liveBetPickCode;
    this.code = tip.tipTypeCode;
    this.tipTypeCode = tip.tipTypeCodeFromBetPick;
    // `||` rather than `??`, so that an empty caption also falls back to the label.
    this.name = tip.liveBetPickCaption || tip.liveBetPickLabel;
    this.odd = tip.oddValue;
    this.handicapParamDisplay = tip.specialValue;
    this.betPickDisplaySpecifiers = tip.displaySpecifiers;
    this.specialValue = bet.specialValue;
    this.tipTypeGroupId = bet.id;
    this.tipTypeGroupName = bet.liveBetCaption;
    this.handicapParam = bet.handicapParam;
    this.betDisplaySpecifiers = bet.displaySpecifiers;
    this.betPickGroupId = bet.betPickGroupId;
    this.isLive = true;
    return this;
  }

  /**
   * Rebuilds a tip from a played one. A special value of "2.5" is used as key, display and value
   * alike; a missing one gives the key "NULL" and `null` for the other two.
   */
  addCopyData(played: ITicketTip, parameters: SlipParameters): this {
    const isLive = !!played.live;
    const key = played.special || 'NULL';
    const special = key === 'NULL' ? null : key;
    const prematchCode = parameters.isIcParameterOn('useBetPickAsKey') ? played.code : played.tipTypeCode;
    this.code = (isLive ? played.liveTypeCode || played.code : prematchCode) ?? undefined;
    this.tipTypeCode = played.tipTypeCode ?? undefined;

    // With these settings the platform swaps the name and the group name of live tips.
    const isSwapped =
      isLive &&
      parameters.getIcParameterValue('invertLiveTicketTranslation') === 'false' &&
      !parameters.getParameterValue('USE_PREMATCH_TRANSLATIONS_FOR_LIVE');
    // `null` becomes undefined here, as both properties are optional texts.
    const [name, group] = [played.caption ?? undefined, played.groupName ?? undefined];
    this.name = isSwapped ? group : name;
    this.tipTypeGroupName = isSwapped ? name : group;

    this.odd = played.odd ?? 0;
    this.tipTypeGroupId = null;
    this.specialBetValueType = played.specialBetValueType?.[0] ?? null;
    this.handicapParam = key;
    this.handicapParamDisplay = special;
    this.specialValue = special;
    this.isLive = isLive;
    // Undefined for pre-match tips, and also for a live code of 0 or `null`.
    this.liveBetPickCode = (isLive && played.code) || undefined;
    this.betCode = played.liveBetCode ?? undefined;
    this.betPickCode = played.liveTypeCode ?? undefined;
    this.betPickGroupId = played.betPickGroupId ?? null;
    return this;
  }

  /**
   * Undefined, `null` and NaN all give `null`, but an odd of 0 is returned as 0, so compare the
   * result with `null`.
   */
  pendingOdd(): number | null {
    return Number.isFinite(this.newOdd) ? this.newOdd! : null;
  }

  /** The tip's part of the pay-in request. */
  getJson() {
    // Sends `odd` and never `newOdd`, so an accepted change must be in `odd` before this call.
    return {
      code: this.code,
      odd: this.odd,
      specialValue: this.specialValue,
      live: this.isLive,
      liveBetPickCode: this.liveBetPickCode,
      betPickCode: this.betPickCode,
      betCode: this.betCode,
      betPickGroupId: this.betPickGroupId,
      tipTypeCode: this.tipTypeCode,
    };
  }
}

/**
 * The keys are property names of `Tip`. `newOdd` is among them, so a change that is still pending
 * belongs to the stored form.
 */
export const STORED_TIP: StoredShape<Tip> = {
  create: () => new Tip(),
  fields: {
    code: 'number',
    liveBetPickCode: 'number',
    name: 'text',
    odd: 'number',
    newOdd: 'number',
    specialValue: 'text',
    tipTypeGroupId: 'number',
    tipTypeGroupName: 'text',
    specialBetValueType: 'text',
    handicapParam: 'text',
    handicapParamDisplay: 'text',
    betPickCode: 'number',
    betPickDisplaySpecifiers: 'text',
    betCode: 'number',
    betDisplaySpecifiers: 'text',
    isLive: 'flag',
    betPickGroupId: 'number',
    tipTypeCode: 'number',
  },
};

import { Service, inject } from '@angular/core';
import { ParameterUtils } from '../core/settings/parameter-utils';
import type { BetDefinition, BetPick, BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { LiveHelperService } from '../offer-data/live/live-helper-service';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import type { LiveOdd } from '../offer-data/live/live-odds-map';
import type { LiveHeader } from '../offer-data/live/live-records';
import type { CaptionWriter } from '../offer-data/odds/caption-writer';
import { PrematchBetService } from '../offer-data/odds/prematch-bet-service';
import { hasSpecifiers } from '../offer-data/odds/special-value';
import { SpecifiersService } from '../offer-data/odds/specifiers-service';
import type { EsMatch } from '../offer-data/prematch/es-match';
import { liveLabel } from './slip/live-label';
import type { Tip } from './slip/tip';
import type { LiveBetInput, LiveTipInput, PrematchBetInput, PrematchTipInput } from './slip/tip-inputs';

const NO_VALUE = 'NULL';

type Group = BetPickGroup | null | undefined;

/** Inserts the names and the special value of a bet into a text of the catalogue. */
type Fill = (template: string | null | undefined) => string | null;

/** Converts a tapped odd into the data that the slip stores: the codes and captions of the catalogue. */
@Service()
export class OfferTips {
  private readonly catalogue = inject(BetPickService);
  private readonly prematchCaptions = inject(PrematchBetService);
  private readonly liveCaptions = inject(SpecifiersService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly liveOdds = inject(LiveHelperService);
  private readonly usesGroupName = inject(ParameterUtils).isIcParameterOn('useBetPickGroupNameInTicket');

  /** Returns `null` if the odd has no code for the pay-in. */
  prematch(
    tipTypeId: number,
    odd: number,
    special: string,
    match: EsMatch,
    group: Group,
  ): { bet: PrematchBetInput; tip: PrematchTipInput } | null {
    const pick = this.pickOf(tipTypeId, match, group);
    const own = match.betMap?.[tipTypeId]?.[special];
    const betCode = own?.bc ?? pick?.betCode;
    const betPickCode = own?.bpc || pick?.betPickCode;
    if (betPickCode === undefined) return null;

    const fill = fillWith(this.prematchCaptions, special, match);
    const market = this.marketOf(betCode, special, group, fill);
    const specialValue = special === NO_VALUE ? null : special;
    return {
      bet: {
        handicapParamValue: specialValue,
        id: market.id,
        description: market.name,
        betPickGroupId: market.betPickGroupId,
        handicapParam: special,
        handicapParamDisplay: null,
        leagueRiskLevel: match.leagueRiskLevel,
        specialBetValueType: null,
        betPickCode,
        betCode,
        displaySpecifiers: market.displaySpecifiers,
        specialValue,
      },
      tip: {
        tipTypeId,
        tipTypeCodeFromBetPick: pick?.tipTypeCode,
        name: fill(pick?.caption) ?? '',
        tipTypeGroupName: market.name,
        value: odd,
        specialValue,
        displaySpecifiers: fill(pick?.displaySpecifiers),
        isLive: false,
      },
    };
  }

  /** Returns `null` while the odd is closed. */
  ofLive(
    tipTypeCode: number,
    special: string,
    match: LiveHeader,
    group: Group,
  ): { bet: LiveBetInput; tip: LiveTipInput } | null {
    const odds = this.live.getLiveBetMap(match.matchCode);
    const oddValue = this.liveOdds.getTipTypeDataValue(tipTypeCode, special, odds);
    const liveBetPickCode = this.liveOdds.getTipTypeData(tipTypeCode, special, odds)?.betPickCode;
    if (oddValue === null || liveBetPickCode === undefined) return null;

    const pick = this.pickOf(tipTypeCode, match, group);
    const fill = fillWith(this.liveCaptions, special, match);
    const market = this.marketOf(pick?.betCode, special, group, fill);
    const specialValue = special === NO_VALUE ? null : special;
    return {
      bet: {
        specialValue,
        handicapParam: special,
        id: market.id,
        liveBetCaption: market.name,
        betPickGroupId: market.betPickGroupId,
        displaySpecifiers: market.displaySpecifiers,
      },
      tip: {
        tipTypeCode,
        tipTypeCodeFromBetPick: pick?.tipTypeCode,
        tipTypeGroupName: market.name,
        liveBetPickCode,
        liveBetPickLabel: fill(pick?.label) ?? '',
        liveBetPickCaption: fill(pick?.caption) ?? '',
        oddValue,
        displaySpecifiers: special === NO_VALUE ? null : fill(pick?.displaySpecifiers),
        specialValue,
        isLive: true,
      },
    };
  }

  /** Returns the current live odd of a tip, or `undefined` for a pre-match tip. */
  liveOddOf(matchCode: number, { isLive, liveBetPickCode, handicapParam }: Tip): LiveOdd | undefined {
    if (!isLive) return undefined;
    const line = this.liveOdds.getSpecValue(handicapParam);
    for (const lines of this.live.getLiveBetMap(matchCode)?.values() ?? []) {
      const odd = lines.get(line);
      if (odd?.betPickCode === liveBetPickCode) return odd;
    }
    return undefined;
  }

  /** Returns the tip's name for a toast, or an empty string if the catalogue has no short name for it. */
  labelOf(tipType: number, special: string, match: EsMatch | LiveHeader, isLive: boolean): string {
    const label = this.catalogue.getBetPickByKey(`${tipType}_${match.sport}`)?.label;
    const fill = fillWith(isLive ? this.liveCaptions : this.prematchCaptions, special, match);
    // Fill in live labels first: the writer would put the whole value into the "%s" of "%s1:%s2".
    return fill(isLive && label && !hasSpecifiers(special) ? liveLabel(label, special) : label) ?? '';
  }

  private pickOf(tipType: number, { sport }: EsMatch | LiveHeader, group: Group): BetPick | undefined {
    return this.catalogue.getBetPickByKey(`${tipType}_${sport}`, group?.id);
  }

  /**
   * Returns the market that names a tip: its bet, or the market group where it was tapped, depending on the
   * settings.
   */
  private marketOf(betCode: number | undefined, special: string, group: Group, fill: Fill) {
    const ofGroup = this.usesGroupName && group ? group : null;
    const bet: BetDefinition | null = betCode === undefined ? null : this.catalogue.getBetByCode(betCode);
    const source = this.usesGroupName ? group : bet;
    return {
      id: ofGroup?.id ?? betCode,
      betPickGroupId: ofGroup?.id ?? null,
      name: fill(ofGroup ? ofGroup.name : bet?.caption) ?? '',
      displaySpecifiers: special === NO_VALUE ? null : fill(source?.displaySpecifiers),
    };
  }
}

function fillWith(writer: CaptionWriter, special: string, match: EsMatch | LiveHeader): Fill {
  const value = special === NO_VALUE ? null : special;
  return (template) =>
    writer.getBetPickOrGroupName(template, value, match.home, match.away, match.leagueName);
}

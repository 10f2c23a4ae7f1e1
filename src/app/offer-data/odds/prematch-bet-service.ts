import { Service, inject } from '@angular/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { BetPickGroup } from '../catalogue/bet-pick-catalogue';
import { BetPickService } from '../catalogue/bet-pick-service';
import type { BetMap, EsMatch, PrematchOdd } from '../prematch/es-match';
import { PREMATCH_CAPTIONS } from './caption-template';
import { CaptionWriter } from './caption-writer';
import { lineToShow } from './line-choice';
import { NO_LINE, firstSpecifierValue } from './special-value';

/** The odds of a pre-match match as a list row shows them, and their captions. */
@Service()
export class PrematchBetService extends CaptionWriter {
  protected readonly dialect = PREMATCH_CAPTIONS;

  private readonly betPickService = inject(BetPickService);
  private readonly useBetPickAsKey = inject(ParameterUtils).isIcParameterOn('useBetPickAsKey');

  getPMSpecValue(betMap: BetMap | null | undefined, group: BetPickGroup | null | undefined): string | null {
    return lineToShow(betMap, group);
  }

  /** The odd of one outcome at the line that its group shows; null while it is closed. */
  getOddValue(match: EsMatch, code: number, group?: BetPickGroup | null): number | null {
    if (match.betMap) {
      const line = lineToShow(match.betMap, group);
      return line === null ? null : openOdd(match.betMap[code]?.[line]);
    }
    const tipType = this.useBetPickAsKey
      ? this.betPickService.getBetPickByKey(`${code}_${match.sport}`)?.tipTypeCode
      : code;
    return (tipType === undefined ? null : match.odds?.[tipType]) ?? null;
  }

  getOddValueForSpecVal(match: EsMatch, tipType: number, specialValue?: string | null): number | null {
    if (!match.betMap) return this.getOddValue(match, tipType);
    return openOdd(match.betMap[tipType]?.[specialValue || NO_LINE]);
  }

  getSpecValueFromSpecKey(key: string): string | null {
    return firstSpecifierValue(key);
  }

  getSpecialData(betMap: BetMap, group: BetPickGroup, key: string): PrematchOdd | null {
    return betMap[group.tipTypes?.[0] ?? '']?.[key] ?? null;
  }

  /** The groups of the match page that have an odd for the match. */
  getBetPickGroupListForMatch(match: EsMatch | null | undefined): BetPickGroup[] | undefined {
    if (!match) return undefined;
    const positions = this.betPickService.getPMSpecialBetPickGroupPositionList(match.sport);
    const groups = this.betPickService.placeGroups(positions ?? []);
    return groups.filter((group) =>
      group.tipTypes?.some((tipType) => (this.getOddValue(match, tipType, group) ?? 0) > 0),
    );
  }
}

function openOdd(odd: PrematchOdd | undefined): number | null {
  return odd?.s === 'U' ? odd.ov : null;
}

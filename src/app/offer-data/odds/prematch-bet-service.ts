import { Service, inject } from '@angular/core';
import type { BetPickGroup } from '../catalogue/bet-pick-catalogue';
import { BetPickService } from '../catalogue/bet-pick-service';
import type { BetMap, EsMatch, PrematchOdd } from '../prematch/es-match';
import { PREMATCH_CAPTIONS } from './caption-template';
import { CaptionWriter } from './caption-writer';
import { lineToShow, oddValueIfOpen } from './line-choice';
import { NO_LINE, firstSpecifierValue } from './special-value';

/** Odds of a pre-match match as a list row shows them, and their captions. */
@Service()
export class PrematchBetService extends CaptionWriter {
  protected readonly dialect = PREMATCH_CAPTIONS;

  private readonly betPickService = inject(BetPickService);

  getPMSpecValue(betMap: BetMap | null | undefined, group: BetPickGroup | null | undefined): string | null {
    return lineToShow(betMap, group);
  }

  /** Returns the odd of one outcome at the line that its group shows, or `null` if it is closed. */
  getOddValue(match: EsMatch, code: number, group?: BetPickGroup | null): number | null {
    return this.betPickService.getOddValue(match, code, group);
  }

  getOddValueForSpecVal(match: EsMatch, tipType: number, specialValue?: string | null): number | null {
    if (!match.betMap) return this.getOddValue(match, tipType);
    return oddValueIfOpen(match.betMap[tipType]?.[specialValue || NO_LINE]);
  }

  getSpecValueFromSpecKey(key: string): string | null {
    return firstSpecifierValue(key);
  }

  getSpecialData(betMap: BetMap, group: BetPickGroup, key: string): PrematchOdd | null {
    return betMap[group.tipTypes?.[0] ?? '']?.[key] ?? null;
  }

  /** Returns the market groups of the match page for which the match has odds. */
  getBetPickGroupListForMatch(match: EsMatch | null | undefined): BetPickGroup[] | undefined {
    if (!match) return undefined;
    const positions = this.betPickService.getPMSpecialBetPickGroupPositionList(match.sport);
    return this.betPickService.groupsWithOdds(match, positions ?? []);
  }
}

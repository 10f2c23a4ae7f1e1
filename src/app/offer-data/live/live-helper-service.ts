import { Service } from '@angular/core';
import type { BetPickGroupPosition } from '../catalogue/bet-page-layout';
import type { BetPickGroup } from '../catalogue/bet-pick-catalogue';
import { NO_LINE, hasSpecifiers } from '../odds/special-value';
import { balancedLine, smallestLine } from './live-line-choice';
import { type LiveOdd, type LiveOddsMap, isUsableOdd } from './live-odds-map';

/** Looks up odds and lines of a live match. */
@Service()
export class LiveHelperService {
  /** Uses the line as it is: pass "NULL" for an outcome without a line. */
  getTipTypeData(
    tipType: number | string,
    line: string,
    odds: LiveOddsMap | null | undefined,
  ): LiveOdd | undefined {
    return odds?.get(String(tipType))?.get(line);
  }

  /** Returns the value of the odd, or `null` if it can't be bet on. */
  getTipTypeDataValue(
    tipType: number | string,
    specialValue: string | null | undefined,
    odds: LiveOddsMap | null | undefined,
  ): number | null {
    const odd = this.getTipTypeData(tipType, this.getSpecValue(specialValue), odds);
    return isUsableOdd(odd) ? odd.value : null;
  }

  getSpecValue(specialValue: string | null | undefined): string {
    return specialValue || NO_LINE;
  }

  isSpecValueWithSpecifiers(specialValue: string | null | undefined): boolean {
    return hasSpecifiers(specialValue);
  }

  /** Returns the line that a market group shows. */
  getSpecValueForGroup(
    odds: LiveOddsMap | null | undefined,
    group: BetPickGroup | null | undefined,
    position: BetPickGroupPosition | null | undefined,
  ): string | null {
    if (!odds || !group?.tipTypes) return null;
    const tipTypes = group.tipTypes.filter((tipType) => tipType != null).map(String);
    return position?.specialBetValueAlgType === 'MIN'
      ? smallestLine(odds, tipTypes)
      : balancedLine(odds, tipTypes);
  }
}

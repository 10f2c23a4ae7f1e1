import { Service, inject } from '@angular/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { BetRadarLmtService } from '../../offer-data/streams/bet-radar-lmt-service';

/** Provider of the tracker that a match shows. "false" means none. */
export type LmtProvider = 'exefeed' | 'betradar' | 'false';

/** Selects the provider of a live match's tracker. */
@Service()
export class LmtFacadeService {
  private readonly parameters = inject(ParameterUtils);
  private readonly betRadar = inject(BetRadarLmtService);
  private readonly priorities =
    (this.parameters.getIcParameterValue('lmtDisplayPriorityByProvider') || null)?.split('#') ?? null;
  private readonly isExefeedOn = this.parameters.isIcParameterOn('enableLiveMatchTracker');
  private readonly hasExefeedAddress = ['exefeedLMTbaseUrl', 'exefeedLMTStatBaseUrl'].some((key) =>
    this.parameters.getIcParameterValue(key),
  );
  private readonly isBetRadarSet = !!this.parameters.getIcParameterValue('enable_lmt3');
  private provider: LmtProvider = 'false';

  /** Selects the provider for this match. `showLmtByProvider` returns the result. */
  getLmtPriority(liveMatch: LiveHeader | null | undefined, matchCode: number | string): void {
    const available: LmtProvider[] = [];
    if (this.hasExefeedAddress && this.exefeedLmtEnabled(liveMatch, matchCode)) available.push('exefeed');
    if (this.isBetRadarSet && this.betRadarLmtEnabled(liveMatch)) available.push('betradar');
    const preferred = this.priorities && available.length > 1 ? this.priorities[0] : available[0];
    const isAllowed = !this.priorities || this.priorities.includes(preferred ?? '');
    this.provider = available.find((provider) => provider === preferred && isAllowed) ?? 'false';
  }

  showLmtByProvider(): LmtProvider {
    return this.provider;
  }

  exefeedLmtEnabled(liveMatch: LiveHeader | null | undefined, matchCode: number | string): boolean {
    return !!matchCode && !!liveMatch?.mte && this.isExefeedOn;
  }

  betRadarLmtEnabled(liveMatch: LiveHeader | null | undefined): boolean {
    return !!liveMatch && this.betRadar.lmtEnabled(liveMatch.brMatchId, liveMatch.sport);
  }
}

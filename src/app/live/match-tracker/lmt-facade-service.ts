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
  /** The allowed providers, joined by "#", the preferred one first. If not set, all are allowed. */
  private readonly priorities = this.parameters.getIcParameterValue('lmtDisplayPriorityByProvider');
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
    const priorities: readonly string[] = this.priorities ? this.priorities.split('#') : available;
    // If both trackers are available, only the preferred one is allowed.
    const allowed = available.length > 1 ? priorities.slice(0, 1) : priorities;
    this.provider = available.find((provider) => allowed.includes(provider)) ?? 'false';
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

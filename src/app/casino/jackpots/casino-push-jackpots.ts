import { DOCUMENT, Service, inject } from '@angular/core';
import { filter, fromEvent } from 'rxjs';
import { PushCommands } from '../../core/push/push-commands';
import type { PushJackpots } from '../../core/push/push-jackpots';
import { responseOf, responseOrNull } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { EgtDigitalJackpotService } from './providers/egt-digital-jackpot-service';
import { JackpotHelperService } from './jackpot-helper-service';
import { JackpotService } from './jackpot-service';
import { EgtJackpotService } from './providers/egt-jackpot-service';
import { SynotProgressiveService } from './providers/synot-progressive-service';

/**
 * Connects the casino's jackpots to the push channel: lists the routing keys to subscribe to, and passes
 * messages on.
 */
@Service()
export class CasinoPushJackpots implements PushJackpots {
  private readonly parameters = inject(ParameterUtils);
  private readonly jackpots = inject(JackpotService);
  private readonly sportsJackpots = inject(JackpotHelperService);
  private readonly egtDigital = inject(EgtDigitalJackpotService);

  readonly additions = this.sportsJackpots.getJackpotLoads();
  private readonly egtRoutingKey = this.providerKey('enableEgtJackpot', 'egtJackpotRoutingKey', 'EGT');
  private readonly synotRoutingKey = this.providerKey(
    'enableSynotProgressiveBonusJackpot',
    'synotProgressiveBonusJackpotRoutingKey',
    'SYNOT',
  );

  constructor() {
    const commands = inject(PushCommands);
    const egt = inject(EgtJackpotService);
    const synot = inject(SynotProgressiveService);
    const document = inject(DOCUMENT);
    // A phone receives no pushes while it sleeps, and may not have noticed yet that its connection is lost.
    fromEvent(document, 'visibilitychange')
      .pipe(filter(() => document.visibilityState === 'visible'))
      .subscribe(() => this.catchUp());
    commands.on('JACKPOT', (frame) => this.jackpots.updateJackpot(frame));
    commands.on('EGT_JACKPOT', (frame) => egt.updateEgtJackpotData(frame));
    commands.on('EGT_DIGITAL_JACKPOT', (frame) => this.egtDigital.updateData(frame));
    commands.on('SYNOT_PROGRESSIVE_BONUS_JACKPOT', (frame) => synot.updateData(frame));
  }

  /** Waits only for the ids, which the push channel needs to subscribe. */
  async load(): Promise<void> {
    if (this.jackpots.isJackpotConfigMapInitialized()) return;
    void this.jackpots.loadJackpotData();
    const configs = (await responseOf(this.jackpots.getJackpotConfigIds())) ?? [];
    const ids = presentIds(configs.map(({ id }) => id));
    if (ids.length) void this.loadDescriptions(ids);
    this.jackpots.saveJackpotConfig(configs);
  }

  /**
   * Loads the current values, because pushes are missed before the channel connects and while it is interrupted.
   */
  catchUp(): void {
    if (this.parameters.getParameterValue('VUDO_SHOW_JACKPOT')) this.jackpots.refreshJackpotData();
    if (this.sportsJackpots.getJackpotConfigIdsValue()) void this.sportsJackpots.loadJackpotConfigs();
  }

  routingKeys(): string[] {
    const isShown = this.parameters.getParameterValue('VUDO_SHOW_JACKPOT');
    const own = isShown ? (this.jackpots.getJackpotConfigs() ?? []).map(({ id }) => id) : [];
    const sports = this.sportsJackpots.getJackpotConfigIdsValue() ?? [];
    const egtDigital = this.egtDigital.isEgtDigitalJackpotEnabled() ? this.egtDigital.getRoutingKey() : null;
    const providers = [this.egtRoutingKey, egtDigital, this.synotRoutingKey];
    return [...presentIds([...own, ...sports]).map(String), ...providers.filter((key) => key !== null)];
  }

  private async loadDescriptions(ids: readonly number[]): Promise<void> {
    const info = await responseOrNull(this.jackpots.getJackpotConfigsInfo(ids));
    if (info) this.jackpots.saveJackpotConfigInfoMap(info);
  }

  private providerKey(enabled: string, key: string, byDefault: string): string | null {
    if (!this.parameters.isIcParameterOn(enabled)) return null;
    return this.parameters.getIcParameterValue(key) ?? byDefault;
  }
}

function presentIds(ids: readonly (number | null | undefined)[]): number[] {
  return ids.filter((id) => id != null);
}

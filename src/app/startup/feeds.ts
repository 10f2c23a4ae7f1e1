import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { first } from 'rxjs';
import { CasinoPushJackpots } from '../casino/casino-push-jackpots';
import { ProvidersService } from '../casino/providers-service';
import { PlatformService } from '../core/device/platform-service';
import { VibrationService } from '../core/device/vibration-service';
import type { ReloadKind } from '../core/push/reload-kind';
import { WebsocketService } from '../core/push/websocket-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ParametersService } from '../core/settings/parameters-service';
import { SiteInfoMessage } from '../core/texts/site-info-message';
import { TranslationsService } from '../core/texts/translations-service';
import { BalanceSeeding } from './balance-seeding';
import { type Step, runInTurn, startSteps } from './run-steps';

const TRANSLATIONS_RELOAD_DELAY = 300000;

/**
 * Every feed, service and outside script of the application in the one order in which they start.
 * Downloaded while the language file is on its way; a new subsystem adds its steps to these lists.
 */
@Service()
export class Feeds {
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private readonly siteInfo = inject(SiteInfoMessage);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly balances = inject(BalanceSeeding);
  private readonly push = inject(WebsocketService);
  private readonly providers = inject(ProvidersService);
  private readonly vibration = inject(VibrationService);
  private readonly platform = inject(PlatformService);

  constructor() {
    this.push.followJackpots(inject(CasinoPushJackpots));
  }

  /** Once per run of the application. */
  start(): void {
    startSteps([
      () => this.translations.initializeSeoTags(),
      () => this.translations.initDisclaimerTranslations(),
      () => this.reload(),
      () => this.parametersService.initParametersUpdate(),
      () => this.siteInfo.init(),
    ]);
    this.platform
      .ready()
      .pipe(first())
      .subscribe(() => void runInTurn(this.nativeSteps));
    this.push.getReloadSubject().subscribe((kind) => this.reloadSingle(kind));
  }

  /** Whatever depends on the language, the user or the parameters. */
  async reload(): Promise<void> {
    await this.translations.initializeSports();
    startSteps([
      () => this.balances.initBalance(),
      () => this.push.initializeWebSocketConnection(true, true),
      () => this.providers.pollEnabledProviders(),
      () => this.vibration.initVibrationSettings(),
      () => this.translations.initializePromoTags(),
      () => this.translations.initializePrizeGame(),
    ]);
  }

  /** What a push command asks for; without a kind everything, as after a break of the push channel. */
  reloadSingle(kind: ReloadKind | null): void {
    const everything: Step[] = [
      () => this.balances.initBalance(),
      () => this.parametersService.updateCoParameters(),
    ];
    const byKind: Partial<Record<ReloadKind, Step>> = {
      RELOAD_IPARAMS: () => this.parametersService.updateIcParams(),
      RELOAD_PROVIDERS: () => this.providers.pollEnabledProviders(),
      RELOAD_ALL_TRANSLATIONS: () => this.siteInfo.handleReloadTranslations(TRANSLATIONS_RELOAD_DELAY),
    };
    if (kind === null) startSteps([...everything, ...Object.values(byKind)]);
    else if (byKind[kind]) startSteps([byKind[kind]]);
  }

  private readonly nativeSteps: readonly Step[] = [];
}

import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { JSON_REQUEST_OPTIONS, type ProviderJackpotData, ProviderJackpotFeed } from './provider-jackpot-feed';

/** The progressive bonus jackpot of the Synot games. Its amounts are shown as received. */
@Service()
export class SynotProgressiveService extends ProviderJackpotFeed {
  private readonly parameters = inject(ParameterUtils);

  constructor() {
    super();
    void this.loadInitialJackpotData();
  }

  isySnotProgressiveBonusJackpotEnabled(): boolean {
    return this.parameters.isIcParameterOn('enableSynotProgressiveBonusJackpot');
  }

  getSynotProgressiveBonusJackpot(): Observable<ProviderJackpotData> {
    return this.api.get('/getSynotProgressiveBonusJackpots.json', {}, JSON_REQUEST_OPTIONS);
  }

  protected override isEnabled(): boolean {
    return this.isySnotProgressiveBonusJackpotEnabled();
  }

  protected override fetchJackpot(): Observable<ProviderJackpotData> {
    return this.getSynotProgressiveBonusJackpot();
  }
}

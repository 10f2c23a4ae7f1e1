import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { JSON_REQUEST_OPTIONS, type ProviderJackpotData, ProviderJackpotFeed } from './provider-jackpot-feed';

/** Currencies in which the provider runs a jackpot, by the operator's names for them. */
const CURRENCIES: Readonly<Record<string, string>> = { EUR: 'EUR', KM: 'BAM', BAM: 'BAM' };

@Service()
export class EgtDigitalJackpotService extends ProviderJackpotFeed {
  private readonly parameters = inject(ParameterUtils);
  private readonly numberFormat = inject(NumberFormatPipe);

  constructor() {
    super();
    void this.loadInitialJackpotData();
  }

  isEgtDigitalJackpotEnabled(): boolean {
    return this.parameters.isIcParameterOn('enableEgtDigitalJackpot');
  }

  getEgtDigitalJackpot(): Observable<ProviderJackpotData> {
    return this.api.get('/getEgtDigitalJackpots.json', {}, JSON_REQUEST_OPTIONS);
  }

  getRoutingKey(): string {
    return `EGT_DIG_${this.getCcy()}`;
  }

  getCcy(): string {
    const currency = this.parameters.getParameterValue<string>('B_VALUTA')?.toUpperCase() ?? '';
    return CURRENCIES[currency] ?? 'RSD';
  }

  protected override isEnabled(): boolean {
    return this.isEgtDigitalJackpotEnabled();
  }

  protected override fetchJackpot(): Observable<ProviderJackpotData> {
    return this.getEgtDigitalJackpot();
  }

  /** Fields with "value" in their name are amounts in cents. */
  protected override formatField(name: string, value: unknown): unknown {
    const isAmount = /value/i.test(name) && value;
    return isAmount ? this.numberFormat.transform(Number(value) / 100) : value;
  }
}

import { Service, inject } from '@angular/core';
import { NumberFormatPipe } from '../../core/pipes/number-format-pipe';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ProviderJackpotFeed } from './provider-jackpot-feed';

/** The currencies in which the provider runs a jackpot, by the operator's names for them. */
const CURRENCIES: Readonly<Record<string, string>> = { EUR: 'EUR', KM: 'BAM', BAM: 'BAM' };

@Service()
export class EgtDigitalJackpotService extends ProviderJackpotFeed {
  private readonly parameters = inject(ParameterUtils);
  private readonly numberFormat = inject(NumberFormatPipe);

  isEgtDigitalJackpotEnabled(): boolean {
    return this.parameters.isIcParameterOn('enableEgtDigitalJackpot');
  }

  getRoutingKey(): string {
    return `EGT_DIG_${this.getCcy()}`;
  }

  getCcy(): string {
    const currency = this.parameters.getParameterValue<string>('B_VALUTA')?.toUpperCase() ?? '';
    return CURRENCIES[currency] ?? 'RSD';
  }

  /** Every "value" is an amount in cents. */
  protected override formatField(name: string, value: unknown): unknown {
    const isAmount = /value/i.test(name) && value;
    return isAmount ? this.numberFormat.transform(Number(value) / 100) : value;
  }
}

import type { SlipParameters } from './slip-parameters';

/** Factor for rounding amounts: 100 rounds to cents. */
export function roundingFactor(parameters: SlipParameters): number {
  return parameters.getParameterValue<number>('B_ZAOKRUZIVANJE') || 100;
}

export function rounded(amount: number, factor: number): number {
  return Math.round(amount * factor) / factor;
}

/** Calculates the tax that is withheld from a win. The taxable amount depends on the country's law. */
export function calculateWitholdingTax(win: number, stake: number, parameters: SlipParameters): number {
  const type = parameters.getParameterValue<string>('BET_TAX_TYPE');
  const exempt = parameters.getParameterValue<number>('BET_MAX_NEOPOREZIVI_DOBITAK') ?? 0;
  if (type === null || !win || win < exempt) return 0;

  const base = taxBase(type, win, stake, exempt);
  if (base <= 0) return 0;
  const ranges = parameters.getParameterValue<string>('BET_TAXRATE_RANGES');
  const rate =
    ranges === null ? (parameters.getParameterValue<number>('BET_TAXRATE') ?? 0) : taxRateOf(ranges, base);
  return rounded((rate * base) / 100, type === 'RO' ? 1 : roundingFactor(parameters));
}

function taxBase(type: string, win: number, stake: number, exempt: number): number {
  switch (type) {
    case 'MK2':
    case 'KEN':
    case 'ZAM':
    case 'RSR':
      return win - stake;
    case 'SR':
    case 'UG':
    case 'RO':
      return win - exempt;
    case 'MWI':
      return win - stake - exempt;
    default:
      return win;
  }
}

/**
 * Returns the rate for the taxable amount. "10;0#15;1000" means 10 % above 0 and 15 % above 1000; the bounds
 * ascend.
 */
function taxRateOf(ranges: string, base: number): number {
  let rate = 0;
  for (const range of ranges ? ranges.split('#') : []) {
    const [percent = NaN, bound = NaN] = range.split(';').map(Number);
    if (Number.isNaN(percent) || Number.isNaN(bound)) {
      console.error(`err token ${ranges}`);
      return rate;
    }
    if (base <= bound) break;
    rate = percent;
  }
  return rate;
}

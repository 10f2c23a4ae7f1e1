import type { ParameterUtils } from '../../core/settings/parameter-utils';
import type { ITicket } from '../played/played-ticket';

/** The community takes tickets from a stake and an odd on; without both limits it takes none. */
export function isWithinCommunityLimits(
  { payIn, maxTotalOdd }: ITicket,
  parameters: ParameterUtils,
): boolean {
  const least = (name: string) => {
    const value = parameters.getParameterValue<string | number>(name);
    return value === null || value === '' ? Infinity : Number(value);
  };
  const leastStake = Math.trunc(least('VUDO_TIKET_VELORA_MIN_PAYIN'));
  return (payIn ?? 0) >= leastStake && (maxTotalOdd ?? 0) >= least('VUDO_TIKET_VELORA_MIN_QUOTA');
}

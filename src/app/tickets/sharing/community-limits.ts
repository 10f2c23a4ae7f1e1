import type { ParameterUtils } from '../../core/settings/parameter-utils';
import type { ITicket } from '../played/played-ticket';

/**
 * The community accepts tickets from a minimum stake and odd. If one of these limits is not set, it accepts
 * none.
 */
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

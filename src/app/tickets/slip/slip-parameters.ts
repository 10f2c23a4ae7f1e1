import type { ParameterUtils } from '../../core/settings/parameter-utils';

/** Settings for the calculation of a slip. Read them at every use, because the platform can push new values. */
export type SlipParameters = Pick<
  ParameterUtils,
  | 'getParameterValue'
  | 'getIcParameterValue'
  | 'isIcParameterOn'
  | 'getBonusForNumberOfMatches'
  | 'getBonusHappyHour'
  | 'getMaxPayoutPerRiskLevel'
>;

/** Returns `Infinity` if the platform sets no such limit. */
export function limitOf(parameters: SlipParameters, name: string): number {
  return parameters.getParameterValue<number>(name) ?? Infinity;
}

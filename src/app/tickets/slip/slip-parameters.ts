import type { ParameterUtils } from '../../core/settings/parameter-utils';

/** The settings by which a slip is counted; read at every use, since the platform pushes changes. */
export type SlipParameters = Pick<
  ParameterUtils,
  | 'getParameterValue'
  | 'getIcParameterValue'
  | 'isIcParameterOn'
  | 'getBonusForNumberOfMatches'
  | 'getBonusHappyHour'
  | 'getMaxPayoutPerRiskLevel'
>;

/** A limit that the platform does not set does not limit. */
export function limitOf(parameters: SlipParameters, name: string): number {
  return parameters.getParameterValue<number>(name) ?? Infinity;
}

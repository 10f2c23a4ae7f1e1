import type { ParameterUtils } from '../../core/settings/parameter-utils';

/** Whether pages keep room for the scheduled jackpot. */
export function hasScheduledJackpot(parameters: ParameterUtils): boolean {
  return ['VUDO_SHOW_JACKPOT', 'JACKPOT_SCHEDULED_CONFIG'].every((name) =>
    parameters.getParameterValue(name),
  );
}

import type { ParameterUtils } from '../../core/settings/parameter-utils';

/** Returns whether pages reserve space for the scheduled jackpot. */
export function hasScheduledJackpot(parameters: ParameterUtils): boolean {
  return ['VUDO_SHOW_JACKPOT', 'JACKPOT_SCHEDULED_CONFIG'].every((name) =>
    parameters.getParameterValue(name),
  );
}

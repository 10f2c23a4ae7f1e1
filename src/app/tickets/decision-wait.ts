import { type Observable, filter, first, timeout } from 'rxjs';
import type { ParameterUtils } from '../core/settings/parameter-utils';
import type { UserNotification } from '../account/notifications/user-notification';

/**
 * The notification that decides a ticket. It fails when none of any kind arrives for a while: as long as
 * the platform speaks at all, the answer may still come.
 */
export function waitForDecision(
  notifications: Observable<UserNotification>,
  isDecision: (notification: UserNotification) => boolean,
  patience: number,
): Observable<UserNotification> {
  return notifications.pipe(timeout(patience), filter(isDecision), first());
}

export function decisionPatience(parameters: ParameterUtils): number {
  return 1000 * (parameters.getParameterValue<number>('BET_AUTHORIZATION_TIMEOUT') || 30);
}

import { type Observable, filter, timeout } from 'rxjs';
import type { ParameterUtils } from '../core/settings/parameter-utils';
import type { UserNotification } from '../account/notifications/user-notification';

/**
 * The notifications that decide on a ticket. They fail when none of any kind arrives for a while: as long as
 * the platform speaks at all, the answer may still come.
 */
export function followDecisions(
  notifications: Observable<UserNotification>,
  isDecision: (notification: UserNotification) => boolean,
  patience: number,
): Observable<UserNotification> {
  return notifications.pipe(timeout(patience), filter(isDecision));
}

export function decisionPatience(parameters: ParameterUtils): number {
  return 1000 * (parameters.getParameterValue<number>('BET_AUTHORIZATION_TIMEOUT') || 30);
}

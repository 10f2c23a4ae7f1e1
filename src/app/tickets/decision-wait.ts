import { type Observable, filter, timeout } from 'rxjs';
import type { ParameterUtils } from '../core/settings/parameter-utils';
import type { UserNotification } from '../account/notifications/user-notification';

/**
 * Emits the notifications that decide on a ticket. Fails if no notification of any kind arrives for `timeoutInMs`
 * milliseconds: while the platform still sends some, the decision may still come.
 */
export function waitForDecisions(
  notifications: Observable<UserNotification>,
  isDecision: (notification: UserNotification) => boolean,
  timeoutInMs: number,
): Observable<UserNotification> {
  return notifications.pipe(timeout(timeoutInMs), filter(isDecision));
}

export function decisionTimeout(parameters: ParameterUtils): number {
  return 1000 * (parameters.getParameterValue<number>('BET_AUTHORIZATION_TIMEOUT') || 30);
}

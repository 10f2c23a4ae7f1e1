import { Service } from '@angular/core';
import { Subject } from 'rxjs';
import type { NotificationType } from './notification-types';
import type { NotificationData, UserNotification } from './user-notification';

/**
 * Passes changes of the user's status on to the identity verification and the gifts. These use services that in
 * turn use the notifications, so both sides depend on this hub only. Late subscribers don't get past events.
 */
@Service()
export class AccountStatusHub {
  /** The type of every change of the user's status, for the video identification. */
  readonly blinkingStatus = new Subject<NotificationType>();
  /** The same changes with their data, for the identity verification. Emits after `blinkingStatus`. */
  readonly incodeStatus = new Subject<UserNotification>();
  readonly unlockedFreebets = new Subject<NotificationData>();
  readonly giftChanges = new Subject<void>();
}

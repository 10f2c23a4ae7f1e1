import { Service } from '@angular/core';
import { Subject } from 'rxjs';
import type { NotificationType } from './notification-types';
import type { NotificationData, UserNotification } from './user-notification';

/**
 * What the notifications say to those who check the user's identity and to his gifts. These need services
 * that in turn wait for notifications, so both sides know only this hub. Nothing is replayed.
 */
@Service()
export class AccountStatusHub {
  /** Every change of the user's state, for the video identification. */
  readonly blinkingStatus = new Subject<NotificationType>();
  /** The same changes whole, for the identity verification, which hears of each after the former. */
  readonly incodeStatus = new Subject<UserNotification>();
  readonly unlockedFreebets = new Subject<NotificationData>();
  readonly giftChanges = new Subject<void>();
}

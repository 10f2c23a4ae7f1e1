import type { NotificationType } from './notification-types';

/** What the platform tells a user of his account. */
export interface UserNotification {
  readonly uuid: string;
  /** Milliseconds since the epoch. */
  readonly createdTime: number;
  readonly read: boolean;
  readonly userUuid: string;
  readonly notificationType: NotificationType;
  readonly title: string;
  readonly body: string;
  readonly data?: NotificationData | null;
}

/** The particulars of a notification; which there are follows from its type, and all of them are texts. */
export interface NotificationData {
  readonly [name: string]: string | undefined;
}

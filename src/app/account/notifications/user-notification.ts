import type { NotificationType } from './notification-types';

/** A notification about the user's account. */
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

/** Details of a notification. The fields depend on its type, and all values are strings. */
export interface NotificationData {
  readonly [name: string]: string | undefined;
}

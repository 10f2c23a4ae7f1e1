import type { UserNotification } from './user-notification';

export type NotificationList = readonly UserNotification[];

/** Maximum number of notifications per user. */
const MAX_NOTIFICATIONS = 20;

/** Adds the new notification at the top, as unread. Returns the same list if it is already there. */
export function addNotification(stored: NotificationList, arrived: UserNotification): NotificationList {
  if (stored.some(({ uuid }) => uuid === arrived.uuid)) return stored;
  return [{ ...arrived, read: false }, ...stored].slice(0, MAX_NOTIFICATIONS);
}

/**
 * Adds the notifications from the platform, newest first, without those created before the user cleared the
 * list.
 */
export function mergeNotifications(
  stored: NotificationList,
  incoming: NotificationList,
  clearedTime: number | null,
): NotificationList {
  const merged = new Map(stored.map((notification) => [notification.uuid, notification]));
  for (const notification of incoming) {
    const isCleared = notification.createdTime < (clearedTime ?? 0);
    if (!isCleared && !merged.has(notification.uuid)) merged.set(notification.uuid, notification);
  }
  return [...merged.values()].sort((a, b) => b.createdTime - a.createdTime).slice(0, MAX_NOTIFICATIONS);
}

export function markAsRead(stored: NotificationList): NotificationList {
  return stored.map((notification) => ({ ...notification, read: true }));
}

export function unreadCount(stored: NotificationList): number {
  return stored.filter(({ read }) => !read).length;
}

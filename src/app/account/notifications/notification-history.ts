import { Service, inject } from '@angular/core';
import { filter, fromEvent } from 'rxjs';
import { PlatformClock } from '../../core/requests/platform-clock';
import { Storage } from '../../core/session/storage';
import { type NotificationList, markAsRead, mergeNotifications, addNotification } from './notification-list';
import type { UserNotification } from './user-notification';

/** Keeps each user's notifications on the device, also after they log out. */
@Service()
export class NotificationHistory {
  /** Emits when another tab changes a stored list, e.g. because the user has read it there. */
  readonly changedElsewhere = fromEvent<StorageEvent>(window, 'storage').pipe(
    filter(({ key }) => !!key?.includes(listKey(''))),
  );

  private readonly storage = inject(Storage);
  private readonly clock = inject(PlatformClock);
  /** The last change of each user's list. The next one waits for it, so that they don't overwrite each other. */
  private readonly lastChanges = new Map<string, Promise<void>>();

  /** Returns `null` if nothing is stored. */
  async read(userUuid: string): Promise<NotificationList | null> {
    await this.lastChanges.get(userUuid);
    return this.storage.get(listKey(userUuid));
  }

  add(notification: UserNotification): Promise<void> {
    return this.change(notification.userUuid, (stored) => addNotification(stored, notification));
  }

  merge(userUuid: string, incoming: NotificationList): Promise<void> {
    return this.change(userUuid, async (stored) =>
      mergeNotifications(stored, incoming, await this.storage.get(clearedKey(userUuid))),
    );
  }

  markAllRead(userUuid: string): Promise<void> {
    return this.change(userUuid, markAsRead);
  }

  clear(userUuid: string): Promise<void> {
    return this.enqueueChange(userUuid, async () => {
      const stored = (await this.storage.get<NotificationList>(listKey(userUuid))) ?? [];
      let clearedTime = this.clock.now();
      // The platform's clock can be some seconds behind the newest notifications.
      for (const { createdTime } of stored) if (createdTime >= clearedTime) clearedTime = createdTime + 1;
      await this.storage.set(clearedKey(userUuid), clearedTime);
      await this.storage.remove(listKey(userUuid));
    });
  }

  private change(
    userUuid: string,
    next: (stored: NotificationList) => NotificationList | Promise<NotificationList>,
  ): Promise<void> {
    return this.enqueueChange(userUuid, async () => {
      const stored = (await this.storage.get<NotificationList>(listKey(userUuid))) ?? [];
      const list = await next(stored);
      if (list.length) await this.storage.set(listKey(userUuid), list);
    });
  }

  private enqueueChange(userUuid: string, step: () => Promise<void>): Promise<void> {
    const before = this.lastChanges.get(userUuid) ?? Promise.resolve();
    const change = before
      .then(step)
      .catch((error) => console.warn('Could not store the notifications:', error));
    this.lastChanges.set(userUuid, change);
    return change;
  }
}

function listKey(userUuid: string): string {
  return `qz-notifications-${userUuid}`;
}

function clearedKey(userUuid: string): string {
  return `qz-notifications-cleared-${userUuid}`;
}

import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { NotificationService } from '../../account/notifications/notification-service';
import { UserDialogs } from '../../shared-ui/user-dialogs';

/** Shows the number of unread notifications and opens their list. */
@Component({
  selector: 'qz-notification-bell',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="qz-icon-button icon-bell"
      [attr.aria-label]="('l_notification.bar.title' | translate) + (unread() ? ' ' + unread() : '')"
      (click)="openNotificationModal()"
    >
      @if (unread()) {
        <span class="qz-badge">{{ unread() }}</span>
      }
    </button>
  `,
})
export class NotificationBell {
  private readonly notifications = inject(NotificationService);
  private readonly dialogs = inject(UserDialogs);
  protected readonly unread = toSignal(this.notifications.getUnreadNotifications());

  /** Marks the notifications as read only after the list has opened: if it fails to load, they stay unread. */
  protected async openNotificationModal(): Promise<void> {
    const list = await this.dialogs.open('notificationsModal', async () => {
      const notifications = await this.notifications.getAllNotifications();
      const { NotificationsModal } = await import('bundles/every-visit');
      return {
        component: NotificationsModal,
        componentProps: { notifications },
        cssClass: 'custom-modal custom-modal-notifications',
      };
    });
    if (list) await this.notifications.clearNumberOfUnreadNotifications();
  }
}

import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Modals } from '../../core/overlays/modals';
import { TranslatePipe } from '@ngx-translate/core';
import { NotificationService } from '../../account/notifications/notification-service';

/** Counts the notifications that the user has not seen, and shows them. */
@Component({
  selector: 'qz-notification-bell',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      [attr.aria-label]="('profile_settings.notification' | translate) + (unread() ? ' ' + unread() : '')"
      (click)="openNotificationModal()"
    >
      <svg viewBox="0 0 24 24" aria-hidden="true">
        <path d="M6 16V11a6 6 0 0 1 12 0v5l2 2H4zM10 21h4" />
      </svg>
      @if (unread()) {
        <span class="badge">{{ unread() }}</span>
      }
    </button>
  `,
  styleUrl: './notification-bell.css',
})
export class NotificationBell {
  private readonly notifications = inject(NotificationService);
  private readonly modals = inject(Modals);
  protected readonly unread = toSignal(this.notifications.getUnreadNotifications());
  private isOpening = false;

  /** The list is read before it is marked, so that it shows what was new. */
  protected async openNotificationModal(): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    try {
      const notifications = await this.notifications.getAllNotifications();
      const { NOTIFICATIONS_MODAL, NotificationsModal } =
        await import('../notifications-modal/notifications-modal');
      const modal = await this.modals.create({
        id: NOTIFICATIONS_MODAL,
        component: NotificationsModal,
        componentProps: { notifications },
        cssClass: 'custom-modal custom-modal-notifications',
      });
      await modal.present();
    } finally {
      this.isOpening = false;
    }
    await this.notifications.clearNumberOfUnreadNotifications();
  }
}

import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { NotificationData, UserNotification } from '../../account/notifications/user-notification';
import { FcmService } from '../../account/push-messages/fcm-service';
import { UtilService } from '../../core/texts/util-service';
import { ModalHeader } from '../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../shared-ui/user-dialogs';

/** Longer texts are cut to this number of characters until the user expands them. */
const FOLDED_LENGTH = 120;

/** List of the notifications that are stored on the device. A tap on a bet or a payout opens its ticket. */
@Component({
  selector: 'qz-notifications-modal',
  imports: [ModalHeader, NgTemplateOutlet, TranslatePipe],
  templateUrl: './notifications-modal.html',
  styleUrl: './notifications-modal.css',
})
export class NotificationsModal {
  /** Newest first. */
  readonly notifications = input<readonly UserNotification[] | null>();

  private readonly dialogs = inject(UserDialogs);
  private readonly push = inject(FcmService);
  private readonly texts = inject(UtilService);
  private readonly unfolded = signal<ReadonlySet<string>>(new Set());

  protected isTicket({ notificationType }: UserNotification): boolean {
    return notificationType === 'BET' || notificationType === 'PAYOUT';
  }

  protected showMore({ body }: UserNotification): boolean {
    return body.length > FOLDED_LENGTH;
  }

  protected isOpen({ uuid }: UserNotification): boolean {
    return this.unfolded().has(uuid);
  }

  protected getBody(notification: UserNotification): string {
    const isWhole = this.isTicket(notification) || this.isOpen(notification);
    return isWhole ? notification.body : notification.body.slice(0, FOLDED_LENGTH);
  }

  protected formatDate(time: number): string {
    return this.texts.getDateStr(time);
  }

  protected toggleBody({ uuid }: UserNotification): void {
    this.unfolded.update((uuids) => {
      const others = [...uuids].filter((other) => other !== uuid);
      return new Set(uuids.has(uuid) ? others : [...others, uuid]);
    });
  }

  protected openTicketStatus(data: NotificationData | null | undefined): void {
    if (data?.ticketUuid) this.push.openTicketNotificationModal(data.ticketUuid);
  }

  protected dismissModal(): void {
    void this.dialogs.close('notificationsModal');
  }
}

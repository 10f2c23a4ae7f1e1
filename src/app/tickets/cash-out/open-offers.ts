import type { NotificationList } from '../../account/notifications/notification-list';

/** Those of the platform's last notifications that offer money for a ticket, and still wait for an answer. */
export function openOffers(last: NotificationList, now: number): NotificationList {
  return last.filter(({ notificationType, createdTime, data }) => {
    const isOpen = notificationType === 'PREPAYMENT_CONFIRM_REQUIRED' && Number(data?.requestDeadline) > now;
    const isAnswer = (other: (typeof last)[number]) =>
      other.data?.ticketUuid === data?.ticketUuid && other.createdTime > createdTime;
    return isOpen && !last.some(isAnswer);
  });
}

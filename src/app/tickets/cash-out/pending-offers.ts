import type { NotificationList } from '../../account/notifications/notification-list';

/** Returns the cash-out offers among the last notifications that have not expired and are not answered yet. */
export function pendingOffers(last: NotificationList, now: number): NotificationList {
  return last.filter(({ notificationType, createdTime, data }) => {
    const isOpen = notificationType === 'PREPAYMENT_CONFIRM_REQUIRED' && Number(data?.requestDeadline) > now;
    const isAnswer = (other: (typeof last)[number]) =>
      other.data?.ticketUuid === data?.ticketUuid && other.createdTime > createdTime;
    return isOpen && !last.some(isAnswer);
  });
}

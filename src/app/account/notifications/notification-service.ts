import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, Subject, distinct, filter, map, merge } from 'rxjs';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { ToastEventType, ToastService } from '../../core/hubs/toast-service';
import { MessageUtilService } from '../../core/push/message-util-service';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { WebsocketService } from '../../core/push/websocket-service';
import { responseOrNull } from '../../core/session/response-of';
import { numberOf } from '../../core/settings/number-of';
import type { BalanceRecord } from '../../core/user/balance-record';
import { BalanceService } from '../../core/user/balance-service';
import type { DepositMessage } from '../../core/user/deposit-message';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import { UserService } from '../user/user-service';
import { AccountStatusHub } from './account-status-hub';
import { DepositNotifications } from './deposit-notifications';
import { NotificationHistory } from './notification-history';
import { type NotificationList, unreadCount } from './notification-list';
import { handlingOf } from './notification-types';
import type { UserNotification } from './user-notification';

/**
 * Handles the notifications about the user's account: updates the balance, shows a toast, adds them to the
 * history and passes them on to other services.
 */
@Service()
export class NotificationService {
  private readonly messages = inject(MessageUtilService);
  private readonly history = inject(NotificationHistory);
  private readonly deposits = inject(DepositNotifications);
  private readonly hub = inject(AccountStatusHub);
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private readonly balances = inject(BalanceService);
  private readonly tickets = inject(TicketHelperService);
  private readonly toasts = inject(ToastService);

  private readonly frames = new Subject<PushFrame>();
  private readonly processed = new Subject<UserNotification>();
  private readonly last = new Subject<NotificationList>();
  private readonly unread = new ReplaySubject<number>(1);

  constructor() {
    const push = inject(WebsocketService);
    push.getNotificationHistory().subscribe(() => void this.getNotificationHistory());
    push.getNotificationMessageReceived().subscribe(({ message, history }) => {
      if (history) void this.merge(this.decode<NotificationList>(message));
      else this.frames.next(message);
    });
    merge(userChanges(this.userInfo.iUserInfoData), this.history.changedElsewhere).subscribe(
      () => void this.recalculateUnreadNotification(),
    );
  }

  /** Call it once. */
  initNotifications(): void {
    // Separate subscriptions, so that an error in one doesn't stop the others.
    this.processed.subscribe((notification) => this.handleUserStatus(notification));
    this.processed.subscribe((notification) => this.handleGifts(notification));
    this.processed.subscribe((notification) => this.handleBalance(notification));
    this.processed.subscribe((notification) => this.showToast(notification));
    this.processed.subscribe((notification) => void this.storeNotification(notification));
    this.processed.subscribe((notification) => {
      if (notification.notificationType === 'DEPOSIT') void this.deposits.handle(notification);
    });
    this.frames
      .pipe(
        map((frame) => this.decode<UserNotification>(frame)),
        filter((notification) => notification !== null),
        filter((notification) => this.isForUser(notification)),
        // The push channel may deliver a notification twice.
        distinct((notification) => notification.uuid ?? notification),
      )
      .subscribe((notification) => this.processed.next(notification));
  }

  getProcessedNotificationSubject(): Observable<UserNotification> {
    return this.processed.asObservable();
  }

  /**
   * Emits the user's notifications of every type that the platform has stored, each time they are loaded, e.g.
   * after a connect.
   */
  getLastNotifications(): Observable<NotificationList> {
    return this.last.asObservable();
  }

  getUnreadNotifications(): Observable<number> {
    return this.unread.asObservable();
  }

  async recalculateUnreadNotification(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (user) await this.countUnread(user.uuid);
    else this.unread.next(0);
  }

  /** Returns `null` if no user is logged in or nothing is stored. */
  async getAllNotifications(): Promise<NotificationList | null> {
    const user = await this.userInfo.getIUserInfo();
    return user && this.history.read(user.uuid);
  }

  async clearNumberOfUnreadNotifications(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (!user) return;
    await this.history.markAllRead(user.uuid);
    await this.countUnread(user.uuid);
  }

  async clearNotifications(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (!user) return;
    await this.history.clear(user.uuid);
    await this.countUnread(user.uuid);
  }

  /** Loads the notifications that were sent while the push channel was disconnected. */
  async getNotificationHistory(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (user) await this.merge(await responseOrNull(this.users.getUserNotifications(user.uuid)));
  }

  getDepositBankPayInNotificationAsObs(): Observable<UserNotification> {
    return this.deposits.bankDeposits.asObservable();
  }

  getDepositMessageAsObservable(): Observable<DepositMessage> {
    return this.deposits.completed.asObservable();
  }

  getFirstDepositObs(): Observable<UserNotification> {
    return this.deposits.firstDeposits.asObservable();
  }

  updateBalance(record: BalanceRecord): void {
    this.balances.updateBalance(record);
  }

  private decode<T>(frame: PushFrame): T | null {
    return this.messages.decodeMessage<T>(frame.body, isCompressed(frame));
  }

  /** After a change of the user, the push channel may still deliver notifications of the previous one. */
  private isForUser({ userUuid }: UserNotification): boolean {
    return !userUuid || userUuid === this.userInfo.iUserInfoData.value?.uuid;
  }

  private handleUserStatus(notification: UserNotification): void {
    if (!handlingOf(notification).isUserStatus) return;
    const { notificationType, data } = notification;
    this.userInfo.pollAndSaveIUserInfo(false);
    this.hub.blinkingStatus.next(notificationType);
    this.hub.incodeStatus.next(notification);
    this.userInfo.sendRegistrationStatus(notification);
    if (notificationType === 'ICUSER_DOCUMENT_STATUS_CHANGE')
      this.userInfo.sendDocumentStatusChange(Number(data?.documentStatus));
    if (notificationType === 'ICUSER_AML_BLOCKED')
      this.userInfo.sendAmlBlockedChange(data?.amlBlocked === 'true');
  }

  private handleGifts({ notificationType, data }: UserNotification): void {
    if (notificationType === 'IUSER_GIFT_CHANGE') this.hub.giftChanges.next();
    if (notificationType === 'ICUSER_BONUS_STATUS_CHANGE' && data?.notificationType === notificationType)
      this.hub.unlockedFreebets.next(data);
  }

  /** Amounts arrive as strings. */
  private handleBalance({ notificationType, data }: UserNotification): void {
    if (notificationType !== 'IUSER_ACCOUNT_BALANCE' || !data) return;
    const { balance, reserved, ...record } = data;
    const amount = numberOf(balance);
    if (amount === null) return;
    this.updateBalance({
      ...(record as Pick<BalanceRecord, 'lscn' | 'accountType'>),
      balance: amount,
      ...(reserved != null && { reserved: numberOf(reserved) ?? 0 }),
    });
  }

  /** Shows no toast for the ticket that is being processed, as its own dialogs tell the result. */
  private showToast(notification: UserNotification): void {
    const color = handlingOf(notification).toast;
    const ticket = notification.data?.ticketUuid;
    if (!color || (ticket && ticket === this.tickets.getTicketUuidInProcessing())) return;
    const eventType = ToastEventType.NOTIFICATION;
    this.toasts.pushNewToastMessage({ message: notification.body, eventType, color });
  }

  private async storeNotification(notification: UserNotification): Promise<void> {
    if (!handlingOf(notification).isStored) return;
    await this.history.add(notification);
    await this.countUnread(notification.userUuid);
  }

  private async merge(incoming: NotificationList | null): Promise<void> {
    this.last.next((incoming ?? []).filter((notification) => this.isForUser(notification)));
    const list = (incoming ?? []).filter((notification) => handlingOf(notification).isStored);
    const owner = list[0]?.userUuid;
    if (!owner) return;
    await this.history.merge(owner, list);
    await this.countUnread(owner);
  }

  /** Updates the unread count only if the list belongs to the logged-in user. */
  private async countUnread(userUuid: string): Promise<void> {
    const list = await this.history.read(userUuid);
    const user = await this.userInfo.getIUserInfo();
    if (user?.uuid === userUuid) this.unread.next(unreadCount(list ?? []));
  }
}

import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { zlibSync } from 'fflate';
import { ReplaySubject, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../testing/session-fixture';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { ToastService } from '../../core/hubs/toast-service';
import { type NotificationMessage, WebsocketService } from '../../core/push/websocket-service';
import { PlatformClock } from '../../core/requests/platform-clock';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { BalanceService } from '../../core/user/balance-service';
import { CurrentSession } from '../../core/session/current-session';
import type { UserInfoService } from '../../core/user/user-info-service';
import { AccountStatusHub } from './account-status-hub';
import { NotificationService } from './notification-service';
import type { NotificationType } from './notification-types';
import type { UserNotification } from './user-notification';

describe('NotificationService', () => {
  const scripts = { loadSportradarFirstDeposit: vi.fn(), loadSportradarDeposit: vi.fn() };
  let platform: HttpTestingController;
  let userInfo: UserInfoService;
  let connected: ReplaySubject<void>;
  let frames: Subject<NotificationMessage>;
  let notifications: NotificationService;
  let count = 0;

  beforeEach(async () => {
    vi.resetAllMocks();
    connected = new ReplaySubject(1);
    frames = new Subject();
    const push = {
      getNotificationHistory: () => connected,
      getNotificationMessageReceived: () => frames,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: WebsocketService, useValue: push },
        { provide: ScriptLoaderService, useValue: scripts },
      ],
    });
    ({ platform, userInfo } = setUpSession());
    await userInfo.saveIUserInfo(ANA);
    notifications = TestBed.inject(NotificationService);
    notifications.initNotifications();
  });

  const notice = (notificationType: NotificationType, more: Partial<UserNotification> = {}) =>
    ({
      uuid: `n${++count}`,
      createdTime: count,
      userUuid: ANA.uuid,
      read: false,
      notificationType,
      title: notificationType,
      body: notificationType,
      ...more,
    }) as UserNotification;
  const packed = (value: unknown) =>
    btoa(String.fromCharCode(...zlibSync(new TextEncoder().encode(JSON.stringify(value)))));
  const receive = (value: unknown, history = false) =>
    frames.next({ message: { headers: {}, body: packed(value) }, history });
  const stored = async () => (await notifications.getAllNotifications())?.map(({ uuid }) => uuid);
  const collect = <T>(stream: { subscribe(next: (value: T) => void): unknown }): T[] => {
    const values: T[] = [];
    stream.subscribe((value) => values.push(value));
    return values;
  };

  it('processes all of 100 notifications that arrive at once, and stores the newest 20', async () => {
    const processed = collect(notifications.getProcessedNotificationSubject());
    const unread = collect(notifications.getUnreadNotifications());
    const sent = Array.from({ length: 100 }, () => notice('BET'));
    sent.forEach((notification) => receive(notification));
    await notifications.clearNumberOfUnreadNotifications();
    receive(notice('DIRECT', { uuid: 'late' }));
    await settled();
    expect(processed.slice(0, 100)).toEqual(sent);
    const newest = sent.slice(-19).reverse();
    expect(await stored()).toEqual(['late', ...newest.map(({ uuid }) => uuid)]);
    expect(unread.slice(-2)).toEqual([0, 1]);
  });

  it.each([
    [{}, packed, 1],
    [{ ZIP: 'T' }, packed, 1],
    [{ ZIP: 'F' }, JSON.stringify, 1],
    [{}, JSON.stringify, 0],
    [{ ZIP: 'F' }, () => '{', 0],
  ])('decodes the body according to the headers %j', (headers, write, expected) => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    const processed = collect(notifications.getProcessedNotificationSubject());
    frames.next({ message: { headers, body: write(notice('BET')) }, history: false });
    expect(processed).toHaveLength(expected);
  });

  it('loads the history after every connect, and merges the history that is pushed', async () => {
    receive(notice('BET', { uuid: 'known' }));
    for (const [uuid, type] of [['missed', 'PAYOUT'] as const, ['status', 'ICUSER_AML_BLOCKED'] as const]) {
      connected.next();
      await settled();
      const request = platform.expectOne(({ url }) => url === '/restapi/user/notifications');
      expect(request.request.params.get('userUuid')).toBe(ANA.uuid);
      request.flush([notice(type, { uuid, createdTime: 1000 })]);
    }
    receive([notice('DIRECT', { uuid: 'pushed', createdTime: 2000 })], true);
    await settled();
    expect(await stored()).toEqual(['pushed', 'missed', 'known']);
  });

  it('after the list is cleared, adds newer notifications even if the clock of the device is ahead', async () => {
    const platformTime = Date.now() - 3_600_000;
    TestBed.inject(PlatformClock).update(platformTime);
    await notifications.clearNotifications();
    const older = notice('DIRECT', { uuid: 'older', createdTime: platformTime - 1000 });
    const newer = notice('DIRECT', { uuid: 'newer', createdTime: platformTime + 1000 });
    receive([older, newer], true);
    await settled();
    expect(await stored()).toEqual(['newer']);
  });

  it('does not bring back a cleared notification that is newer than the last response', async () => {
    TestBed.inject(PlatformClock).update(Date.now() - 5000);
    const latest = notice('BET', { createdTime: Date.now() - 1000 });
    receive(latest);
    await notifications.clearNotifications();
    receive([latest], true);
    await settled();
    expect(await stored()).toBeUndefined();
  });

  it('does not count notifications that were read in another tab', async () => {
    const unread = collect(notifications.getUnreadNotifications());
    receive(notice('BET'));
    await settled();
    const key = `korvan/qz-notifications-${ANA.uuid}`;
    localStorage.setItem(key, localStorage.getItem(key)!.replace('"read":false', '"read":true'));
    window.dispatchEvent(new StorageEvent('storage', { key }));
    await settled();
    expect(unread).toEqual([1, 0]);
  });

  it('does not show the notifications of one user to the next', async () => {
    const unread = collect(notifications.getUnreadNotifications());
    const toasts = collect(TestBed.inject(ToastService).getToastChangedMessageSubject());
    receive(notice('BET'));
    await settled();
    await TestBed.inject(CurrentSession).end();
    await settled();
    receive(notice('BET'));
    await userInfo.saveIUserInfo(BORIS);
    receive(notice('BET'));
    receive([notice('DIRECT')], true);
    await settled();
    expect(await stored()).toBeUndefined();
    expect([toasts.length, unread]).toEqual([1, [1, 0, 0]]);
    await userInfo.saveIUserInfo(ANA);
    await settled();
    expect(unread.at(-1)).toBe(2);
  });

  it.each([
    ['INTERNET', 'getInternetBalanceSubject'],
    ['LOYALITY', 'getLoyaltyBalancetSubject'],
    ['FB', 'getFreebetBalanceSubject'],
  ] as const)('updates the balance %s only with newer records', (accountType, subject) => {
    const shown = TestBed.inject(BalanceService)[subject]();
    const push = (balance: string, lscn: string) =>
      receive(notice('IUSER_ACCOUNT_BALANCE', { data: { balance, lscn, accountType } }));
    const steps = [
      ['10', '9'],
      ['20', '10'],
      ['30', '10'],
      ['40', '9'],
      ['50.5', '101'],
      ['', '102'],
      ['none', '103'],
    ] as const;
    const balances = steps.map(([balance, lscn]) => {
      push(balance, lscn);
      return shown.value?.balance;
    });
    expect(balances).toEqual([10, 20, 20, 20, 50.5, 50.5, 50.5]);
  });

  it.each([
    ['BET', 't1', 'success'],
    ['BET', 'in-process', undefined],
    ['TICKET_ON_AUTH', undefined, 'warning'],
    ['PAYIN_DENIED', 't1', 'danger'],
    ['DIRECT', undefined, undefined],
    ['SOMETHING_NEW' as NotificationType, undefined, undefined],
  ] as const)('shows a toast for %s (ticket %s): %s', (type, ticketUuid, color) => {
    TestBed.inject(TicketHelperService).setTicketUuidInProcessing('in-process');
    const toasts = collect(TestBed.inject(ToastService).getToastChangedMessageSubject());
    receive(notice(type, ticketUuid ? { data: { ticketUuid } } : {}));
    expect(toasts.map((toast) => toast.color)).toEqual(color ? [color] : []);
  });

  it('starts to reload the user record before it publishes a new status', () => {
    const steps: string[] = [];
    const hub = TestBed.inject(AccountStatusHub);
    const poll = vi.spyOn(userInfo, 'pollAndSaveIUserInfo').mockImplementation(() => void steps.push('read'));
    hub.incodeStatus.subscribe(({ data }) => steps.push(`identity ${data?.identificationStatus}`));
    hub.blinkingStatus.subscribe((type) => steps.push(type));
    userInfo.getAmlBlockedChangeSubject().subscribe((isBlocked) => steps.push(`AML ${isBlocked}`));
    receive(notice('ICUSER_IDENTIFICATION_STATUS_CHANGE', { data: { identificationStatus: '2' } }));
    receive(notice('ICUSER_AML_BLOCKED', { data: { amlBlocked: 'false' } }));
    expect(poll).toHaveBeenCalledWith(false);
    expect(steps).toEqual([
      'read',
      'ICUSER_IDENTIFICATION_STATUS_CHANGE',
      'identity 2',
      'read',
      'ICUSER_AML_BLOCKED',
      'identity undefined',
      'AML false',
    ]);
  });

  describe('deposits', () => {
    const cash = { amount: '20.5', depositUuid: 'd1', depositAccount: 'INTESA', accountType: 'INTERNET' };
    const message = { amount: 20.5, depositUuid: 'd1', paymentChannel: 'INTESA' };
    const answerUser = (record: object | null) =>
      platform.expectOne(({ url }) => url === '/vudo/profile/iUserInfo.json').flush(record);

    it.each([
      ['first deposit', { firstDepositDate: null }, 1],
      ['first deposit, with a date from a minute ago', { firstDepositDate: Date.now() - 60_000 }, 1],
      ['later deposit', { firstDepositDate: Date.now() - 180_000 }, 0],
    ])('reports it once, after the user record is reloaded: %s', async (_, record, firsts) => {
      const isFirst = collect(notifications.getFirstDepositObs());
      const atBank = collect(notifications.getDepositBankPayInNotificationAsObs());
      const messages = collect(notifications.getDepositMessageAsObservable());
      receive(notice('DEPOSIT', { data: cash }));
      expect([atBank.length, messages.length]).toEqual([1, 0]);
      answerUser({ ...ANA, ...record });
      await settled();
      expect([isFirst.length, messages]).toEqual([firsts, [message]]);
      expect(await userInfo.getIUserInfo()).toMatchObject(record);
      const tag = firsts ? scripts.loadSportradarFirstDeposit : scripts.loadSportradarDeposit;
      expect(tag).toHaveBeenCalledExactlyOnceWith(ANA.uuid, 'd1', 20.5, '');
    });

    it('reports a deposit once if its notification arrives twice', async () => {
      const toasts = collect(TestBed.inject(ToastService).getToastChangedMessageSubject());
      const messages = collect(notifications.getDepositMessageAsObservable());
      const deposit = notice('DEPOSIT', { data: cash });
      receive(deposit);
      receive(deposit);
      answerUser(ANA);
      await settled();
      expect([toasts.length, messages]).toEqual([1, [message]]);
    });

    it('reports it if the tracking script fails, but not if the user record fails to load', async () => {
      vi.spyOn(console, 'error').mockReturnValue();
      vi.spyOn(console, 'warn').mockReturnValue();
      const messages = collect(notifications.getDepositMessageAsObservable());
      scripts.loadSportradarFirstDeposit.mockImplementation(() => {
        throw new Error('blocked');
      });
      receive(notice('DEPOSIT', { data: cash }));
      answerUser(ANA);
      await settled();
      expect(messages).toEqual([message]);
      receive(notice('DEPOSIT', { data: cash }));
      platform.expectOne(({ url }) => url.endsWith('iUserInfo.json')).error(new ProgressEvent('offline'));
      await settled();
      expect(messages).toHaveLength(1);
    });

    it.each([
      ['FB', 'VOUCHER', [{ ...message, paymentChannel: 'VOUCHER' }]],
      ['FB', 'CARD', []],
      ['LOYALITY', 'VOUCHER', []],
    ])(
      'does not reload the user record for the account %s and the type %s',
      (accountType, transactionSubType, expected) => {
        const messages = collect(notifications.getDepositMessageAsObservable());
        receive(notice('DEPOSIT', { data: { ...cash, accountType, transactionSubType } }));
        platform.expectNone(({ url }) => url.endsWith('iUserInfo.json'));
        expect(messages).toEqual(expected);
      },
    );
  });
});

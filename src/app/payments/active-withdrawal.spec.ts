import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, EMPTY, NEVER, type Observable, Subject, defer, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../testing/session-fixture';
import { NotificationService } from '../account/notifications/notification-service';
import { UserService } from '../account/user/user-service';
import type { WithdrawalRequest } from '../account/user/withdrawal';
import { AuthService } from '../core/session/auth-service';
import { BalanceService } from '../core/user/balance-service';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from '../shared-ui/user-dialogs';
import { ActiveWithdrawal } from './active-withdrawal';
import type { WithdrawalResponse } from './withdrawals';

const REQUEST: WithdrawalRequest = { uuid: 'w', amount: 500, depositAccount: null, additionalInfo: null };

const balance = new BehaviorSubject<{ reserved: number } | null>(null);
const notifications = new Subject<object>();
const askDialog = vi.fn(async () => ({}));
const openDialog = vi.fn(async () => null);
const isSameUser = vi.fn(async () => true);
/** The request that the platform has stored. */
let storedRequest: WithdrawalRequest | null;
let readRequest: () => Observable<WithdrawalRequest | null>;
let hasSession: boolean;
let active: ActiveWithdrawal;

const settled = () => vi.advanceTimersByTimeAsync(0);

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  storedRequest = null;
  hasSession = true;
  readRequest = () => of(hasSession ? storedRequest : null);
  balance.next(null);
  TestBed.configureTestingModule({
    providers: [
      ActiveWithdrawal,
      provideTranslateService(),
      { provide: AuthService, useValue: { isSameUser } },
      { provide: BalanceService, useValue: { getInternetBalanceSubject: () => balance } },
      { provide: NotificationService, useValue: { getProcessedNotificationSubject: () => notifications } },
      { provide: UserDialogs, useValue: { ask: askDialog, open: openDialog } },
      {
        provide: UserService,
        useValue: {
          getUserAccountInfo: () =>
            of(hasSession ? { balance: 1000, reserved: storedRequest?.amount ?? 0 } : null),
          getActiveWithdrawalRequest: () => defer(readRequest),
        },
      },
    ],
  });
  TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
  active = TestBed.inject(ActiveWithdrawal);
  await settled();
});

afterEach(() => vi.useRealTimers());

const unknown = { header: 'H', message: 'withdrawal.no_answer' };

it.each<[string, Observable<WithdrawalResponse>, WithdrawalRequest | null, object | null, boolean]>([
  ['is accepted', of({ isAccepted: true, message: 'Soon' }), REQUEST, { header: 'H', message: 'Soon' }, true],
  ['is refused', of({ isAccepted: false, message: 'No' }), null, { header: 'H', message: 'No' }, false],
  ['requires an identity check', of({ isAccepted: false, message: 'No', refusal: 10567 }), null, null, false],
  ['ends without a response', EMPTY, null, unknown, false],
  ['ends without a response, but was accepted', EMPTY, REQUEST, null, true],
  ['fails, but was accepted', throwError(() => new Error('down')), REQUEST, null, true],
  ['is never answered', NEVER, null, unknown, false],
])('shows the outcome of a request that %s', async (_, answer, request, dialog, isAccepted) => {
  const sent = vi.fn(() => {
    storedRequest = request;
    return answer;
  });
  const end = active.send('pay', defer(sent), 'H');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await end).toBe(isAccepted);
  await settled();
  expect(askDialog.mock.calls).toEqual(dialog ? [[dialog]] : []);
  expect(openDialog).toHaveBeenCalledTimes(dialog || isAccepted ? 0 : 1);
  expect([sent.mock.calls.length, active.request()]).toEqual([1, request]);
});

it('keeps showing the request if its cancellation fails with an expired session', async () => {
  storedRequest = REQUEST;
  await active.read();
  hasSession = false;
  expect(await active.send('cancel', EMPTY, 'H')).toBe(false);
  expect([askDialog.mock.calls, active.request()]).toEqual([[[unknown]], REQUEST]);
});

it('does not show the next user a message about a lost response', async () => {
  readRequest = () => {
    TestBed.inject(UserInfoService).iUserInfoData.next(BORIS);
    readRequest = () => of(null);
    return of(null);
  };
  expect(await active.send('pay', EMPTY, 'H')).toBe(false);
  expect(askDialog).not.toHaveBeenCalled();
});

it('sends nothing for a user who has logged in from another tab, and clears the data of the previous user', async () => {
  storedRequest = REQUEST;
  await active.read();
  const sent = vi.fn(() => NEVER);
  isSameUser.mockResolvedValueOnce(false);
  expect(await active.send('cancel', defer(sent), 'H')).toBe(false);
  expect(sent).not.toHaveBeenCalled();

  readRequest = () => NEVER;
  TestBed.inject(UserInfoService).iUserInfoData.next(BORIS);
  expect([active.isLoaded(), active.request()]).toEqual([false, null]);
});

it('updates after requests from other tabs and after payouts, and ignores outdated responses', async () => {
  storedRequest = REQUEST;
  balance.next({ reserved: 500 });
  await settled();
  expect(active.request()).toEqual(REQUEST);

  const late = new Subject<WithdrawalRequest | null>();
  readRequest = () => late;
  notifications.next({ notificationType: 'WITHDRAWAL', data: { accountType: 'INTERNET' } });
  storedRequest = null;
  readRequest = () => of(storedRequest);
  balance.next({ reserved: 0 });
  await settled();
  late.next(REQUEST);
  late.complete();
  await settled();
  expect(active.request()).toBeNull();
});

it('clears the code if another request was made elsewhere while the phone was asleep', async () => {
  const code = TestBed.runInInjectionContext(() => active.requestSignal<string>());
  code.set('1234');
  for (let time = 0; time < 2; time++) {
    storedRequest = { ...REQUEST };
    await active.read();
    expect(code()).toBe('1234');
  }
  storedRequest = { ...REQUEST, uuid: 'another' };
  document.dispatchEvent(new Event('visibilitychange'));
  await settled();
  expect([active.request()?.uuid, code()]).toEqual(['another', null]);
});

it('loads the request again after a failure, and hides it if it has ended', async () => {
  storedRequest = REQUEST;
  await active.read();
  storedRequest = null;
  readRequest = () => throwError(() => new Error('down'));
  balance.next({ reserved: 0 });
  await settled();
  expect(active.request()).toEqual(REQUEST);
  readRequest = () => of(storedRequest);
  await vi.advanceTimersByTimeAsync(5000);
  expect(active.request()).toBeNull();
});

it.each([
  ['{"location":{"id":"D","name":"N","address":"A","city":"C"}}', 'D'],
  ['{"location":', undefined],
  ['null', undefined],
  [null, undefined],
])('reads the cash point from %j', async (additionalInfo, id) => {
  storedRequest = { ...REQUEST, depositAccount: 'ACKRILA', additionalInfo };
  await active.read();
  expect([active.request()?.amount, active.cashPoint()?.id]).toEqual([500, id]);
});

import { HttpErrorResponse } from '@angular/common/http';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { Subject, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../../../testing/session-fixture';
import { NotificationService } from '../../../../account/notifications/notification-service';
import type { UserNotification } from '../../../../account/notifications/user-notification';
import { GoogleAnalyticsService } from '../../../../analytics/google-analytics-service';
import { FrameModal } from '../../../../core/device/frame-modal';
import { AppSettings } from '../../../../core/settings/app-settings';
import { UserInfoService } from '../../../../core/user/user-info-service';
import { UserDialogs } from '../../../../shared-ui/user-dialogs';
import { FORM_FIELDS, MonriPaymentService } from '../monri-payment-service';
import { MonriPayment } from './monri-payment';

const ask = vi.fn();
const open = vi.fn();
const navigateForward = vi.fn();
const sendDepositPaymentFailedEvent = vi.fn();
const monri = { getAll: vi.fn(), payinDeposit: vi.fn() };
const notifications = new Subject<UserNotification>();
/** Records what is posted to the gateway. */
const posted = vi.fn();
let fixture: ComponentFixture<MonriPayment>;
let page: HTMLElement;

const data = Object.fromEntries(FORM_FIELDS.map((name) => [name, `the ${name}`]));
const notifyDeposit = (depositUuid: string) =>
  notifications.next({ notificationType: 'DEPOSIT', data: { depositUuid } } as unknown as UserNotification);
const isPaying = () => !page.querySelector('iframe')!.closest('[hidden]');
const click = async (name: string) => {
  const buttons = [...page.querySelectorAll('button')];
  buttons.find(({ textContent }) => textContent.trim() === name)!.click();
  await fixture.whenStable();
};

beforeEach(async () => {
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(function (this: HTMLFormElement) {
    posted(this.action, this.target, [...new FormData(this)]);
  });
  ask.mockResolvedValue({});
  monri.getAll.mockReturnValue(of([]));
  monri.payinDeposit.mockReturnValue(of(data));
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTranslateService(),
      { provide: FrameModal, useValue: {} },
      { provide: GoogleAnalyticsService, useValue: { sendDepositPaymentFailedEvent } },
      { provide: MonriPaymentService, useValue: monri },
      { provide: NavController, useValue: { navigateForward } },
      { provide: NotificationService, useValue: { getProcessedNotificationSubject: () => notifications } },
      { provide: UserDialogs, useValue: { ask, open } },
    ],
  });
  TestBed.inject(AppSettings).icParams = {
    monriFormUrl: 'https://gateway.example/form',
    enableCardPromoCode: 'true',
  };
  TestBed.inject(AppSettings).parameterValueMap = {
    VUDO_INCREASE_DEPOSIT_PAYIN: { value: '100, 200', level: 'ROOT' },
  };
  TestBed.inject(TranslateService).use('sr_ME');
  TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
  fixture = TestBed.createComponent(MonriPayment);
  page = fixture.nativeElement;
  await fixture.whenStable();
});

it('posts the signed fields to the gateway, and returns to the form when this deposit has arrived', async () => {
  notifyDeposit('');
  await click('payment.sendInit');
  const fields = FORM_FIELDS.map((name) => [name, name === 'language' ? 'me' : data[name]]);
  expect(posted.mock.calls).toEqual([['https://gateway.example/form', 'atlasBankForm', fields]]);
  page.querySelector('iframe')!.dispatchEvent(new Event('load'));

  notifyDeposit('another');
  await fixture.whenStable();
  expect(isPaying()).toBe(true);
  const request = { uuid: data['order_number'], additionalInfo: 'Approved', orderDetails: '{}', amount: 100 };
  monri.getAll.mockReturnValue(of([{ ...request, uuid: 'of another tab' }, request]));
  monri.getAll.mockClear();
  for (let time = 0; time < 2; time++) notifyDeposit(data['order_number']!);
  await fixture.whenStable();
  expect(monri.getAll).toHaveBeenCalledOnce();
  expect(isPaying()).toBe(false);
  expect(open).toHaveBeenCalledOnce();
  expect((await open.mock.calls[0]![1]()).componentProps.transaction).toBe(request);
  expect(
    [...page.querySelectorAll<HTMLInputElement>('[type=checkbox]')].map(({ checked }) => checked),
  ).toEqual([false, false]);
});

it('returns to the form once if the payment was confirmed elsewhere while the phone was asleep', async () => {
  await click('payment.sendInit');
  page.querySelector('iframe')!.dispatchEvent(new Event('load'));
  const wakePhone = async (status: number) => {
    const request = { uuid: data['order_number'], amount: 100, status, orderDetails: '{}' };
    monri.getAll.mockReturnValue(of([{ ...request, additionalInfo: status ? null : 'Approved' }]));
    document.dispatchEvent(new Event('visibilitychange'));
    await fixture.whenStable();
  };
  await wakePhone(1);
  expect(isPaying()).toBe(true);
  await wakePhone(0);
  expect(isPaying()).toBe(false);
  notifyDeposit(data['order_number']!);
  await wakePhone(0);
  expect(open).toHaveBeenCalledOnce();
});

it.each([
  [new HttpErrorResponse({ status: 500, error: { order_info: 'Over your limit' } }), 'Over your limit', 1],
  [new HttpErrorResponse({ status: 500 }), 'global.error', 0],
  [new Error('offline'), 'global.error', 0],
])('posts nothing if the deposit cannot be opened: %s', async (error, header, navigations) => {
  ask.mockResolvedValue({ role: 'limits' });
  monri.payinDeposit.mockReturnValue(throwError(() => error));
  await click('payment.sendInit');
  expect(ask).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ header }));
  expect(
    [posted, navigateForward, sendDepositPaymentFailedEvent].map(({ mock }) => mock.calls.length),
  ).toEqual([0, navigations, 1]);
  expect(isPaying()).toBe(false);
  await click('payment.sendInit');
  expect(monri.payinDeposit).toHaveBeenCalledTimes(2);
});

it('clears the amount and the promo code when another user logs in', async () => {
  const fields = () => [...page.querySelectorAll<HTMLInputElement>('qz-text-field input')];
  const typed = () => fields().map(({ value }) => value);
  const fresh = typed();
  for (const field of fields()) {
    field.value = '700';
    field.dispatchEvent(new Event('input'));
  }
  await fixture.whenStable();
  expect(typed()).toEqual(['700', '700']);
  TestBed.inject(UserInfoService).iUserInfoData.next(BORIS);
  await fixture.whenStable();
  expect(typed()).toEqual(fresh);
});

import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../../../testing/session-fixture';
import { UserService } from '../../../../account/user/user-service';
import { FrameModal } from '../../../../core/device/frame-modal';
import { AppSettings } from '../../../../core/settings/app-settings';
import { UserInfoService } from '../../../../core/user/user-info-service';
import { ScriptLoaderService } from '../../../../third-party/script-loader-service';
import { UserDialogs } from '../../../../shared-ui/user-dialogs';
import type { CardElement, PaymentResponse } from '../monri-gateway';
import { MonriPaymentService, type MonriRequest } from '../monri-payment-service';
import { MonriComponentsPayment } from './monri-components-payment';

const ask = vi.fn();
const loadMonriScript = vi.fn();
const confirmPayment = vi.fn<() => Promise<PaymentResponse | undefined>>();
const monri = {
  getAll: vi.fn<() => Observable<readonly Partial<MonriRequest>[]>>(),
  getClientSecret: vi.fn(),
  getMonriSavedCards: () => of({ string: '' }),
  cancelTransaction: vi.fn(() => of({})),
};
/** Simulates an event from the gateway's fields. */
let reportField: (field: string, valid: boolean) => void;
let fixture: ComponentFixture<MonriComponentsPayment>;
let page: HTMLElement;

class Monri {
  readonly confirmPayment = confirmPayment;
  components() {
    const listeners = new Map<string, (event: { readonly valid: boolean }) => void>();
    reportField = (field, valid) => listeners.get(field)!({ valid });
    const card = { mount: vi.fn(), onChange: vi.fn(), addChangeListener: listeners.set.bind(listeners) };
    return { create: () => card as unknown as CardElement };
  }
}

const settle = async (time = 0) => {
  await vi.advanceTimersByTimeAsync(time);
  fixture.detectChanges();
};
const button = (name: string) =>
  [...page.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === name);
const shownMessages = () => ask.mock.calls.map(([{ message }]) => message);

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('Monri', Monri);
  ask.mockResolvedValue({});
  monri.getAll.mockReturnValue(of([{ uuid: 'order', amount: 100, status: 1, requestDate: 0 }]));
  monri.getClientSecret.mockReturnValue(of({ vudoResponseStatus: 'OK', data: { clientSecret: 'secret' } }));
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTranslateService(),
      { provide: FrameModal, useValue: {} },
      { provide: MonriPaymentService, useValue: monri },
      { provide: ScriptLoaderService, useValue: { loadMonriScript } },
      { provide: UserDialogs, useValue: { ask } },
      { provide: UserService, useValue: { getUserDetailsForm: () => of(null) } },
    ],
  });
  TestBed.inject(AppSettings).parameterValueMap = {
    VUDO_INCREASE_DEPOSIT_PAYIN: { value: '100.5', level: 'ROOT' },
  };
  TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
  fixture = TestBed.createComponent(MonriComponentsPayment);
  page = fixture.nativeElement;
});

afterEach(() => vi.useRealTimers());

/** Continues to the card fields, with a double tap. */
async function openCardFields(): Promise<void> {
  await settle();
  button('+')!.click();
  page.querySelector<HTMLElement>('.line')!.click();
  await settle();
  expect(button('next_step')!.disabled).toBe(true);
  button('card_payment.new_card')!.click();
  await settle();
  const next = button('next_step')!;
  for (let tap = 0; tap < 2; tap++) next.click();
  await settle(1000);
}

async function pay(): Promise<void> {
  await openCardFields();
  for (const field of ['card_number', 'cvv', 'expiry_date']) {
    expect(button('payment.sendInit')!.disabled).toBe(true);
    reportField(field, true);
    await settle();
  }
  const send = button('payment.sendInit')!;
  for (let tap = 0; tap < 2; tap++) send.click();
  await settle();
}

const result = (status: string) => ({
  result: {
    status,
    amount: 10_000,
    currency: 'KM',
    order_number: 'order',
    created_at: '2025-10-18T16:00:00Z',
  },
});
const lost = () => Promise.reject(new Error('offline'));

it.each<[string, () => Promise<PaymentResponse | undefined>, number | null, string[], number]>([
  ['approved', async () => result('approved'), 1, ['payment.transaction_successful'], 0],
  ['declined', async () => result('declined'), 1, ['payment.transaction_unsuccessful'], 1],
  ['invalid card', async () => ({ error: { message: 'Wrong card' } }), 1, [], 0],
  ['paid, but the response is lost', lost, 0, ['payment.transaction_successful'], 0],
  ['refused, but the response is lost', lost, 2, ['payment.transaction_unsuccessful'], 0],
  ['still open, and the response is lost', lost, 1, ['payment.no_answer'], 0],
  ['empty response', async () => undefined, 1, ['payment.no_answer'], 0],
  ['response lost, and the platform is not available', lost, null, ['payment.no_answer'], 0],
])('confirms a payment once and shows its outcome: %s', async (_, answer, status, messages, cancelled) => {
  confirmPayment.mockImplementation(async () => {
    const list = of([{ uuid: 'order', amount: 100, status: status ?? 0, requestDate: 0 }]);
    monri.getAll.mockReturnValue(status === null ? throwError(() => new Error('offline')) : list);
    return answer();
  });
  await pay();
  expect(shownMessages()).toEqual(messages);
  expect(
    [monri.getClientSecret, confirmPayment, monri.cancelTransaction].map(({ mock }) => mock.calls.length),
  ).toEqual([1, 1, cancelled]);
  expect(monri.getClientSecret).toHaveBeenCalledWith(100, false, '');
  const isOver = messages[0]?.startsWith('payment.transaction');
  expect(!!page.querySelector('qz-receipt')).toBe(!!isOver);
  if (!isOver) expect(button('payment.sendInit')!.disabled).toBe(false);
});

it('lets the user check a payment to which the bank does not respond', async () => {
  confirmPayment.mockReturnValue(new Promise(() => undefined));
  await pay();
  await settle(30_000);
  button('card_payment.look_up')!.click();
  await settle();
  expect(shownMessages()).toEqual(['payment.no_answer']);
  monri.getAll.mockReturnValue(of([{ uuid: 'order', amount: 100, status: 0, requestDate: 0 }]));
  button('card_payment.look_up')!.click();
  await settle();
  expect(shownMessages().at(-1)).toBe('payment.transaction_successful');
});

it('shows no outcome if another tab has opened a payment with the same amount', async () => {
  const open = (uuid: string) => ({ uuid, amount: 100, status: 1, requestDate: 0 });
  monri.getAll.mockReturnValue(of([open('of another tab'), open('order')]));
  confirmPayment.mockImplementation(() => {
    monri.getAll.mockReturnValue(
      of([
        { ...open('of another tab'), status: 2 },
        { ...open('order'), status: 0 },
      ]),
    );
    return lost();
  });
  await pay();
  expect(shownMessages()).toEqual(['payment.no_answer']);
});

it('shows an error if the gateway fails to load, and loads it again on request', async () => {
  vi.stubGlobal('Monri', undefined);
  await openCardFields();
  expect(page.textContent).toContain('card_payment.unavailable');
  expect(button('payment.sendInit')).toBeUndefined();
  vi.stubGlobal('Monri', Monri);
  button('global.try_again')!.click();
  await settle(2000);
  expect(loadMonriScript).toHaveBeenCalledOnce();
  expect(page.textContent).not.toContain('card_payment.unavailable');
  expect(button('payment.sendInit')).toBeDefined();
});

it.each([
  ['is refused', of({ vudoResponseStatus: 'ERROR', message: 'Too much' }), 'Too much'],
  ['fails', throwError(() => new Error('offline')), 'l_help.contact.dialog_server_error'],
])('stays at the amount if opening the payment %s', async (_, answer, message) => {
  monri.getClientSecret.mockReturnValue(answer);
  await openCardFields();
  expect(shownMessages()).toEqual([message]);
  expect(button('next_step')!.disabled).toBe(false);
});

it('removes the card fields and the amount when another user logs in', async () => {
  await openCardFields();
  TestBed.inject(UserInfoService).iUserInfoData.next(BORIS);
  await settle();
  expect([button('payment.sendInit'), page.querySelector('input')!.value]).toEqual([undefined, '']);
});

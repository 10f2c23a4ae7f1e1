import { Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { provideTranslateService } from '@ngx-translate/core';
import { EMPTY, NEVER, type Observable, defer, of, throwError } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../testing/session-fixture';
import { GoogleAnalyticsService } from '../analytics/google-analytics-service';
import { OverlayService } from '../core/overlays/overlay-service';
import { AuthService } from '../core/session/auth-service';
import { AppSettings } from '../core/settings/app-settings';
import { UserInfoService } from '../core/user/user-info-service';
import { AmountInput } from '../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../shared-ui/forms/form-imports';
import { SendButton } from '../shared-ui/forms/send-button';
import { amountLimits } from './amount-limits';
import { type DepositResponse, Deposits } from './deposits';

@Component({
  imports: [AmountInput, FORM_IMPORTS, SendButton],
  template: `
    <form [formRoot]="form">
      <qz-text-field label="Amount" unit="RSD"><input qzAmount [formField]="form.amount" /></qz-text-field>
      <qz-send-button>Pay</qz-send-button>
    </form>
  `,
})
class Payment {
  request: Observable<DepositResponse> = NEVER;
  hasArrived = async () => false;
  readonly typed = signal({ amount: 100 as number | null });
  private readonly deposits = inject(Deposits);
  private readonly limits = amountLimits('LEAST', 'MOST');
  readonly form = form(this.typed, (path) => this.limits.rule(path.amount), {
    submission: this.deposits.submission(() => this.deposits.send(this.request, () => this.hasArrived())),
  });
}

function open() {
  const failed = vi.fn();
  const closed = Promise.withResolvers<void>();
  const alert = vi.fn(async () => ({ onDidDismiss: () => closed.promise }));
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      {
        provide: AuthService,
        useValue: { isSameUser: async () => true, getSessionExpiredSubject: () => NEVER },
      },
      { provide: GoogleAnalyticsService, useValue: { sendDepositPaymentFailedEvent: failed } },
      { provide: OverlayService, useValue: { alert } },
    ],
  });
  TestBed.inject(AppSettings).parameterValueMap = {
    LEAST: { value: 50, level: 'ROOT' },
    MOST: { value: 500, level: 'ROOT' },
    B_VALUTA: { value: 'din', level: 'ROOT' },
  };
  const fixture = TestBed.createComponent(Payment);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  return {
    fixture,
    payment: fixture.componentInstance,
    page,
    button: page.querySelector('button')!,
    failed,
    alert,
    close: closed.resolve,
  };
}

afterEach(() => vi.useRealTimers());

const refused = { header: 'global.error', message: 'No wallet' };
const unknown = { header: undefined, message: 'payment.no_answer' };

it.each<[string, Observable<DepositResponse>, object | null, number]>([
  [
    'accepted',
    of({ isAccepted: true, message: 'Thank you' }),
    { header: undefined, message: 'Thank you' },
    0,
  ],
  ['accepted without a message', of({ isAccepted: true }), null, 0],
  ['refused', of({ isAccepted: false, message: 'No wallet' }), refused, 1],
  ['ended without a response', EMPTY, unknown, 0],
  ['failed', throwError(() => new Error('down')), unknown, 0],
  ['never answered', NEVER, unknown, 0],
])(
  'sends a deposit once, shows the outcome and enables the button again: %s',
  async (_, request, dialog, failures) => {
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockReturnValue();
    const { fixture, payment, page, button, failed, alert, close } = open();
    const sent = vi.fn(() => request);
    payment.request = defer(sent);
    for (let tap = 0; tap < 2; tap++) page.querySelector('form')!.dispatchEvent(new Event('submit'));
    fixture.detectChanges();
    expect(button.disabled).toBe(true);

    await vi.advanceTimersByTimeAsync(30_000);
    expect(alert.mock.calls).toEqual(dialog ? [[dialog]] : []);
    close();
    await vi.advanceTimersByTimeAsync(0);
    fixture.detectChanges();
    // A double tap on the message's "OK" must not send the deposit again.
    expect(button.disabled).toBe(!!dialog);
    await vi.advanceTimersByTimeAsync(300);
    fixture.detectChanges();
    expect(button.disabled).toBe(false);
    expect([sent, failed].map(({ mock }) => mock.calls.length)).toEqual([1, failures]);
  },
);

it('shows no message about a lost response if the money has arrived', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { fixture, payment, button, alert, failed } = open();
  Object.assign(payment, { request: EMPTY, hasArrived: async () => true });
  button.click();
  await fixture.whenStable();
  expect([alert, failed].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});

it('does not show the next user a message about a lost response', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { fixture, payment, button, alert } = open();
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  const checkArrival = async () => {
    users.next(BORIS);
    return false;
  };
  Object.assign(payment, { request: EMPTY, hasArrived: checkArrival });
  button.click();
  await fixture.whenStable();
  expect(users.value).toBe(BORIS);
  expect(alert).not.toHaveBeenCalled();
});

it.each([
  [null, 'form.required'],
  [49.99, 'profile.min_payin 50 din'],
  [50, undefined],
  [500, undefined],
  [500.01, 'profile.maximum_amount 500 din'],
])('shows for an amount of %s: %s', async (amount, message) => {
  const { fixture, payment, page, button, failed } = open();
  const sent = vi.fn(() => of({ isAccepted: true }));
  payment.request = defer(sent);
  payment.typed.set({ amount });
  button.click();
  await fixture.whenStable();
  expect(page.querySelector('[role=alert]')?.textContent).toBe(message);
  expect([sent, failed].map(({ mock }) => mock.calls.length)).toEqual(message ? [0, 1] : [1, 0]);
});

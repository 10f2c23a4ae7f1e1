import { TestBed } from '@angular/core/testing';
import { submit } from '@angular/forms/signals';
import { EMPTY, of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../../../testing/session-fixture';
import { FrameModal } from '../../../../core/device/frame-modal';
import { pageGlobals } from '../../../../third-party/page-elements';
import { AllSecureHandlerService } from '../all-secure-handler-service';
import { AllSecureService } from '../all-secure-service';
import { AllsecurePaymentPage } from './allsecure-payment-page';
import type { PaymentScript } from './card-fields';

const CARD = { card_holder: 'Ana', exp_month: '12', exp_year: '99' };

/** Opens the page for Ana, who has entered a card. The test decides when the gateway's fields respond. */
async function open() {
  const createDeposit = vi.fn(() => EMPTY);
  const presentAlert = vi.fn(async () => undefined);
  const gateway = {
    loadAllSecureScript: () => undefined,
    isAllSecureScriptReady: () => of(true),
    getAllCardForUser: () => of([]),
    createDeposit,
  };
  const providers = [
    { provide: AllSecureService, useValue: gateway },
    { provide: AllSecureHandlerService, useValue: { presentAlert, processErrorMessages: presentAlert } },
  ];
  TestBed.overrideComponent(AllsecurePaymentPage, { set: { template: '', imports: [], providers } });
  TestBed.configureTestingModule({ providers: [{ provide: FrameModal, useValue: {} }] });
  const { settings, userInfo } = setUpSession();
  settings.parameterValueMap = { VUDO_ALLSECURE_MAX_DEPOSIT_AMOUNT: { value: 100, level: 'ROOT' } };
  userInfo.iUserInfoData.next(ANA);

  const tokenize = vi.fn<PaymentScript['tokenize']>();
  pageGlobals()['PaymentJs'] = class {
    readonly tokenize = tokenize;
    readonly numberOn = () => undefined;
    init(_key: string, _number: string, _cvv: string, ready: (script: unknown) => void) {
      ready(this);
    }
  };
  const fixture = TestBed.createComponent(AllsecurePaymentPage);
  const page = fixture.componentInstance;
  await vi.waitFor(() => expect(page['cards'].value()).toEqual([]));
  page['typed'].set({ amount: 50, card: 'new', newCard: CARD, saveCard: false, hasConsent: true });
  await vi.waitFor(() => expect(page['fields'].hasValue()).toBe(true), 2000);
  const element: HTMLElement = fixture.nativeElement;
  return { element, page, userInfo, createDeposit, presentAlert, tokenize };
}

async function pay() {
  const { tokenize, ...opened } = await open();
  const paid = submit(opened.page['form']);
  await vi.waitFor(() => expect(tokenize).toHaveBeenCalledOnce());
  const [, succeed] = tokenize.mock.calls[0]!;
  return { ...opened, paid, succeed };
}

afterEach(() => delete pageGlobals()['PaymentJs']);

it('does not debit the card if another user has logged in, and clears its data', async () => {
  const { page, userInfo, createDeposit, paid, succeed } = await pay();
  userInfo.iUserInfoData.next(BORIS);
  succeed('token');
  await paid;
  expect(createDeposit).not.toHaveBeenCalled();
  expect(page['typed']()).toMatchObject({ card: null, newCard: { card_holder: '' } });
});

it('debits an entered card once, and does not show a lost response as a refusal', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { page, createDeposit, presentAlert, paid, succeed } = await pay();
  succeed('token');
  await paid;
  expect(createDeposit.mock.calls).toEqual([['50.00', 'token', false, 'new']]);
  expect(presentAlert.mock.calls).toEqual([[null, 'payment.no_answer']]);
  expect(page['typed']().card).toBe('new');
});

it.each([
  [999, 100],
  [null, 0],
])(
  'changes an amount of %s to %i, and pays only when the user can have seen the change',
  async (typed, amount) => {
    const { element, page, tokenize } = await open();
    page['typed'].update((form) => ({ ...form, amount: typed }));
    const tap = async () => {
      element.dispatchEvent(new Event('pointerdown'));
      // The first tap moves the focus out of the field.
      if (page['typed']().amount === typed) page['correctAmount']();
      void submit(page['form']);
      await settled();
    };
    await tap();
    expect([page['typed']().amount, tokenize.mock.calls.length]).toEqual([amount, 0]);
    page['typed'].update((form) => ({ ...form, amount: amount || 50 }));
    await tap();
    expect(tokenize).toHaveBeenCalledOnce();
  },
);

import { TestBed } from '@angular/core/testing';
import { submit } from '@angular/forms/signals';
import { EMPTY, of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../../../../testing/session-fixture';
import { FrameModal } from '../../../../core/device/frame-modal';
import { pageGlobals } from '../../../../outside/page-elements';
import { AllSecureHandlerService } from '../all-secure-handler-service';
import { AllSecureService } from '../all-secure-service';
import { AllsecurePaymentPage } from './allsecure-payment-page';
import type { PaymentScript } from './card-fields';

const CARD = { card_holder: 'Ana', exp_month: '12', exp_year: '99' };

/** The page of Ana, who has typed in a card and pays; its fields answer when the test says so. */
async function pay() {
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
    { provide: AllSecureHandlerService, useValue: { presentAlert } },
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
  const page = TestBed.createComponent(AllsecurePaymentPage).componentInstance;
  await vi.waitFor(() => expect(page['cards'].hasValue()).toBe(true));
  page['typed'].set({ amount: 50, card: 'new', newCard: CARD, saveCard: false, hasConsent: true });
  await vi.waitFor(() => expect(page['fields'].hasValue()).toBe(true), 2000);
  const paid = submit(page['form']);
  await vi.waitFor(() => expect(tokenize).toHaveBeenCalledOnce());
  const [, succeed] = tokenize.mock.calls[0]!;
  return { page, userInfo, createDeposit, presentAlert, paid, succeed };
}

afterEach(() => delete pageGlobals()['PaymentJs']);

it('never pays with the card of somebody who has left, and keeps nothing of it', async () => {
  const { page, userInfo, createDeposit, paid, succeed } = await pay();
  userInfo.iUserInfoData.next(BORIS);
  succeed('token');
  await paid;
  expect(createDeposit).not.toHaveBeenCalled();
  expect(page['typed']()).toMatchObject({ card: null, newCard: { card_holder: '' } });
});

it('debits a typed card once, and does not take a lost answer for a refusal', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { page, createDeposit, presentAlert, paid, succeed } = await pay();
  succeed('token');
  await paid;
  expect(createDeposit.mock.calls).toEqual([['50.00', 'token', false, 'new']]);
  expect(presentAlert.mock.calls).toEqual([[null, 'payment.no_answer']]);
  expect(page['typed']().card).toBe('new');
});

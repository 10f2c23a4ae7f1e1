import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { AllSecureService } from './all-secure/all-secure-service';
import { AsoftService } from './asoft/asoft-service';
import { MonriPaymentService, type PaymentResult } from './monri/monri-payment-service';
import { PaymentCardService } from './hosted/payment-card-service';

beforeEach(() => {
  setUpSession();
  history.replaceState(null, '', '/sr/all-secure?a=1&token=secret&utkn=secret');
});

afterEach(() => vi.unstubAllGlobals());

const allSecure = () => TestBed.inject(AllSecureService);
const asoft = () => TestBed.inject(AsoftService);
const monri = () => TestBed.inject(MonriPaymentService);
const hosted = () => TestBed.inject(PaymentCardService);
const back = `redirectUrl=${encodeURIComponent(`${location.origin}/sr/all-secure?a=1`)}`;

it.each<[string, () => Observable<unknown>]>([
  [
    `POST /allsecure/debit.json?amount=12.50&transactionToken=a%2Bb%26c&withRegister=true&cardKey=new&${back} {}`,
    () => allSecure().createDeposit('12.50', 'a+b&c', true, 'new'),
  ],
  [
    `POST /allsecure/debit.json?amount=12.50&referenceUuid=a%23b&withRegister=false&cardKey=411111******1111&${back} {}`,
    () => allSecure().createDepositWithSavedCard('12.50', 'a#b', false, '411111******1111'),
  ],
  [
    'POST /allsecure/deleteCard.json?cardNumber=41**11&referenceUuid=r&merchantTransactionId=m%2B1 {}',
    () => allSecure().removeSavedCard('41**11', 'r', 'm+1'),
  ],
  ['GET /asoft/initUrl/100/pwa/a%2Fb.json', () => asoft().initPayment(100, 'pwa', 'a/b')],
  ['GET /asoft/initUrl/100/mobile-web/.json', () => asoft().initPayment(100, 'mobile-web')],
  ['POST /checkAsoftRequest.json?reqUuid=u%26a%3D1 {}', () => asoft().checkTransaction('u&a=1')],
  [
    'POST /asoft/createMotoPayment.json {"amount":100,"promoCode":"","encryptedMessage":"a+b="}',
    () => asoft().createMotoPayment(100, '', 'a+b='),
  ],
  [
    'POST /bank/payin.json?amount=150.5&useSavedCard=true&promoCode=a%20%26%23%3D {}',
    () => monri().payinDeposit(150.5, true, null, 'a &#='),
  ],
  [
    'POST /bank/payin.json?amount=150&useSavedCard=false {}',
    () => monri().payinDeposit(150, false, null, ''),
  ],
  [
    'POST /monri/components/clientSecret.json?amount=150&saveCard=false&promoCode= {}',
    () => monri().getClientSecret(150, false, ''),
  ],
  [
    'POST /monri/components/clientSecret.json?amount=150&promoCode=a {}',
    () => monri().getClientSecret(150, null, 'a'),
  ],
  [
    'POST /bank/cancelTransaction.json?orderNumber=u%261 {"transactionDetails":"{\\"status\\":\\"declined\\"}"}',
    () => monri().cancelTransaction('u&1', { status: 'declined' } as PaymentResult),
  ],
  ['GET /initPayment/100/true.json', () => hosted().sendOrder(100)],
  ['GET /initPayment/100/false.json', () => hosted().sendOrder(100, 'DESKTOP')],
  ['GET /checkTransaction.json?reqUuid=u%26a%3D1', () => hosted().checkDepositRequest('u&a=1')],
])('sends %s', (expected, request) => expect(describeRequest(request())).toBe(expected));

it('the error of a failed payment does not contain the card token', async () => {
  const payment = firstValueFrom(allSecure().createDeposit('1.00', 'secret', false, 'new'));
  const failure = payment.catch((error: unknown) => error);
  const request = TestBed.inject(HttpTestingController).expectOne(() => true);
  request.flush(null, { status: 502, statusText: 'Bad Gateway' });
  expect(JSON.stringify(await failure)).not.toContain('secret');
});

it('sends no return address from the native app, which has none', () => {
  vi.stubGlobal('Capacitor', { getPlatform: () => 'ios' });
  expect(describeRequest(allSecure().createDeposit('1.00', 't', false, 'new'))).toContain('&redirectUrl= {}');
});

it.each([['visa'], [null], [undefined]])(
  'sends the kinds of cards that can be saved (%s) only if they are set',
  (cards) => {
    monri().payinDeposit(150, true, cards, '').subscribe();
    const { request } = TestBed.inject(HttpTestingController).expectOne(() => true);
    expect(request.headers.get('tokenizeParams')).toBe(cards ?? null);
  },
);

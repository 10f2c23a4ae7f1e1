import type { Page } from '@playwright/test';
import type { VoucherKind } from '../../platform/payments/vouchers/vouchers.ts';
import type { Platform } from '../../platform/platform.ts';
import type { Friend } from './friend.ts';

/** A deposit or withdrawal that the user wants to make. */
export interface Payment {
  readonly amount: number;
  /** Last digits of the card, which decide how the bank responds. */
  readonly card: string;
  readonly friend: Friend;
  /** Code of a voucher that the user has bought, or of a transfer from a friend. */
  readonly code: string;
  readonly pin: string;
  /** Whether the platform has booked the payment. */
  isDone(): boolean;
}

/**
 * A payment method: what it has besides the amount, the phone number and the consent that any form may ask for.
 */
export interface PaymentMethod {
  readonly path: string;
  readonly isWithdrawal?: boolean;
  /** Pattern of the requests that can be made to fail. Some methods have none. */
  readonly requests?: string;
  /** The platform accepts the payment only once, even if several tabs send it. */
  readonly isIdempotent?: boolean;
  /** Selector of the button that sends it, if it is not the usual button of a form. */
  readonly button?: string;
  /** Instance parameters that this method needs. */
  readonly settings?: Readonly<Record<string, string>>;
  /** Gets the code that is paid in. It is valid only once. */
  buy?(amount: number, platform: Platform, friend: Friend): Promise<Pick<Payment, 'code' | 'pin'>>;
  fill?(page: Page, payment: Payment): Promise<unknown>;
  /** The steps that remain after sending the form. */
  finish?(page: Page, payment: Payment): Promise<unknown>;
}

const voucher = (kind: VoucherKind, path: string, requests: string): PaymentMethod => ({
  path: `uplata/${path}`,
  requests: `**/${requests}*`,
  isIdempotent: true,
  buy: async (amount, { vouchers }) => vouchers.sell(kind, amount),
  async fill(page, { code, pin }) {
    await page.getByLabel(/^Kod/).fill(code);
    if (pin) await page.getByLabel('PIN').fill(pin);
  },
});

const answerSecret = (page: Page) => page.getByLabel('Odgovor na tajno pitanje').fill('luna');

async function typeCard(page: Page, number: string): Promise<void> {
  await page.getByLabel('Broj kartice').fill(number);
  await page.getByLabel('Ime na kartici').fill('Ana');
  await typeExpiry(page);
  await page.getByLabel('CVV').fill('123');
}

async function typeExpiry(page: Page): Promise<void> {
  await page.getByLabel('Mesec').fill('12');
  await page.getByLabel('Godina').fill('40');
}

async function chooseCard(page: Page, name: string): Promise<void> {
  await page.locator('qz-card-choice button').first().click();
  await page.locator('qz-card-choice li').getByRole('button', { name }).first().click();
}

export const PAYMENT_METHODS: Readonly<Record<string, PaymentMethod>> = {
  'card at a processor': {
    path: 'uplata/asoft-uplata',
    requests: '**/asoft/initUrl/**',
    fill: (page) => chooseCard(page, 'Visa'),
  },
  'card charged at once': {
    path: 'uplata/asoft-uplata',
    requests: '**/createMotoPayment.json*',
    async fill(page, { card }) {
      await chooseCard(page, 'DinaCard');
      await typeCard(page, `989101000000${card}`);
    },
  },
  'card at a bank': { path: 'uplata/uplata-platnom-karticom', requests: '**/initPayment/**' },
  'card by its token': {
    path: 'uplata/all-secure',
    requests: '**/allsecure/debit.json*',
    async fill(page, { card }) {
      await chooseCard(page, 'Nova kartica');
      await page.getByLabel('Ime na kartici').fill('Ana');
      await typeExpiry(page);
      await page.frameLocator('#number_div iframe').getByRole('textbox').fill(`400000000000${card}`);
      await page.frameLocator('#cvv_div2 iframe').getByRole('textbox').fill('123');
    },
  },
  "card in a gateway's form": {
    path: 'uplata/monri-uplata',
    requests: '**/bank/payin.json*',
    settings: { showMonriComponentsForm: 'false' },
  },
  "card in a gateway's fields": {
    path: 'uplata/monri-uplata',
    requests: '**/clientSecret.json*',
    settings: { showMonriComponentsForm: 'true' },
    button: 'qz-monri-payment-second-step .qz-main-button',
    async fill(page, { card }) {
      await chooseCard(page, 'Nova kartica');
      await page.getByRole('button', { name: 'Dalje' }).click();
      const fields = page.frameLocator('#card-element iframe');
      await fields.getByLabel('Broj kartice').fill(`400000000000${card}`);
      await fields.getByLabel('MM/GG').fill('12/40');
      await fields.getByLabel('CVV').fill('123');
    },
  },
  'phone wallet': {
    path: 'uplata/mpay-uplata',
    requests: '**/mpay/deposit/c*',
    async finish(page, { friend }) {
      await page.locator('qz-last-payment button').first().click();
      const password = await friend.readPassword();
      const alert = page.locator('ion-alert');
      await alert.locator('input').fill(password);
      await alert.locator('.alert-button').last().click();
    },
  },
  terminal: {
    path: 'uplata/qr-uplata',
    requests: '**/qrdeposit/generate.json*',
    button: 'button[type=submit]',
    fill: (page) => page.getByRole('img', { name: 'QR' }).waitFor(),
    async finish(page, { amount }) {
      const response = page.waitForResponse((one) => one.request().postData() === `amount=${amount}`);
      await page.locator('button[type=submit]').click();
      await (await page.context().newPage()).goto((await (await response).json()).string);
    },
  },
  'instant payment': { path: 'uplata/ips-skeniranje' },
  'Tizi wallet': { path: 'uplata/tizi', requests: '**/tizi/request-url.json*' },
  'T-cash wallet': { path: 'uplata/t-cash', button: 'a.qz-main-button' },
  'voucher with a PIN': voucher('PIN', 'aktivacija-vaucera', 'activateVoucher.json'),
  Xbon: voucher('XBON', 'xbon-vaucer', 'executeXPayTransaction.json'),
  Kliker: voucher('KLIKER', 'kliker-vaucer', 'executeXPayTransaction.json'),
  'A-bon': voucher('A_BON', 'a-bon', 'activate-a-bon.html.html'),
  'bank account': {
    path: 'isplata/isplata-na-tekuci-racun',
    isWithdrawal: true,
    isIdempotent: true,
    requests: '**/withdrawalRequest.html*',
    fill: answerSecret,
  },
  'betting shop': {
    path: 'isplata/isplata-na-uplatnom-mestu',
    isWithdrawal: true,
    isIdempotent: true,
    requests: '**/withdrawalRequest.html*',
    fill: answerSecret,
  },
  'cash point': {
    path: 'isplata/depozitron-isplata',
    isWithdrawal: true,
    isIdempotent: true,
    requests: '**/ackrila/withdrawal/create/request.json*',
    async fill(page) {
      await page.locator('qz-send-button button').click();
      const points = page.locator('qz-ackrila-locations-modal');
      await points.getByRole('radio').first().check();
      await points.getByRole('button', { name: 'U redu' }).click();
      await points.waitFor({ state: 'detached' });
    },
  },
  'to a phone wallet': {
    path: 'isplata/mpay-isplata',
    isWithdrawal: true,
    requests: '**/mpay/withdrawal/create.json*',
  },
  'to a friend': {
    path: 'isplata/posalji-prijatelju',
    isWithdrawal: true,
    requests: '**/profile/transfer/*.json*',
    async finish(page, { friend }) {
      await friend.redeemTransferCode(await page.locator('qz-user-transfer-page output').innerText());
    },
  },
  'from a friend': {
    path: 'isplata/posalji-prijatelju',
    requests: '**/profile/transfer/confirm.html*',
    isIdempotent: true,
    button: 'section:last-of-type > form qz-send-button button',
    buy: async (amount, _, friend) => ({ code: await friend.createTransferCode(amount), pin: '' }),
    fill: (page, { code }) => page.getByLabel('Kod koji ste dobili').fill(code),
  },
};

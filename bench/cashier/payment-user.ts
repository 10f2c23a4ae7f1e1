import type { Browser, BrowserContext, Frame, Page } from '@playwright/test';
import type { Account } from '../../platform/accounts/accounts.ts';
import { amountText } from '../../platform/accounts/amounts.ts';
import { type Random, pick } from '../../platform/offer/seeded-random.ts';
import type { Platform } from '../../platform/platform.ts';
import { CONNECTION_FAULTS, breakNextRequest } from '../pay-ins/faults.ts';
import { tap } from '../pay-ins/bet-forms.ts';
import { answer } from '../pay-ins/player.ts';
import type { CashierFault } from './faults.ts';
import { Friend } from './friend.ts';
import type { PaymentMethod, Payment } from './payment-methods.ts';

const ALERT_TIMEOUT = 500;
/** Slightly longer than the client's request timeout, in ms. */
const PAST_REQUEST_TIMEOUT = 31_000;
/** If a page is busy for longer than this, the response is considered lost. */
const MAX_BUSY_TIME = 2000;
/** How long a screen may take to show a change on the platform. */
const UPDATE_TIMEOUT = 8000;
/** Timeout of a single step. After it, the payment is tried again. */
const STEP_TIMEOUT = 20_000;
/** Timeout of all steps on a page together. */
const PAGE_TIMEOUT = 3 * STEP_TIMEOUT;
const MAX_TRIES = 6;
const MAX_ROUNDS = 25;
/**
 * How often the pages must show the same before the user stops waiting. They wait longer if the pages show
 * nothing, because a window may still be opening.
 */
const UNCHANGED_ROUNDS = 2;
const UNCHANGED_EMPTY_ROUNDS = 8;
const SEND_BUTTON = 'qz-send-button button';
const BUSY_INDICATOR = 'qz-loading-spinner, ion-loading, [aria-busy=true]';
const PENDING_REQUEST = 'qz-withdrawal-request .request';
const GOOD_CARD = '0002';

/** What the client and other sites say about a payment, by its result. The first match counts. */
const RESULT_TEXTS = {
  unknown: /još ne znamo|nije potvrđena/,
  refused:
    /nije uspe|nije odobri|nije prihva|nema dovoljno|otkazano|Odustali|Ništa nije|greške|ne odgovara|ne može/,
  done: /je uspel|je prošla|uplaćen na vaš|je stiglo|Novac je poslat|Zahtev za isplatu je|je povučen|je otkazana/,
} as const;

/** A user who tries to deposit and withdraw until it succeeds. They may have two tabs open. */
export class PaymentUser {
  /** What the screens have said since the last payment started, and what of it was wrong. */
  readonly log: string[] = [];
  readonly displayErrors: string[] = [];

  /** A screen has said that the payment succeeded, so the user does not pay again. */
  private isShownAsDone = false;

  private readonly context: BrowserContext;
  private readonly address: string;
  private readonly platform: Platform;
  private readonly dice: Random;
  private readonly account: Account;
  private readonly tabs: Page[] = [];
  /** This page always shows the balance. */
  private home!: Page;

  private constructor(context: BrowserContext, address: string, platform: Platform, dice: Random) {
    this.context = context;
    this.address = address;
    this.platform = platform;
    this.dice = dice;
    this.account = platform.accounts.byUsername('ana')!;
  }

  static async logIn(browser: Browser, address: string, platform: Platform, dice: Random, tabs: number) {
    const context = await browser.newContext({
      baseURL: address,
      viewport: { width: 390, height: 844 },
      serviceWorkers: 'block',
    });
    context.setDefaultTimeout(90_000);
    await context.clock.install();
    const user = new PaymentUser(context, address, platform, dice);
    user.home = await context.newPage();
    await user.home.goto(`/sr/pocetna?extkn=${platform.sessions.createOneTimeToken('ana')}`);
    await user.home.locator('qz-cookies-consent-modal button').last().click();
    await user.showsBalance();
    while (user.tabs.length < tabs) user.tabs.push(await context.newPage());
    context.setDefaultTimeout(STEP_TIMEOUT);
    return user;
  }

  /** Returns how often the platform has booked this amount. Every payment has a different one. */
  countBookings({ isWithdrawal }: PaymentMethod, amount: number): number {
    const bookings = this.account.transactions.filter(
      (one) => one.amount === amount && one.reservationType === (isWithdrawal ? 'OUT' : 'IN'),
    );
    return bookings.length + (isWithdrawal && this.account.withdrawal?.amount === amount ? 1 : 0);
  }

  /**
   * Tries to pay until the platform has booked it, a screen says so, or the user gives up. Then checks what the
   * screens show.
   */
  async pay(method: PaymentMethod, amount: number, fault: CashierFault): Promise<boolean> {
    this.log.length = this.displayErrors.length = 0;
    this.isShownAsDone = false;
    const isDone = () => this.countBookings(method, amount) > 0;
    const friend = new Friend(this.address, this.platform);
    const bought = (await method.buy?.(amount, this.platform, friend)) ?? { code: '', pin: '' };
    for (let tries = 0; tries < MAX_TRIES && !isDone() && !this.isShownAsDone; tries++) {
      const currentFault = tries ? {} : fault;
      const payment = { ...bought, amount, card: currentFault.card ?? GOOD_CARD, friend, isDone };
      await this.attempt(() => this.send(method, payment, currentFault));
      await this.handlePages(payment, method, currentFault);
      if (method.finish && !isDone()) {
        await this.attempt(() => method.finish!(this.tabs[0]!, payment));
        await this.handlePages(payment, method);
      }
      await this.context.unrouteAll({ behavior: 'ignoreErrors' });
    }
    if (!(await this.showsBalance())) this.displayErrors.push('The balance is wrong');
    for (const page of this.tabs) await this.checkLastPayments(page, method, amount);
    return isDone() || this.isShownAsDone;
  }

  get hasRequest(): boolean {
    return !!this.account.withdrawal;
  }

  /** Ends the pending withdrawal: either the platform pays it or the user cancels it. Returns which. */
  async endWithdrawal(): Promise<'paid' | 'cancelled'> {
    const { account, platform } = this;
    const { amount } = account.withdrawal!;
    const isDone = () => !account.withdrawal;
    await this.checkRequest(true);
    const isCancelled = this.dice() < 0.5;
    if (!isCancelled) platform.withdrawals.pay(account);
    for (let tries = 0; tries < MAX_TRIES && !isDone(); tries++) {
      const fault = tries ? {} : pick([{}, ...CONNECTION_FAULTS], this.dice);
      this.log.push(`cancels the withdrawal: ${JSON.stringify(fault)}`);
      await breakNextRequest(fault, '**/{withdrawalCancel.json,external/cancel/request.json}*', this.context);
      await tap(pick(this.tabs, this.dice), `${PENDING_REQUEST} button`, 2);
      await this.handlePages({ amount, card: '', isDone });
      await this.context.unrouteAll({ behavior: 'ignoreErrors' });
    }
    await this.checkRequest(false);
    if (!(await this.showsBalance())) this.displayErrors.push('The balance is wrong');
    return isCancelled ? 'cancelled' : 'paid';
  }

  close(): Promise<void> {
    return this.context.close();
  }

  /** Fills in the form and sends it. Uses both tabs if the platform accepts the payment only once. */
  private async send(method: PaymentMethod, payment: Payment, fault: CashierFault): Promise<void> {
    const { platform, context } = this;
    platform.switches.instanceParameters = { ...platform.edition.instanceParameters, ...method.settings };
    // Waiting for responses has moved the page's clock ahead. Reset it, or everything that the platform keeps
    // open for a few minutes would seem expired.
    await context.clock.setSystemTime(Date.now());
    if (this.dice() < 0.5) this.tabs.reverse();
    const tabs = method.isIdempotent ? this.tabs : this.tabs.slice(0, 1);
    const button = method.button ?? SEND_BUTTON;
    await Promise.all(this.tabs.map((page) => page.goto(`/sr/${method.path}`)));
    for (const page of tabs) {
      await page.locator('.qz-main-button').first().waitFor();
      if (method.requests && page === tabs[0]) await breakNextRequest(fault, method.requests, context);
      await fillForm(page, payment);
      await method.fill?.(page, payment);
      await page.locator(button).first().waitFor();
    }
    for (const page of tabs) await tap(page, button, fault.taps);
    if (fault.sleeps) {
      await context.setOffline(true);
      await tabs[0]!.clock.fastForward(PAST_REQUEST_TIMEOUT);
      await context.setOffline(false);
    }
    if (fault.restart === undefined) return;
    await tabs[0]!.waitForTimeout(fault.restart);
    await tabs[0]!.goto(`/sr/${method.path}`);
  }

  /** Does what the screens ask for until none of them shows anything new. */
  private async handlePages(
    payment: Pick<Payment, 'amount' | 'card' | 'isDone'>,
    method?: PaymentMethod,
    fault: CashierFault = {},
  ): Promise<void> {
    let { atBank } = fault;
    let previousTexts = '';
    const requiredRounds = () => (/\w/.test(previousTexts) ? UNCHANGED_ROUNDS : UNCHANGED_EMPTY_ROUNDS);
    for (let round = 0, unchanged = 0; round < MAX_ROUNDS && unchanged < requiredRounds(); round++) {
      const pages = this.context.pages().filter((page) => page !== this.home);
      const bank = pages
        .flatMap((page) => page.frames())
        .find((frame) => frame.url().includes('/external/bank/'));
      if (atBank && bank) {
        await this.attempt(() => this.leaveBank(bank, atBank!, method!.path));
        atBank = undefined;
      }
      const pageTexts = pages.map((page) =>
        Promise.race([handlePage(page, payment, fault.taps), emptyTextAfter(2 * UPDATE_TIMEOUT)]),
      );
      const texts = (await Promise.all(pageTexts)).join(' | ');
      unchanged = texts === previousTexts ? unchanged + 1 : 0;
      if (!unchanged) this.log.push(texts);
      previousTexts = texts;
      this.checkResult(texts, payment.isDone());
    }
    for (const page of this.context.pages())
      if (page !== this.home && !this.tabs.includes(page)) await page.close();
    for (const [number, page] of this.tabs.entries()) {
      if (await Promise.race([page.evaluate(() => true).catch(() => true), emptyTextAfter(UPDATE_TIMEOUT)]))
        continue;
      // A page whose connection broke while loading may never respond again, so open a new one.
      this.tabs[number] = await this.context.newPage();
      await page.close();
    }
  }

  private async leaveBank(bank: Frame, how: CashierFault['atBank'], path: string): Promise<void> {
    const [page, address] = [bank.page(), bank.url()];
    if (how === 'reloads') await page.reload();
    else if (how === 'goes back') await page.evaluate(() => history.back());
    else {
      await page.goto(`/sr/${path}`);
      await (await this.context.newPage()).goto(address);
    }
  }

  private checkResult(text: string, isDone: boolean): void {
    const kind = Object.entries(RESULT_TEXTS).find(([, words]) => words.test(text))?.[0];
    if (kind === 'done') this.isShownAsDone = true;
    if ((kind === 'done' && !isDone) || (kind === 'refused' && isDone)) this.displayErrors.push(text);
  }

  private async attempt(step: () => Promise<unknown>): Promise<void> {
    const note = ({ message }: Error) => this.log.push(message.split('\n', 4).join(' '));
    await Promise.race([step().catch(note), emptyTextAfter(PAGE_TIMEOUT)]);
  }

  private showsBalance(): Promise<boolean> {
    const text = this.home.getByText(amountText(this.account.balance));
    return isFulfilled(text.last().waitFor({ state: 'attached', timeout: UPDATE_TIMEOUT }));
  }

  /** Checks the list of last payments, if the page has one. */
  private async checkLastPayments(page: Page, method: PaymentMethod, amount: number): Promise<void> {
    const rows = page.locator('qz-last-payment', { hasText: amountText(amount) });
    if (!(await rows.count())) return;
    const paid = rows.filter({ hasText: 'Uplaćeno' });
    const last = paid.nth(this.countBookings(method, amount) - 1);
    // Don't wait for it to be visible: a receipt may cover it.
    if (!(await isFulfilled(last.waitFor({ state: 'attached', timeout: UPDATE_TIMEOUT }))))
      this.displayErrors.push('The list of last payments is wrong');
  }

  /** Checks that the withdrawal pages show the pending request, or none if it has ended. */
  private async checkRequest(isThere: boolean): Promise<void> {
    for (const page of this.tabs) {
      if (!(await page.locator('qz-withdrawal-request').count())) continue;
      const state = isThere ? 'visible' : 'detached';
      if (!(await isFulfilled(page.locator(PENDING_REQUEST).waitFor({ state, timeout: UPDATE_TIMEOUT }))))
        this.displayErrors.push(isThere ? 'The request is not shown' : 'A request is shown that has ended');
    }
  }
}

const isFulfilled = (event: Promise<unknown>): Promise<boolean> =>
  event.then(
    () => true,
    () => false,
  );

/** A page that is being left may never respond. This limits the wait. */
const emptyTextAfter = (time: number) =>
  new Promise<string>((resolve) => setTimeout(() => resolve(''), time));

/** Fills in the fields that any form may have. */
async function fillForm(page: Page, { amount }: Payment): Promise<void> {
  const fields = { 'qz-page input[qzamount]': String(amount), 'qz-page input[type=tel]': '381601234567' };
  for (const [selector, text] of Object.entries(fields)) {
    const field = page.locator(selector);
    if (await field.count()) await field.first().fill(text);
  }
  for (const box of await page.locator('qz-terms-consent input').all()) await box.check();
}

/** Returns what a page says, in the client or on another site, and does what it asks for. */
async function handlePage(page: Page, payment: Pick<Payment, 'amount' | 'card'>, taps = 1): Promise<string> {
  const outside = await Promise.all(
    page
      .frames()
      .map((frame) =>
        Promise.race([handleExternalPage(frame, payment, taps), emptyTextAfter(UPDATE_TIMEOUT)]),
      ),
  );
  const alert = await page.waitForSelector('ion-alert', { timeout: ALERT_TIMEOUT }).catch(() => null);
  // An alert that is closing has already been answered.
  if (alert) return answer(alert).catch(() => 'an alert that has closed');
  const busy = page.locator(BUSY_INDICATOR).filter({ visible: true }).first();
  const isBusy = await busy.isVisible().catch(() => false);
  // Give slow steps like a captcha some time before simulating a lost response.
  if (isBusy && !(await isFulfilled(busy.waitFor({ state: 'hidden', timeout: MAX_BUSY_TIME }))))
    await page.clock.fastForward(PAST_REQUEST_TIMEOUT).catch(() => undefined);
  return [...outside, isBusy ? 'waits' : ''].filter(Boolean).join(' ');
}

/** Fills in and sends the page of a gateway, a bank or a wallet, or returns the result that it shows. */
function handleExternalPage(
  frame: Frame,
  { amount, card }: Pick<Payment, 'amount' | 'card'>,
  taps: number,
): Promise<string> {
  const fields = {
    number: `400000000000${card}`,
    month: '12',
    year: '40',
    cvv: '123',
    amount: String(amount),
  };
  return frame
    .evaluate(
      ([values, count]) => {
        const button = document.querySelector<HTMLElement>('button[value=pay], button[value=confirm]');
        if (!button?.checkVisibility()) {
          const isOutside = location.pathname.startsWith('/external/') && !document.querySelector('input');
          const end = isOutside ? document.body : document.querySelector<HTMLElement>('qz-receipt');
          return end?.innerText.replace(/\s+/g, ' ').slice(0, 100) ?? '';
        }
        for (const [name, value] of Object.entries(values)) {
          const field = document.querySelector<HTMLInputElement>(`input[name=${name}]`);
          if (field) field.value = value;
        }
        for (let done = 0; done < count; done++) button.click();
        return `pays at ${location.pathname.split('/')[2]}`;
      },
      [fields, taps] as const,
    )
    .catch(() => '');
}

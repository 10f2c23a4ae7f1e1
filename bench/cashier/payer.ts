import type { Browser, BrowserContext, Frame, Page } from '@playwright/test';
import type { Account } from '../../platform/accounts/accounts.ts';
import { amountText } from '../../platform/accounts/amounts.ts';
import { type Dice, pick } from '../../platform/offer/dice.ts';
import type { Platform } from '../../platform/platform.ts';
import { LINES, breakLine } from '../pay-ins/faults.ts';
import { tap } from '../pay-ins/places.ts';
import { answer } from '../pay-ins/player.ts';
import type { CashierFault } from './faults.ts';
import { Friend } from './friend.ts';
import type { Way, Wish } from './ways.ts';

const PATIENCE = 500;
/** Slightly longer than the client's request timeout, in ms. */
const NO_ANSWER = 31_000;
/** If a page is busy for longer than this, the response is considered lost. */
const WORKING = 2000;
/** How long a screen may take to show a change on the platform. */
const NEWS = 8000;
/** Timeout of a single step. After it, the payment is tried again. */
const STEP = 20_000;
/** Timeout of all steps on a page together. */
const MOST_PATIENCE = 3 * STEP;
const MOST_TRIES = 6;
const MOST_ROUNDS = 25;
/**
 * How often the pages must show the same before the user stops waiting. They wait longer if the pages show
 * nothing, because a window may still be opening.
 */
const LOOKS = 2;
const LOOKS_AT_NOTHING = 8;
const SEND = 'qz-send-button button';
const BUSY = 'qz-loading-spinner, ion-loading, [aria-busy=true]';
const REQUEST = 'qz-withdrawal-request .request';
const GOOD_CARD = '0002';

/** What the client and other sites say about a payment, by its result. The first match counts. */
const WORDS = {
  unknown: /još ne znamo|nije potvrđena/,
  refused:
    /nije uspe|nije odobri|nije prihva|nema dovoljno|otkazano|Odustali|Ništa nije|greške|ne odgovara|ne može/,
  done: /je uspel|je prošla|uplaćen na vaš|je stiglo|Novac je poslat|Zahtev za isplatu je|je povučen|je otkazana/,
} as const;

/** A user who tries to deposit and withdraw until it succeeds. They may have two tabs open. */
export class Payer {
  /** What the screens have said since the last payment started, and what of it was wrong. */
  readonly story: string[] = [];
  readonly lies: string[] = [];

  /** A screen has said that the payment succeeded, so the user does not pay again. */
  private isToldDone = false;

  private readonly context: BrowserContext;
  private readonly address: string;
  private readonly platform: Platform;
  private readonly dice: Dice;
  private readonly account: Account;
  private readonly tabs: Page[] = [];
  /** This page always shows the balance. */
  private home!: Page;

  private constructor(context: BrowserContext, address: string, platform: Platform, dice: Dice) {
    this.context = context;
    this.address = address;
    this.platform = platform;
    this.dice = dice;
    this.account = platform.accounts.byUsername('ana')!;
  }

  static async enter(browser: Browser, address: string, platform: Platform, dice: Dice, tabs: number) {
    const context = await browser.newContext({
      baseURL: address,
      viewport: { width: 390, height: 844 },
      serviceWorkers: 'block',
    });
    context.setDefaultTimeout(90_000);
    await context.clock.install();
    const payer = new Payer(context, address, platform, dice);
    payer.home = await context.newPage();
    await payer.home.goto(`/sr/pocetna?extkn=${platform.sessions.handOver('ana')}`);
    await payer.home.locator('qz-cookies-consent-modal button').last().click();
    await payer.seesBalance();
    while (payer.tabs.length < tabs) payer.tabs.push(await context.newPage());
    context.setDefaultTimeout(STEP);
    return payer;
  }

  /** Returns how often the platform has booked this amount. Every payment has a different one. */
  timesMoved({ isOut }: Way, amount: number): number {
    const moved = this.account.transactions.filter(
      (one) => one.amount === amount && one.reservationType === (isOut ? 'OUT' : 'IN'),
    );
    return moved.length + (isOut && this.account.withdrawal?.amount === amount ? 1 : 0);
  }

  /**
   * Tries to pay until the platform has booked it, a screen says so, or the user gives up. Then checks what the
   * screens show.
   */
  async pay(way: Way, amount: number, fault: CashierFault): Promise<boolean> {
    this.story.length = this.lies.length = 0;
    this.isToldDone = false;
    const isDone = () => this.timesMoved(way, amount) > 0;
    const friend = new Friend(this.address, this.platform);
    const bought = (await way.buy?.(amount, this.platform, friend)) ?? { code: '', pin: '' };
    for (let tries = 0; tries < MOST_TRIES && !isDone() && !this.isToldDone; tries++) {
      const now = tries ? {} : fault;
      const wish = { ...bought, amount, card: now.card ?? GOOD_CARD, friend, isDone };
      await this.attempt(() => this.send(way, wish, now));
      await this.follow(wish, way, now);
      if (way.finish && !isDone()) {
        await this.attempt(() => way.finish!(this.tabs[0]!, wish));
        await this.follow(wish, way);
      }
      await this.context.unrouteAll({ behavior: 'ignoreErrors' });
    }
    if (!(await this.seesBalance())) this.lies.push('The balance is another one');
    for (const page of this.tabs) await this.checkList(page, way, amount);
    return isDone() || this.isToldDone;
  }

  get hasRequest(): boolean {
    return !!this.account.withdrawal;
  }

  /** Ends the pending withdrawal: either the platform pays it or the user cancels it. Returns which. */
  async endWithdrawal(): Promise<'paid' | 'called back'> {
    const { account, platform } = this;
    const { amount } = account.withdrawal!;
    const isDone = () => !account.withdrawal;
    await this.checkRequest(true);
    const isCalledBack = this.dice() < 0.5;
    if (!isCalledBack) platform.withdrawals.pay(account);
    for (let tries = 0; tries < MOST_TRIES && !isDone(); tries++) {
      const line = tries ? {} : pick([{}, ...LINES], this.dice);
      this.story.push(`calls it back: ${JSON.stringify(line)}`);
      await breakLine(line, '**/{withdrawalCancel.json,external/cancel/request.json}*', this.context);
      await tap(pick(this.tabs, this.dice), `${REQUEST} button`, 2);
      await this.follow({ amount, card: '', isDone });
      await this.context.unrouteAll({ behavior: 'ignoreErrors' });
    }
    await this.checkRequest(false);
    if (!(await this.seesBalance())) this.lies.push('The balance is another one');
    return isCalledBack ? 'called back' : 'paid';
  }

  close(): Promise<void> {
    return this.context.close();
  }

  /** Fills in the form and sends it. Uses both tabs if the platform accepts the payment only once. */
  private async send(way: Way, wish: Wish, fault: CashierFault): Promise<void> {
    const { platform, context } = this;
    platform.switches.instanceParameters = { ...platform.edition.instanceParameters, ...way.settings };
    // Waiting for responses has moved the page's clock ahead. Reset it, or everything that the platform keeps
    // open for a few minutes would seem expired.
    await context.clock.setSystemTime(Date.now());
    if (this.dice() < 0.5) this.tabs.reverse();
    const tabs = way.isOnce ? this.tabs : this.tabs.slice(0, 1);
    const button = way.button ?? SEND;
    await Promise.all(this.tabs.map((page) => page.goto(`/sr/${way.path}`)));
    for (const page of tabs) {
      await page.locator('.qz-main-button').first().waitFor();
      if (way.requests && page === tabs[0]) await breakLine(fault, way.requests, context);
      await fillForm(page, wish);
      await way.fill?.(page, wish);
      await page.locator(button).first().waitFor();
    }
    for (const page of tabs) await tap(page, button, fault.taps);
    if (fault.sleeps) {
      await context.setOffline(true);
      await tabs[0]!.clock.fastForward(NO_ANSWER);
      await context.setOffline(false);
    }
    if (fault.restart === undefined) return;
    await tabs[0]!.waitForTimeout(fault.restart);
    await tabs[0]!.goto(`/sr/${way.path}`);
  }

  /** Does what the screens ask for until none of them shows anything new. */
  private async follow(
    wish: Pick<Wish, 'amount' | 'card' | 'isDone'>,
    way?: Way,
    fault: CashierFault = {},
  ): Promise<void> {
    let { atBank } = fault;
    let before = '';
    const looks = () => (/\w/.test(before) ? LOOKS : LOOKS_AT_NOTHING);
    for (let round = 0, quiet = 0; round < MOST_ROUNDS && quiet < looks(); round++) {
      const pages = this.context.pages().filter((page) => page !== this.home);
      const bank = pages
        .flatMap((page) => page.frames())
        .find((frame) => frame.url().includes('/outside/bank/'));
      if (atBank && bank) {
        await this.attempt(() => this.leaveBank(bank, atBank!, way!.path));
        atBank = undefined;
      }
      const heard = pages.map((page) => Promise.race([hear(page, wish, fault.taps), silence(2 * NEWS)]));
      const said = (await Promise.all(heard)).join(' | ');
      quiet = said === before ? quiet + 1 : 0;
      if (!quiet) this.story.push(said);
      before = said;
      this.judge(said, wish.isDone());
    }
    for (const page of this.context.pages())
      if (page !== this.home && !this.tabs.includes(page)) await page.close();
    for (const [number, page] of this.tabs.entries()) {
      if (await Promise.race([page.evaluate(() => true).catch(() => true), silence(NEWS)])) continue;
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

  private judge(said: string, isDone: boolean): void {
    const kind = Object.entries(WORDS).find(([, words]) => words.test(said))?.[0];
    if (kind === 'done') this.isToldDone = true;
    if ((kind === 'done' && !isDone) || (kind === 'refused' && isDone)) this.lies.push(said);
  }

  private async attempt(step: () => Promise<unknown>): Promise<void> {
    const note = ({ message }: Error) => this.story.push(message.split('\n', 4).join(' '));
    await Promise.race([step().catch(note), silence(MOST_PATIENCE)]);
  }

  private seesBalance(): Promise<boolean> {
    const text = this.home.getByText(amountText(this.account.balance));
    return isSoon(text.last().waitFor({ state: 'attached', timeout: NEWS }));
  }

  /** Checks the list of last payments, if the page has one. */
  private async checkList(page: Page, way: Way, amount: number): Promise<void> {
    const rows = page.locator('qz-last-payment', { hasText: amountText(amount) });
    if (!(await rows.count())) return;
    const paid = rows.filter({ hasText: 'Uplaćeno' });
    const last = paid.nth(this.timesMoved(way, amount) - 1);
    // Don't wait for it to be visible: a receipt may cover it.
    if (!(await isSoon(last.waitFor({ state: 'attached', timeout: NEWS }))))
      this.lies.push('The last payments are others');
  }

  /** Checks that the withdrawal pages show the pending request, or none if it has ended. */
  private async checkRequest(isThere: boolean): Promise<void> {
    for (const page of this.tabs) {
      if (!(await page.locator('qz-withdrawal-request').count())) continue;
      const state = isThere ? 'visible' : 'detached';
      if (!(await isSoon(page.locator(REQUEST).waitFor({ state, timeout: NEWS }))))
        this.lies.push(isThere ? 'The request is not shown' : 'A request is shown that has ended');
    }
  }
}

const isSoon = (event: Promise<unknown>): Promise<boolean> =>
  event.then(
    () => true,
    () => false,
  );

/** A page that is being left may never respond. This limits the wait. */
const silence = (time: number) => new Promise<string>((resolve) => setTimeout(() => resolve(''), time));

/** Fills in the fields that any form may have. */
async function fillForm(page: Page, { amount }: Wish): Promise<void> {
  const fields = { 'qz-page input[qzamount]': String(amount), 'qz-page input[type=tel]': '381601234567' };
  for (const [selector, text] of Object.entries(fields)) {
    const field = page.locator(selector);
    if (await field.count()) await field.first().fill(text);
  }
  for (const box of await page.locator('qz-terms-consent input').all()) await box.check();
}

/** Returns what a page says, in the client or on another site, and does what it asks for. */
async function hear(page: Page, wish: Pick<Wish, 'amount' | 'card'>, taps = 1): Promise<string> {
  const outside = await Promise.all(
    page.frames().map((frame) => Promise.race([answerOutside(frame, wish, taps), silence(NEWS)])),
  );
  const alert = await page.waitForSelector('ion-alert', { timeout: PATIENCE }).catch(() => null);
  // An alert that is closing has already been answered.
  if (alert) return answer(alert).catch(() => 'an alert that went');
  const busy = page.locator(BUSY).filter({ visible: true }).first();
  const isBusy = await busy.isVisible().catch(() => false);
  // Give slow steps like a captcha some time before simulating a lost response.
  if (isBusy && !(await isSoon(busy.waitFor({ state: 'hidden', timeout: WORKING }))))
    await page.clock.fastForward(NO_ANSWER).catch(() => undefined);
  return [...outside, isBusy ? 'waits' : ''].filter(Boolean).join(' ');
}

/** Fills in and sends the page of a gateway, a bank or a wallet, or returns the result that it shows. */
function answerOutside(
  frame: Frame,
  { amount, card }: Pick<Wish, 'amount' | 'card'>,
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
          const isOutside = location.pathname.startsWith('/outside/') && !document.querySelector('input');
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

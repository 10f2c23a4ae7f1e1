import type { Browser, BrowserContext, ElementHandle, Locator, Page } from '@playwright/test';
import { pick } from '../../platform/offer/seeded-random.ts';
import type { Platform } from '../../platform/platform.ts';
import { type Fault, breakNextRequest, clearFaults, applyFault } from './faults.ts';
import { type BetForm, builderOn, slipOn, tap } from './bet-forms.ts';

export type BetKind = 'slip' | 'free bet' | 'gift' | 'bet builder';

const ALERT_TIMEOUT = 800;
/** Slightly longer than the client's request timeout, in ms. */
const PAST_REQUEST_TIMEOUT = 31_000;
const MAX_TRIES = 20;
const PAY_IN_BUTTON = '.ticket-payin-btn';
const PAYING_INDICATOR = 'qz-bet-slip .pay ion-spinner, qz-betbuilder-with-ticket ion-spinner';
const FREE_BET_BUTTON = '.free-bet';

/** A user who tries to place a bet until the ticket is paid. They may have two tabs open. */
export class Player {
  /** What the screens have said since the last bet was started. */
  readonly log: string[] = [];

  private readonly context: BrowserContext;
  private readonly address: string;
  private readonly platform: Platform;
  private readonly dice: () => number;
  private readonly tabs: Page[] = [];
  private match: Page | null = null;

  private constructor(context: BrowserContext, address: string, platform: Platform, dice: () => number) {
    this.context = context;
    this.address = address;
    this.platform = platform;
    this.dice = dice;
  }

  static async logIn(
    browser: Browser,
    address: string,
    platform: Platform,
    dice: () => number,
    tabs: number,
  ): Promise<Player> {
    const context = await browser.newContext({
      viewport: { width: 390, height: 844 },
      serviceWorkers: 'block',
    });
    context.setDefaultTimeout(90_000);
    await context.clock.install();
    const player = new Player(context, address, platform, dice);
    const query = `?extkn=${platform.sessions.createOneTimeToken('ana')}`;
    while (player.tabs.length < tabs) {
      const page = await context.newPage();
      await page.goto(`${address}/en/sport-betting/top-matches${player.tabs.length ? '' : query}`);
      if (!player.tabs.length) await page.locator('qz-cookies-consent-modal button').last().click();
      await isReady(page);
      player.tabs.push(page);
    }
    // Gifts only appear after the page has subscribed to the user's push messages. Wait for this in every tab.
    const subscribers = () =>
      platform.push.all().filter((one) => /VUDO_LIVE_USER/.test(JSON.stringify(one.describe())));
    while (subscribers().length < tabs) await player.tabs[0]!.waitForTimeout(100);
    return player;
  }

  /**
   * Composes a bet and pays it in until the platform has the ticket and nothing is left to pay in. Returns false
   * if something is left in the end.
   */
  async bet(kind: BetKind, stake: number, fault: Fault, isTaken: () => boolean): Promise<boolean> {
    const { context, platform, dice } = this;
    this.log.length = 0;
    const forms = await this.formsFor(kind);
    const first = pick(forms, dice);
    await first.fill(stake, 4 + Math.floor(8 * dice()));
    await applyFault(fault, context, platform);
    await first.play(fault.taps ?? 1);
    if (fault.restart !== undefined && kind !== 'bet builder') {
      await first.page.waitForTimeout(fault.restart);
      await first.page.reload();
      await isReady(first.page);
    }
    for (let tries = 0, wasQuiet = false; tries < MAX_TRIES; tries++) {
      const messages = await this.handlePages(forms);
      const isQuiet = messages.every((text) => text === 'nothing');
      const left: BetForm[] = [];
      for (const form of forms) if (!(await form.isEmpty())) left.push(form);
      const isPaid = messages.some((text) => text.startsWith('paid'));
      const isRefused = messages.some((text) => text.startsWith('refused'));
      // After the operator's refusal, the bet is put back only on a slip. A bet builder has to be filled in
      // again, unless a second tap has placed the bet by now.
      if (kind === 'bet builder' && isRefused && !left.length && !isTaken()) await first.fill(stake, 0);
      if (((isQuiet && wasQuiet) || isPaid) && !left.length && isTaken()) break;
      wasQuiet = isQuiet;
      if (!messages.includes('waits') && left.length) await pick(left, dice).play(1);
    }
    await clearFaults(context, platform);
    for (const form of forms) if (!(await form.isEmpty())) return false;
    return true;
  }

  /**
   * Cashes out the newest ticket. Returns whether the screen shows the same result as the platform's records in
   * the end, or null if the ticket can't be cashed out now.
   */
  async cashOut(fault: Fault, isPaidOut: () => boolean): Promise<boolean | null> {
    this.log.length = 0;
    const page = await this.context.newPage();
    try {
      await page.goto(`${this.address}/en/profile-played-tickets`);
      await page.locator('qz-played-tickets-accordion-list article button').first().dispatchEvent('click');
      const offer = page.locator('.played-ticket--cashout-proposed-wrapper button');
      if (!(await appears(offer))) return null;
      await breakNextRequest(fault, '**/submitPrePayoutRequest.json*', this.context);
      await offer.dispatchEvent('click');
      const question = page.locator('ion-alert .alert-button').first();
      const isAsked = await appears(question);
      this.log.push(isAsked ? 'a question' : 'no question');
      if (!isAsked) return false;
      const questionElement = await question.elementHandle();
      await question.dispatchEvent('click');
      await questionElement!.waitForElementState('hidden');
      let message = '';
      for (let tries = 0; tries < MAX_TRIES && !/^(paid|info|refused)/.test(message); tries++) {
        message = await handlePage(page);
        this.log.push(message);
        if (message === 'waits' && tries > 5) await page.clock.fastForward(PAST_REQUEST_TIMEOUT);
      }
      const isFree = (await page.locator('ion-loading').count()) === 0;
      return isFree && message.startsWith('paid') === isPaidOut();
    } finally {
      await clearFaults(this.context, this.platform);
      await page.close();
    }
  }

  /** Returns whether the page's header shows this balance, or does so within a few seconds. */
  showsBalance(balance: string): Promise<boolean> {
    return appears(this.tabs[0]!.locator('qz-nav-top').last().getByText(balance));
  }

  close(): Promise<void> {
    return this.context.close();
  }

  private async formsFor(kind: BetKind): Promise<readonly BetForm[]> {
    if (kind === 'bet builder') {
      this.match ??= await this.openMatch();
      return [builderOn(this.match)];
    }
    const button = kind === 'free bet' ? FREE_BET_BUTTON : PAY_IN_BUTTON;
    return this.tabs.map((page) => slipOn(page, button, kind !== 'gift'));
  }

  /** Opens a live match that does not end, and whose odds feed has a bet builder. */
  private async openMatch(): Promise<Page> {
    const steer = async (path: string, body?: object) => {
      const init = body && { method: 'POST', body: JSON.stringify(body) };
      return (await fetch(`${this.address}/steering/${path}`, init)).json();
    };
    await steer('live/clock', { stopped: true });
    const matches = (await steer('live/matches', {})) as readonly LiveMatch[];
    const { code, externalId } = matches.find(({ sport, phase }) => sport === 'S' && /_HALF$/.test(phase))!;
    const state = { lsv: 0.5, ss: '', mte: false, eid: `BA_${externalId.split('_')[1]}` };
    await steer(`live/matches/${code}`, { phase: 'FIRST_HALF', minute: 20, score: [0, 0], state });
    const page = await this.context.newPage();
    await page.goto(`${this.address}/en/live-betting/football/S/special/home-v-away/${code}`);
    await page.getByRole('button', { name: 'Bet builder' }).click();
    return page;
  }

  private async handlePages(forms: readonly BetForm[]): Promise<readonly string[]> {
    const messages = await Promise.all(forms.map(({ page }) => handlePage(page)));
    this.log.push(messages.join(' | '));
    return messages;
  }
}

interface LiveMatch {
  readonly code: number;
  readonly sport: string;
  readonly phase: string;
  readonly externalId: string;
}

async function isReady(page: Page): Promise<void> {
  // The slip is rendered when its drawer opens. Only send the event, because an open drawer would cover the
  // page.
  await page.locator('ion-menu.ticket-menu').dispatchEvent('ionWillOpen');
  await page.locator('qz-bet-slip').waitFor({ state: 'attached' });
  await page.locator('qz-es-match-top').nth(12).waitFor({ state: 'attached' });
}

const appears = (element: Locator): Promise<boolean> =>
  element.waitFor({ timeout: 5000 }).then(
    () => true,
    () => false,
  );

/** Waits for the screen to say something, does what it asks for, and returns what it said. */
async function handlePage(page: Page): Promise<string> {
  const alert = await page.waitForSelector('ion-alert', { timeout: ALERT_TIMEOUT }).catch(() => null);
  // An alert that is closing has already been answered.
  if (alert) return answer(alert).catch(() => 'an alert that has closed');
  if (await page.locator('.ticket-messages button').count()) {
    await tap(page, '.ticket-messages button');
    return 'a changed odd';
  }
  // The loading indicator is shown while the operator reviews the ticket, which may take some time.
  const isLoading = (await page.locator('ion-loading').count()) > 0;
  const isPaying = (await page.locator(PAYING_INDICATOR).count()) > 0;
  if (!isLoading && !isPaying) return 'nothing';
  if (isPaying) await page.clock.fastForward(PAST_REQUEST_TIMEOUT);
  return 'waits';
}

/** Presses the button of an alert that continues the payment. Returns the alert's kind and text. */
export async function answer(alert: ElementHandle<Element>): Promise<string> {
  await alert.waitForSelector('.alert-button', { timeout: ALERT_TIMEOUT });
  const isRefused = (await alert.$('.alert-error')) !== null;
  const kind = (await alert.$('.alert-success')) ? 'paid' : isRefused ? 'refused' : 'info';
  const text = await alert.innerText();
  const buttons = await alert.$$('.alert-button');
  // The first button puts a refused ticket back on the slip.
  await buttons.at(isRefused ? 0 : -1)!.dispatchEvent('click');
  await alert.waitForElementState('hidden');
  return `${kind}: ${text.replace(/\s+/g, ' ')}`;
}

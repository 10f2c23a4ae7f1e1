import type { Browser, Page } from '@playwright/test';
import type { Platform } from '../../platform/platform.ts';
import { type Fault, forget, prepare } from './faults.ts';

const PATIENCE = 800;
/** After so long the client gives up an answer by itself. */
const NO_ANSWER = 31_000;
const MOST_TRIES = 20;

/** Somebody who bets until the ticket is paid, whatever happens on the way. */
export class Player {
  private readonly page: Page;
  private readonly platform: Platform;

  private constructor(page: Page, platform: Platform) {
    this.page = page;
    this.platform = platform;
  }

  static async enter(browser: Browser, address: string, platform: Platform): Promise<Player> {
    const context = await browser.newContext({
      viewport: { width: 390, height: 844 },
      serviceWorkers: 'block',
    });
    const page = await context.newPage();
    page.setDefaultTimeout(90_000);
    await page.clock.install();
    const token = platform.sessions.handOver('ana');
    await page.goto(`${address}/en/sport-betting/top-matches?extkn=${token}`);
    await page.locator('qz-cookies-consent-modal button').last().click();
    const player = new Player(page, platform);
    await player.isReady();
    return player;
  }

  /** What the screen said since the last bet was made. */
  readonly story: string[] = [];

  /**
   * Puts a tip on the slip and plays it for this stake until the slip is empty. As long as the platform has
   * no ticket, the screen must still say why.
   */
  async bet(stake: number, row: number, fault: Fault, isTaken: () => boolean): Promise<boolean> {
    const { page } = this;
    this.story.length = 0;
    await page.locator('qz-es-match-top').nth(row).locator('qz-odd button').first().dispatchEvent('click');
    await page.locator('.ticket-payin input').evaluate((field: HTMLInputElement, text) => {
      field.value = text;
      field.dispatchEvent(new Event('input'));
    }, String(stake));
    await prepare(fault, page, this.platform);
    await this.play(fault.taps ?? 1);
    if (fault.restart !== undefined) {
      await page.waitForTimeout(fault.restart);
      await page.reload();
      await this.isReady();
    }
    for (let tries = 0; tries < MOST_TRIES; tries++) {
      const said = await this.hears();
      this.story.push(said);
      const isQuiet = said === 'nothing' && this.story.at(-2) === 'nothing';
      const isEmpty = await this.hasEmptySlip();
      if ((isQuiet || said.startsWith('paid')) && isEmpty && isTaken()) break;
      if (said !== 'waits' && !isEmpty) await this.play(1);
    }
    await forget(page, this.platform);
    return this.hasEmptySlip();
  }

  /** Whether the bar shows this balance, as soon as it has been told. */
  sees(balance: string): Promise<boolean> {
    const shown = this.page.locator('qz-nav-top').last().getByText(balance);
    return shown.waitFor({ timeout: 5000 }).then(
      () => true,
      () => false,
    );
  }

  close(): Promise<void> {
    return this.page.context().close();
  }

  private async isReady(): Promise<void> {
    await this.page.locator('qz-bet-slip').waitFor({ state: 'attached' });
    await this.page.locator('qz-es-match-top').nth(12).waitFor({ state: 'attached' });
  }

  private async play(taps: number): Promise<void> {
    await this.page.evaluate((count) => {
      const button = document.querySelector<HTMLElement>('.ticket-payin-btn');
      for (let tap = 0; tap < count; tap++) button?.click();
    }, taps);
  }

  /** Waits for the screen to say something and does what it asks for. */
  private async hears(): Promise<string> {
    const { page } = this;
    const alert = await page.waitForSelector('ion-alert', { timeout: PATIENCE }).catch(() => null);
    if (alert) {
      await alert.waitForSelector('.alert-button');
      // A ticket that the operator refused comes back onto the slip with the last button.
      const isRefused = await alert.$('.alert-error');
      const buttons = await alert.$$('.alert-button');
      const mark = (await alert.$('.alert-success')) ? 'paid' : 'told';
      const text = await alert.innerText();
      await buttons.at(isRefused ? -1 : 0)!.dispatchEvent('click');
      await alert.waitForElementState('hidden');
      return `${mark}: ${text.replace(/\s+/g, ' ')}`;
    }
    const change = page.locator('.ticket-messages button');
    if (await change.count()) {
      await change.first().dispatchEvent('click');
      return 'a changed odd';
    }
    // The operator takes his time.
    if (await page.locator('ion-loading').count()) return 'waits';
    if (!(await page.locator('qz-bet-slip .paying').count())) return 'nothing';
    await page.clock.fastForward(NO_ANSWER);
    return 'waits';
  }

  private async hasEmptySlip(): Promise<boolean> {
    return (await this.page.locator('qz-ticket-match').count()) === 0;
  }
}

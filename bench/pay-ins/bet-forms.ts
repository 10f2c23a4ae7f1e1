import type { Page } from '@playwright/test';

/** A form to compose a bet and pay it in: a bet slip or a bet builder. */
export interface BetForm {
  readonly page: Page;
  fill(stake: number, row: number): Promise<void>;
  play(taps: number): Promise<void>;
  /** Whether nothing is left to pay in. */
  isEmpty(): Promise<boolean>;
}

/** Returns the bet slip of a page. `button` is the selector of the button that pays the bet in. */
export function slipOn(page: Page, button: string, hasStake = true): BetForm {
  return {
    page,
    async fill(stake, row) {
      const odd = page.locator('qz-es-match-top').nth(row).locator('qz-odd button').first();
      await odd.dispatchEvent('click');
      if (!hasStake)
        return void (await page.locator('.ticket-gift-btn:not(.selected)').dispatchEvent('click'));
      await page.locator('.ticket-payin input').evaluate((field: HTMLInputElement, text) => {
        field.value = text;
        field.dispatchEvent(new Event('input'));
      }, String(stake));
    },
    play: (taps) => tap(page, button, taps),
    isEmpty: async () => (await page.locator('qz-ticket-match').count()) === 0,
  };
}

/** Returns the third-party bet builder on the page of a match. It starts empty after every ticket. */
export function builderOn(page: Page): BetForm {
  const frame = page.frameLocator('#exe-bet-builder');
  return {
    page,
    async fill(stake) {
      for (const market of [0, 1]) {
        await frame.locator('fieldset').nth(market).locator('button').first().dispatchEvent('click');
      }
      await frame.locator('footer input').fill(String(stake));
    },
    async play(taps) {
      const button = frame.locator('footer button');
      // A second tap may hit the button of the next builder, which is disabled while the builder is empty. A
      // normal click would wait for it.
      const click = () => button.evaluate((element) => (element as HTMLElement).click());
      for (let count = 0; count < taps; count++) await click().catch(() => undefined);
    },
    isEmpty: async () => (await frame.locator('[aria-pressed=true]').count()) === 0,
  };
}

export async function tap(page: Page, selector: string, taps = 1): Promise<void> {
  await page.evaluate(
    ([name, count]) => {
      const button = document.querySelector<HTMLElement>(name);
      for (let detail = 1; detail <= count; detail++)
        button?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail }));
    },
    [selector, taps] as const,
  );
}

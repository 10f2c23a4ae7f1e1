import type { Page } from '@playwright/test';

/** Where a bet is put together and paid in. */
export interface Place {
  readonly page: Page;
  fill(stake: number, row: number): Promise<void>;
  play(taps: number): Promise<void>;
  /** There is nothing left that could be paid in. */
  isEmpty(): Promise<boolean>;
}

/** The slip of a page, whose last step is the button that its player pays with. */
export function slipOn(page: Page, button: string, hasStake = true): Place {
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

/** The outside bet builder on the page of a match; it begins anew after every ticket. */
export function builderOn(page: Page): Place {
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
      // A second tap may meet the next builder, whose button takes none until something is chosen.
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

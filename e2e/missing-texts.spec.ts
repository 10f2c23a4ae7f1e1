import type { Page } from '@playwright/test';
import { openPageAs } from './account.ts';
import { expect, test } from './platform-fixture.ts';

const PAGES = [
  'home',
  'sport-betting',
  'sport-betting/top-matches',
  'sport-betting/bonus-matches',
  'sport-betting/timeline',
  'search',
  'favorites',
  'live-betting',
  'results',
  'login',
  'ticket-status',
  'fast-bets',
  'bank-history/tickets',
];

/** Returns every text on the page that looks like a text key: "offer.failed", "no_notifications". */
const rawKeys = (page: Page) =>
  page.evaluate(() => {
    const texts: (string | null)[] = [];
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const node = walker.currentNode;
      if (node instanceof Element) {
        if (['SCRIPT', 'STYLE'].includes(node.tagName)) continue;
        texts.push(...['aria-label', 'title', 'placeholder', 'alt'].map((name) => node.getAttribute(name)));
      } else if (!['SCRIPT', 'STYLE'].includes(node.parentElement?.tagName ?? ''))
        texts.push(node.textContent);
    }
    return texts.filter((text) => /^\s*[a-z]\w*([._][a-z]\w*)+\s*$/i.test(text ?? ''));
  });

for (const [where, viewport] of [
  ['phone', { width: 390, height: 844 }],
  ['desktop', { width: 1600, height: 900 }],
] as const) {
  test(`shows no text keys on the pages of a ${where}`, async ({ page, platform }) => {
    test.setTimeout(120_000);
    await page.setViewportSize(viewport);
    await openPageAs(page, platform, 'ana', '/en/home');
    const found: Record<string, unknown> = {};
    for (const address of PAGES) {
      await page.goto(`/en/${address}`);
      await expect(page.locator('qz-page').last()).toBeVisible();
      await expect(page.locator('qz-skeleton-rows')).toHaveCount(0);
      const keys = await rawKeys(page);
      if (keys.length) found[address] = keys;
    }
    expect(found).toEqual({});
  });
}

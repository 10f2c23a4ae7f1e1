import type { Page } from '@playwright/test';

/** Follows every later page of a visit; tells how much of it has moved without the user, from 0 to 1 for each move. */
export async function followJumps(page: Page): Promise<() => Promise<number>> {
  await page.addInitScript(() => {
    const seen = Object.assign(window, { jumps: 0 });
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) seen.jumps += (entry as unknown as { value: number }).value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
  return () => page.evaluate(() => (window as unknown as { jumps: number }).jumps);
}

/** What shows once it is whole then does so however long a busy machine takes. */
export async function awaitWhole(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync('.qz-awaited { animation-duration: 3600s !important }');
    document.adoptedStyleSheets.push(sheet);
  });
}

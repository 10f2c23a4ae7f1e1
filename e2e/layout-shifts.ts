import type { Page } from '@playwright/test';

/**
 * Measures layout shifts on all pages opened from now on. Returns a function that returns their sum so far. A
 * shift of the whole page counts as 1.
 */
export async function trackLayoutShifts(page: Page): Promise<() => Promise<number>> {
  await page.addInitScript(() => {
    const observed = Object.assign(window, { layoutShift: 0 });
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries())
        observed.layoutShift += (entry as unknown as { value: number }).value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
  return () => page.evaluate(() => (window as unknown as { layoutShift: number }).layoutShift);
}

/**
 * Keeps incomplete elements hidden until they have loaded. Otherwise they would be shown after a second, which
 * is too short on a busy machine.
 */
export async function disableRevealTimeout(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync('.qz-awaited { animation-duration: 3600s !important }');
    document.adoptedStyleSheets.push(sheet);
  });
}

import type { Browser, Page } from '@playwright/test';
import type { EditionCode } from '../platform/editions/edition.ts';
import { acceptCookies, openLogin } from './account.ts';
import { fetchRecords, homeOdd, openSlip, payIn } from './bet-slip-helpers.ts';
import { proveIdentity } from './documents-helpers.ts';
import { type TestPlatform, expect, test, withPlatform } from './platform-fixture.ts';
import { NEWCOMER, fieldOf, register } from './registration-helpers.ts';
import { finishRegistration } from './second-step-helpers.ts';

// The tests can run in parallel because each one starts a platform of its own.
test.describe.configure({ mode: 'parallel' });

const PHONE = { width: 390, height: 844 };
const DESKTOP = { width: 1600, height: 900 };
const { email, password } = NEWCOMER;

/**
 * In some editions, a third-party service checks the user's identity document first and fills in a part of the
 * second step.
 */
async function passIdentityCheck(page: Page): Promise<void> {
  await page.locator('qz-country-picker .next').click();
  await page.locator('a[href$="/passed"]').click();
}

async function registerAndBet(
  browser: Browser,
  platform: TestPlatform,
  viewport: typeof PHONE,
  hasIdentityCheck: boolean,
) {
  const context = await browser.newContext({ baseURL: platform.url, viewport, serviceWorkers: 'block' });
  const page = await context.newPage();
  await page.goto('/en/home');
  await acceptCookies(page);
  await openLogin(page);
  await page.locator('qz-login .register button').click();
  await register(page, platform);
  const login = page.locator('qz-login');
  await fieldOf(login, 'username').fill(email);
  await fieldOf(login, 'password').fill(password);
  await login.locator('button[type="submit"]').click();
  await page.locator('qz-finish-registration-item button').click();
  if (hasIdentityCheck) await passIdentityCheck(page);
  await finishRegistration(page, password);
  await proveIdentity(page, platform, email);

  await platform.steer(`accounts/${email}/deposit`, { amount: 1000 });
  await page.goto('/en/sport-betting/top-matches');
  await homeOdd(page, 0).click();
  await openSlip(page);
  await payIn(page);
  const { tickets } = await fetchRecords(platform);
  expect(tickets.map(({ username }) => username)).toContain(email);
  await context.close();
}

for (const [edition, where, viewport, hasIdentityCheck] of [
  ['korrs', 'phone', PHONE, true],
  ['korme', 'phone', PHONE, false],
  ['korme', 'desktop', DESKTOP, false],
  ['korba', 'phone', PHONE, true],
  ['kormk', 'phone', PHONE, true],
] as const satisfies readonly (readonly [EditionCode, string, typeof PHONE, boolean])[]) {
  test(`a new user registers and places a first bet in ${edition} on a ${where}`, async ({
    browser,
    platform,
  }) => {
    test.slow();
    await withPlatform(edition, platform.clockOffset, (own) =>
      registerAndBet(browser, own, viewport, hasIdentityCheck),
    );
  });
}

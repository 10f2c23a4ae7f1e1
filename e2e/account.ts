import type { Page } from '@playwright/test';
import { type TestPlatform, expect } from './platform-fixture.ts';

/** On a phone, the login button is in the content of the home page, and in the top bar of every other page. */
export async function openLogin(page: Page): Promise<void> {
  await page
    .locator('qz-nav-top, qz-page .guest')
    .getByRole('button', { name: /^(Prijav|Log in)/ })
    .filter({ visible: true })
    .click();
  await expect(page.locator('qz-login')).toBeVisible();
}

const acceptCookiesButton = (page: Page) =>
  page.locator('qz-cookies-consent-modal').getByRole('button', { name: /^(Prihvat|Accept)/ });

/** Accepts the cookie banner, which covers the bar at the bottom of the page. */
export const acceptCookies = (page: Page) => acceptCookiesButton(page).click();

export async function logIn(page: Page, name: string, password = 'korvan123'): Promise<void> {
  const card = page.locator('qz-login');
  await card.getByRole('textbox', { name: 'E-mail' }).fill(name);
  await card.getByRole('textbox', { name: 'Lozinka' }).fill(password);
  await card.getByRole('button', { name: 'Prijavi se' }).click();
}

/** Opens the page as a user who comes from another site of the operator and is logged in there. */
export async function openPageAs(
  page: Page,
  platform: TestPlatform,
  username: string,
  path: string,
): Promise<void> {
  const { token } = (await platform.steer(`sessions/${username}/hand-over`)) as { readonly token: string };
  await page.goto(`${path}?extkn=${token}`);
}

interface Session {
  readonly token: string;
  readonly rtkn: string;
  readonly utkn: string;
  readonly cstamp: string;
}

/** Creates a session on the platform. The browser does not have it yet. */
export async function createSession(
  platform: TestPlatform,
  username: string,
  isRemembered = true,
): Promise<Session> {
  const body = new URLSearchParams({ j_username: username, j_password: 'korvan123' });
  body.set('remember_me', String(isRemembered));
  return (await fetch(`${platform.url}/vudo/loginProcess`, { method: 'POST', body })).json();
}

/**
 * Logs in without the login form, for all tabs of the browser, as if "remember me" was ticked. Returns the
 * session's tokens.
 */
export async function logInWithoutForm(
  page: Page,
  platform: TestPlatform,
  username: string,
): Promise<Record<string, string>> {
  const { token, rtkn, utkn } = await createSession(platform, username);
  const tokens = { 'auth-token': token, rtkn, utkn };
  await page.evaluate(
    (all) => all.forEach(([key, value]) => localStorage.setItem(`korvan/${key}`, JSON.stringify(value))),
    Object.entries(tokens),
  );
  return tokens;
}

/**
 * Logs in another user in another tab. This page still shows the previous user, because the response with the new
 * one is held back until the returned function is called.
 */
export async function switchUserSlowly(
  page: Page,
  platform: TestPlatform,
  username: string,
): Promise<() => void> {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  const userRecord = '**/iUserInfo.json*';
  await page.route(userRecord, (route) => released.then(() => route.continue()));
  const requested = page.waitForRequest(userRecord);
  const other = await page.context().newPage();
  await other.goto('/manifest.webmanifest');
  await logInWithoutForm(other, platform, username);
  await requested;
  await other.close();
  return release;
}

/** The logout button is next to the user's balance: on a phone on a separate page, on a desktop in a menu. */
export async function logOut(page: Page): Promise<void> {
  // On a phone, the cookie banner covers the logout button.
  if (await acceptCookiesButton(page).isVisible()) await acceptCookiesButton(page).click();
  await page
    .locator('qz-nav-top')
    .getByLabel(/^(Moj nalog|My account)/)
    .filter({ visible: true })
    .first()
    .click();
  await page
    .locator('qz-account-card, qz-user-profile-page')
    .getByRole('button', { name: /^(Odjavi se|Log out)$/ })
    .click();
}

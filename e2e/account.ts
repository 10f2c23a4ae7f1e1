import type { Page } from '@playwright/test';
import { type TestPlatform, expect } from './platform-fixture.ts';

/** A phone's home page offers the login itself, every other page in its bar. */
export async function openLogin(page: Page): Promise<void> {
  await page
    .locator('qz-nav-top, qz-page .guest')
    .getByRole('button', { name: /^(Prijav|Log in)/ })
    .filter({ visible: true })
    .click();
  await expect(page.locator('qz-login')).toBeVisible();
}

const cookieAnswer = (page: Page) =>
  page.locator('qz-cookies-consent-modal').getByRole('button', { name: /^(Prihvat|Accept)/ });

/** The question about cookies lies over the bar at the foot of the page. */
export const answerCookies = (page: Page) => cookieAnswer(page).click();

export async function logIn(page: Page, name: string, password = 'korvan123'): Promise<void> {
  const card = page.locator('qz-login');
  await card.getByRole('textbox', { name: 'E-mail' }).fill(name);
  await card.getByRole('textbox', { name: 'Lozinka' }).fill(password);
  await card.getByRole('button', { name: 'Prijavi se' }).click();
}

/** Comes from another site of the operator, as a user who is logged in there. */
export async function arriveAs(
  page: Page,
  platform: TestPlatform,
  username: string,
  path: string,
): Promise<void> {
  const { token } = (await platform.steer(`sessions/${username}/hand-over`)) as { readonly token: string };
  await page.goto(`${path}?extkn=${token}`);
}

/** As the client does it, with "remember me" ticked, for all tabs of the page's browser; gives the session's tokens. */
export async function logInUnseen(
  page: Page,
  platform: TestPlatform,
  username: string,
): Promise<Record<string, string>> {
  const body = new URLSearchParams({ j_username: username, j_password: 'korvan123', remember_me: 'true' });
  const answer = await fetch(`${platform.url}/vudo/loginProcess`, { method: 'POST', body });
  const { token, rtkn, utkn } = await answer.json();
  const tokens = { 'auth-token': token, rtkn, utkn };
  await page.evaluate(
    (all) => all.forEach(([key, value]) => localStorage.setItem(`korvan/${key}`, JSON.stringify(value))),
    Object.entries(tokens),
  );
  return tokens;
}

/** The way out stands beside the user's money: on a page of a phone, in a menu of a desktop. */
export async function logOut(page: Page): Promise<void> {
  // On a phone it lies over the way out.
  if (await cookieAnswer(page).isVisible()) await cookieAnswer(page).click();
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

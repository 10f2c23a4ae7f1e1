import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs, logInWithoutForm } from './account.ts';
import { disableRevealTimeout, trackLayoutShifts } from './layout-shifts.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

async function openAsAna(page: Page, platform: TestPlatform, path: string): Promise<void> {
  await openPageAs(page, platform, 'ana', path);
  await acceptCookies(page);
}

async function openSettings(page: Page): Promise<void> {
  await page.locator('qz-nav-top').getByLabel('Moj nalog').filter({ visible: true }).click();
  await page.locator('qz-user-profile-items').getByRole('link', { name: 'Podešavanja' }).click();
}

test("shows the user's details, and offers a retry for those that fail to load", async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: 'bankAccounts.json', status: 500, times: 1 });
  await openAsAna(page, platform, '/sr/profil-detalji');
  const details = page.locator('qz-user-details');
  await expect(details.locator('dl > div')).toContainText([
    'Ana',
    'Marić',
    'F',
    '04.07.1990',
    'Srbija',
    'Beograd',
    '11000',
    'Cvetna',
  ]);
  await details.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await expect(details.getByRole('listitem')).toHaveText(/^265-\d+-\d\d$/);
});

test('shows the account menu only after the free bets above it have loaded, so that it does not move', async ({
  page,
  platform,
}) => {
  await page.goto('/sr/rezultati');
  await logInWithoutForm(page, platform, 'ana');
  const layoutShift = await trackLayoutShifts(page);
  await disableRevealTimeout(page);
  const release = Promise.withResolvers<void>();
  await page.route('**/iUserFreeBetAccount*', (route) => release.promise.then(() => route.continue()));
  await page.goto('/sr/profil');
  await expect(page.getByRole('heading', { name: 'Ana Marić' })).toBeVisible();
  const menu = page.locator('qz-user-profile-items');
  await expect(menu).toBeAttached();
  await expect(menu).toBeHidden();
  release.resolve();
  await expect(menu).toBeVisible();
  await expect(page.locator('qz-freebet-card')).toBeVisible();
  expect(await layoutShift()).toBeLessThan(0.01);
});

test('saves only the settings that the user has changed', async ({ page, platform }) => {
  await platform.steer('instance-parameters', { enableContestForDevices: 'true' });
  await openAsAna(page, platform, '/sr/korisnicka-podesavanja');
  const settings = page.locator('qz-user-settings');
  const box = (name: string) => settings.getByRole('switch', { name });
  await expect(box('E-mail')).toBeChecked();
  await box('E-mail').uncheck();
  const sending = page.waitForRequest(/updateFastTrackConsents/);
  await page.evaluate(() => window.dispatchEvent(new Event('blur')));
  expect((await sending).postData()).toBe('ft_email_enabled=false');

  const contest = settings.getByRole('switch', { name: 'Isključi/Uključi' }).last();
  await expect(contest).toBeChecked();
  await contest.uncheck();
  await expect(settings).toContainText('Ne učestvujete');
  const keeping = page.waitForRequest(/saveNoActiveContest/);
  await page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
    Reflect.deleteProperty(document, 'hidden');
  });
  expect((await keeping).postData()).toBe('noActiveContest=true');
  // If the user returns at once, the new settings must be there even on a slow connection.
  await platform.steer('faults', { path: '/saveNoActiveContest', delay: 2000, times: 1 });
  await page.locator('qz-back-button').last().click();
  await openSettings(page);
  await expect(box('SMS')).toBeChecked();
  await expect(box('E-mail')).not.toBeChecked();
  await expect(contest).not.toBeChecked();

  // Settings that were already sent can be changed back.
  await box('E-mail').check();
  const taking = page.waitForRequest(/updateFastTrackConsents/);
  await platform.steer('faults', { path: '/saveNoActiveContest', status: 503, times: 1 });
  await contest.check();
  await page.locator('qz-back-button').last().click();
  expect((await taking).postData()).toBe('ft_email_enabled=true');
  await expect(page.getByText('Podešavanja nisu sačuvana')).toBeVisible();
});

test('does not enter the user again in a contest that they have left in another tab', async ({
  page,
  context,
  platform,
}) => {
  await platform.steer('instance-parameters', { enableContestForDevices: 'true' });
  await page.setViewportSize({ width: 1600, height: 900 });
  await openAsAna(page, platform, '/sr/korisnicka-podesavanja');
  const contestOf = (tab: Page) =>
    tab.locator('qz-user-settings').getByRole('switch', { name: 'Isključi/Uključi' }).last();
  await expect(contestOf(page)).toBeChecked();
  const other = await context.newPage();
  await other.setViewportSize({ width: 1600, height: 900 });
  await other.goto('/sr/korisnicka-podesavanja');
  await contestOf(other).uncheck();
  const leave = async (tab: Page) => {
    const saving = tab.waitForRequest(/saveNoActiveContest/);
    await tab.locator('qz-nav-top').getByRole('link', { name: 'Uživo', exact: true }).click();
    return (await saving).postData();
  };
  expect(await leave(other)).toBe('noActiveContest=true');
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(contestOf(page)).not.toBeChecked();
  expect(await leave(page)).toBe('noActiveContest=true');
});

test('does not give a consent again that was withdrawn in another tab', async ({
  page,
  context,
  platform,
}) => {
  await openAsAna(page, platform, '/sr/korisnicka-podesavanja');
  const consentOf = (tab: Page) => tab.locator('qz-marketing-consents').getByRole('switch', { name: 'SMS' });
  const blurWindow = async (tab: Page) => {
    const sending = tab.waitForRequest(/updateFastTrackConsents/);
    await tab.evaluate(() => window.dispatchEvent(new Event('blur')));
    return (await (await sending).response())?.ok();
  };
  await consentOf(page).uncheck();
  await consentOf(page).check();
  expect(await blurWindow(page)).toBe(true);
  const other = await context.newPage();
  await other.goto('/sr/korisnicka-podesavanja');
  await consentOf(other).uncheck();
  expect(await blurWindow(other)).toBe(true);
  const sending = page.waitForRequest(/updateFastTrackConsents/);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  expect((await sending).postData()).toBe('ft_sms_enabled=false');
  await expect(consentOf(page)).not.toBeChecked();
});

test("does not save a user's settings for the next user", async ({ page, context, platform }) => {
  await platform.steer('instance-parameters', { enableContestForDevices: 'true' });
  await openAsAna(page, platform, '/sr/korisnicka-podesavanja');
  const contest = page.locator('qz-user-settings').getByRole('switch', { name: 'Isključi/Uključi' }).last();
  await contest.uncheck();
  const saved: string[] = [];
  page.on('request', (request) => {
    if (/saveNoActive|updateFastTrack/.test(request.url())) saved.push(request.url());
  });
  const other = await context.newPage();
  await other.goto('/manifest.webmanifest');
  await logInWithoutForm(other, platform, 'boris');
  await expect(page).toHaveURL('/sr/pocetna');
  await expect(page.locator('qz-user-settings')).toHaveCount(0);
  expect(saved).toEqual([]);
});

import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';
import { PERSONAL_NUMBER, USER_DETAILS, confirm, field, fillIn } from './second-step-helpers.ts';

// In this edition, no third party checks the user's identity document before this step.
test.use({ edition: 'korme' });

const NUMBER = 'Personal number (JMBG)';
const alert = (page: Page) => page.getByRole('alertdialog').last();
const choice = (page: Page, name: string) => page.getByRole('button', { name });

async function openForm(page: Page, platform: TestPlatform): Promise<void> {
  await openPageAs(page, platform, 'newcomer', '/en/results');
  await acceptCookies(page);
  await waitForSubscription(platform, 'newcomer');
  await page.goto('/en/finish-registration');
  await expect(choice(page, 'Country Montenegro')).toBeVisible();
}

test('finishes the registration, and keeps the form through dialogs, reconnects and errors', async ({
  page,
  platform,
}) => {
  await openForm(page, platform);
  await field(page, NUMBER).fill('32');
  await expect(page.getByRole('alert')).toHaveText('This number does not start with a valid date of birth.');
  await field(page, NUMBER).fill(PERSONAL_NUMBER);
  await expect(choice(page, 'Date of birth 23.04.1995.')).toBeVisible();
  await expect(choice(page, 'Gender Female')).toBeVisible();
  const written = {
    ...USER_DETAILS,
    'Phone number': '+38267000000',
    'Confirm with your password': 'korvan124',
  };
  await fillIn(page, written);
  const expectAll = async () => {
    for (const [name, value] of Object.entries({ ...written, [NUMBER]: PERSONAL_NUMBER }))
      await expect(field(page, name)).toHaveValue(value);
  };

  await page.getByRole('button', { name: 'I am not a politically exposed person' }).click();
  await expect(page.locator('ion-modal iframe')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await choice(page, 'Gender').click();
  await expect(page.locator('ion-modal')).toBeVisible();
  // The form was opened by its URL. Going back any further would leave it and lose its content.
  await page.goBack();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expectAll();
  for (const command of ['RELOAD_IPARAMS', 'RELOAD_PROVIDERS', 'RELOAD_BET_DATA', 'RELOAD_ALL_TRANSLATIONS'])
    await platform.steer('push/publish', { exchange: 'VUDO_ALL', command });
  await platform.steer('push/drop');
  await waitForSubscription(platform, 'newcomer');
  await expectAll();

  await page.context().setOffline(true);
  const failedRequest = page.waitForEvent('requestfailed', (request) =>
    request.url().includes('second-step'),
  );
  await confirm(page);
  await failedRequest;
  await expect(page.getByRole('button', { name: 'Confirm' })).toBeEnabled();
  await page.context().setOffline(false);
  await confirm(page);
  await expect(alert(page)).toContainText('The password is not correct.');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expectAll();
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
  for (const secret of [PERSONAL_NUMBER, USER_DETAILS.Street, 'korvan124'])
    expect(stored).not.toContain(secret);

  await fillIn(page, { 'Confirm with your password': 'korvan123' });
  const sent = page.waitForRequest((request) => request.url().includes('second-step'));
  await confirm(page);
  expect((await sent).postDataJSON()).toMatchObject({ country: 'ME', politician: false, birthMonth: 4 });
  await expect(alert(page)).toContainText('Your registration is complete.');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL('/en/home');
  await expect(page.getByRole('button', { name: 'Finish' })).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL(/results/);
});

test('lets a user from another country enter another number, and choose their date of birth', async ({
  page,
  platform,
}) => {
  await openForm(page, platform);
  await field(page, NUMBER).fill(PERSONAL_NUMBER);
  await choice(page, 'Country').click();
  await page.getByRole('slider', { name: 'Country' }).press('End');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(choice(page, 'Country Zimbabwe')).toBeVisible();
  await expect(field(page, 'Personal number')).toHaveValue('');
  await expect(choice(page, 'Gender Male')).toBeVisible();
  await choice(page, 'Date of birth').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(choice(page, 'Date of birth 18.10.2007.')).toBeVisible();
});

test("rejects another user's personal number while the form is being filled in", async ({
  page,
  platform,
}) => {
  await openForm(page, platform);
  const ana = (await platform.steer('accounts/ana/status', {})) as { details: { personalNumber: string } };
  await field(page, NUMBER).fill(ana.details.personalNumber);
  await expect(page.getByRole('alert')).toHaveText('It is taken already.');
});

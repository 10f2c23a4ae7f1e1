import type { Page } from '@playwright/test';
import { answerCookies } from './account.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

async function arrive(page: Page, platform: TestPlatform, path: string): Promise<void> {
  const { token } = (await platform.steer('sessions/ana/hand-over')) as { token: string };
  await page.goto(`${path}?extkn=${token}`);
  await answerCookies(page);
}

test('a user reads what the operator knows of him, and asks again for what did not come', async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: 'bankAccounts.json', status: 500, times: 1 });
  await arrive(page, platform, '/sr/profil-detalji');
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

test('what a user agrees to holds, and nothing else is changed', async ({ page, platform }) => {
  await platform.steer('instance-parameters', { enableContestForDevices: 'true' });
  await arrive(page, platform, '/sr/korisnicka-podesavanja');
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
  const saving = page.waitForResponse(/saveNoActiveContest/);
  await page.locator('qz-back-button').last().click();
  await saving;

  await page.goto('/sr/korisnicka-podesavanja');
  await expect(box('SMS')).toBeChecked();
  await expect(box('E-mail')).not.toBeChecked();
  await expect(contest).not.toBeChecked();
});

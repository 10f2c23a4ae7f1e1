import type { Page } from '@playwright/test';
import { openPageAs, logIn, logOut, openLogin } from './account.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

const bell = (page: Page) => page.locator('qz-notification-bell').last();
const list = (page: Page) => page.locator('qz-notifications-modal');

test.beforeEach(async ({ page, platform }) => {
  await openPageAs(page, platform, 'ana', '/sr/rezultati');
  await expect(bell(page)).toBeVisible();
  await waitForSubscription(platform, 'ana');
});

for (const [where, viewport] of [
  ['phone', { width: 390, height: 844 }],
  ['desktop', { width: 1600, height: 900 }],
] as const) {
  test.describe(`on a ${where}`, () => {
    test.use({ viewport });

    test('shows a deposit in the balance, in a toast and in the list of notifications', async ({
      page,
      platform,
    }) => {
      await platform.steer('accounts/ana/deposit', { amount: 1500 });
      await expect(page.locator('ion-toast')).toContainText('Na račun je uplaćeno 1.500,00 RSD.');
      // The click fails if anything covers the toast, such as the cookie banner.
      await page.locator('ion-toast').getByRole('button', { name: 'X' }).click();
      await expect(page.getByText('14.000,00').last()).toBeVisible();

      await bell(page).getByRole('button', { name: 'Obaveštenja 1' }).click();
      await expect(list(page).getByRole('listitem')).toContainText(['Na račun je uplaćeno 1.500,00 RSD.']);
      await list(page).getByRole('button', { name: 'Zatvori' }).click();
      await expect(list(page)).toBeHidden();
      await expect(bell(page).getByRole('button', { name: 'Obaveštenja', exact: true })).toBeVisible();
      await page.reload();
      await expect(bell(page).getByRole('button', { name: 'Obaveštenja', exact: true })).toBeVisible();
    });
  });
}

test('shows the newest of a hundred notifications in order, and applies every change to the balance', async ({
  page,
  platform,
}) => {
  const changes = Array.from({ length: 100 }, () =>
    platform.steer('accounts/ana/money', { balance: 1, reserved: 0 }),
  );
  await platform.steer('notifications/ana', { notificationType: 'BONUS', body: 'Bonus {n}', times: 100 });
  await Promise.all(changes);
  await expect(page.getByText('12.600,00').last()).toBeVisible();
  await bell(page).getByRole('button', { name: 'Obaveštenja 20' }).click();
  const bodies = Array.from({ length: 20 }, (_, i) => new RegExp(`Bonus ${100 - i}$`));
  await expect(list(page).getByRole('listitem')).toContainText(bodies);
  await expect(page.locator('ion-toast')).toHaveCount(1);
});

test('shows notifications that were sent while the push connection was down', async ({ page, platform }) => {
  await platform.steer('push/refuse', true);
  await platform.steer('push/drop');
  await platform.steer('notifications/ana', { notificationType: 'BET', data: { ticketCode: 'K7' } });
  await expect(bell(page).getByRole('button', { name: 'Obaveštenja', exact: true })).toBeVisible();
  await platform.steer('push/refuse', false);
  await expect(bell(page).getByRole('button', { name: 'Obaveštenja 1' })).toBeVisible();
});

for (const [how, leave] of [
  ['logs out', logOut],
  [
    'loses the session with the list open',
    async (page: Page, platform: TestPlatform) => {
      await bell(page).click();
      await expect(list(page)).toContainText('Samo za Anu');
      await platform.steer('sessions/ana/expire');
      await platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });
    },
  ],
] as const) {
  test(`shows the next user nothing of a user who ${how}`, async ({ page, platform }) => {
    await platform.steer('notifications/ana', { notificationType: 'DIRECT', body: 'Samo za Anu' });
    await expect(bell(page).getByRole('button', { name: 'Obaveštenja 1' })).toBeVisible();
    await leave(page, platform);
    await expect(page).toHaveURL('/sr/pocetna');
    await expect(page.locator('qz-notification-bell')).toHaveCount(0);
    await expect(list(page)).toHaveCount(0);
    await expect(page.locator('qz-nav-top').getByText('12.500,00')).toHaveCount(0);

    await openLogin(page);
    await logIn(page, 'boris');
    await expect(page.getByText('320,50').last()).toBeVisible();
    await waitForSubscription(platform, 'boris');
    await platform.steer('notifications/ana', { notificationType: 'BONUS' });
    await platform.steer('accounts/ana/money', { balance: 1 });
    await bell(page).getByRole('button', { name: 'Obaveštenja', exact: true }).click();
    await expect(list(page)).toContainText('Nemate obaveštenja.');
    await expect(page.getByText('320,50').last()).toBeVisible();
  });
}

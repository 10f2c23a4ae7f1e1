import type { Page } from '@playwright/test';
import { openLoggedIn, balanceOf } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

/** Enables the esports partner. */
test.use({ showcase: true });

const site = (page: Page) => page.frameLocator('#bifrost iframe');

interface TicketRecords {
  readonly tickets: readonly { readonly uuid: string; readonly stake: number; readonly win: number }[];
}

test('finds an esports match, bets on it in the iframe, and wins like with any other ticket', async ({
  page,
  platform,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await openLoggedIn(page, platform, '/');
  await page.getByRole('link', { name: 'E-sport' }).first().click();
  await site(page).getByRole('button', { name: 'Uskoro' }).click();
  const match = site(page).getByRole('article').first();
  const name = await match.getByRole('button').first().locator('strong').first().textContent();
  await match.getByRole('button').first().click();
  await expect(site(page).getByRole('heading', { level: 1 })).toContainText(name!);

  // The URL now contains the match, so a reload shows the same one.
  await page.reload();
  await expect(site(page).getByRole('heading', { level: 1 })).toContainText(name!);
  await site(page).getByRole('article').first().getByRole('button').first().click();
  await site(page).getByRole('textbox', { name: 'Ulog' }).fill('100');
  await site(page).getByRole('button', { name: 'Uplati' }).click();
  await expect(site(page).getByRole('status')).toContainText('Tiket je uplaćen');
  await expect(page.getByText('12.400,00').first()).toBeVisible();

  const { tickets } = (await platform.steer('tickets/books')) as TicketRecords;
  expect(tickets).toMatchObject([{ stake: 100 }]);
  const { win } = (await platform.steer(`tickets/${tickets[0]!.uuid}/settle`, {
    result: 'WON',
  })) as TicketRecords['tickets'][number];
  expect(win).toBeGreaterThan(100);
  expect(await balanceOf(platform, 'ana')).toBeGreaterThan(12_500);
});

test('pays in an esports bet only once if its response is lost, but another stake as a new bet', async ({
  page,
  platform,
}) => {
  await openLoggedIn(page, platform, '/sr/esport');
  await site(page).locator('.odd').first().click();
  const pay = async (stake: string, message: string) => {
    await site(page).getByRole('textbox', { name: 'Ulog' }).fill(stake);
    await site(page).getByRole('button', { name: 'Uplati' }).click();
    await expect(site(page).getByRole('status')).toContainText(message);
  };
  await platform.steer('faults', { path: '/esports/tickets', how: 'lose', times: 2 });
  await pay('100', 'Nema odgovora');
  // The client has been notified of the ticket and shows a message over the iframe.
  await page.getByRole('button', { name: 'X', exact: true }).click();
  await pay('100', 'Nema odgovora');
  await pay('200', 'Tiket je uplaćen');
  expect(await balanceOf(platform, 'ana')).toBe(12_200);
});

test('shows that esports failed to load, and loads them on retry', async ({ page }) => {
  await page.route('**/esports/frame.js', (route) => route.abort());
  await page.goto('/sr/esport');
  await expect(page.getByText('Klađenje na e-sport trenutno ne može')).toBeVisible({ timeout: 25_000 });
  await page.unroute('**/esports/frame.js');
  await page.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await expect(site(page).getByRole('button', { name: 'Uživo', exact: true })).toBeVisible();
});

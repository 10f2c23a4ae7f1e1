import type { Page } from '@playwright/test';
import { logOut } from './account.ts';
import {
  acceptChanges,
  alertOf,
  fetchRecords,
  homeOdd,
  openTopMatches,
  payIn,
  playButton,
  slip,
} from './bet-slip-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

const tips = (page: Page) => slip(page).locator('qz-ticket-match');

/** Opens another tab of the same browser before the user logs in. */
async function openOther(page: Page, platform: TestPlatform): Promise<Page> {
  const other = await page.context().newPage();
  await other.goto('/en/sport-betting/top-matches');
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
  // The tab reacts to all changes only after its push connection is open.
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([{}]);
  return other;
}

test('shares the user and the slip between two tabs, and pays in a bet only once', async ({
  page,
  platform,
}) => {
  const other = await openOther(page, platform);
  await openTopMatches(page, platform);
  await expect(other.getByText('12.500,00 RSD').last()).toBeVisible();
  await homeOdd(page, 0).click();
  await expect(tips(other)).toHaveCount(1);
  await homeOdd(other, 1).click();
  await expect(tips(page)).toHaveCount(2);

  const { tickets } = await fetchRecords(platform);
  await payIn(page);
  await expect(tips(other)).toHaveCount(0);
  await expect(playButton(other)).toBeDisabled();
  expect((await fetchRecords(platform)).tickets).toHaveLength(tickets.length + 1);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();

  await logOut(page);
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('creates no second ticket if one tab loses the response and the other sends the same bet', async ({
  page,
  platform,
}) => {
  const other = await openOther(page, platform);
  await openTopMatches(page, platform);
  await expect(other.getByText('12.500,00 RSD').last()).toBeVisible();
  await homeOdd(page, 4).click();
  await acceptChanges(page);
  await slip(page).getByLabel('Stake', { exact: true }).fill('70');
  await expect(slip(other).getByLabel('Stake', { exact: true })).toHaveValue('70');

  await platform.steer('tickets/next', { operator: { action: 'none' } });
  await page.route('**/profile/getTicket*/**', (route) => route.abort('internetdisconnected'));
  await page.route('**/saveTicketForUser.json*', async (route) => {
    await route.fetch();
    await route.abort('connectionreset');
  });
  await playButton(page).click();
  await expect(alertOf(page)).toContainText("We don't know yet");
  await playButton(other).click();
  await expect(other.getByText('waiting for approval')).toBeVisible();
  const { tickets } = await fetchRecords(platform);
  expect(tickets).toMatchObject([{ stake: 70, state: 'waiting' }]);

  await platform.steer(`tickets/${tickets[0]!.uuid}/decide`, { action: 'accept' });
  await expect(alertOf(other)).toContainText('Your bet has been placed.');
  for (const tab of [page, other]) await expect(tips(tab)).toHaveCount(0);
});

test("closes the operator's proposal in both tabs when it is accepted in one", async ({ page, platform }) => {
  const other = await openOther(page, platform);
  await openTopMatches(page, platform);
  await expect(other.getByText('12.500,00 RSD').last()).toBeVisible();
  await homeOdd(page, 4).click();
  await acceptChanges(page);
  await platform.steer('tickets/next', { operator: { action: 'change', stake: 50 } });
  await playButton(page).click();
  const accept = (tab: Page) => tab.getByRole('button', { name: 'Accept changes' });
  await expect(accept(other)).toBeVisible();
  await accept(page).click();
  await expect(alertOf(page)).toContainText('Your bet has been placed.');
  await expect(accept(other)).toHaveCount(0);
  expect((await fetchRecords(platform)).tickets).toMatchObject([{ stake: 50, state: 'open' }]);
});

for (const [action, first, second] of [
  ['pay', 'Your ticket has been cashed out.', 'Cashed out'],
  ['approve', 'has paid out', 'already being cashed out'],
] as const) {
  test(`pays out a ticket only once if two tabs cash it out together, and tells both (${action})`, async ({
    page,
    platform,
  }) => {
    await platform.steer('tickets/first');
    const other = await openOther(page, platform);
    await openTopMatches(page, platform);
    const tabs = [page, other];
    const statuses = new Map<Page, string>();
    for (const tab of tabs) {
      await tab.goto('/en/profile-played-tickets');
      await tab.getByRole('button', { name: '30 days' }).click();
      await tab.locator('qz-played-tickets-accordion-list article').nth(1).getByRole('button').click();
      await tab.getByRole('button', { name: 'Cash out' }).click();
      await expect(alertOf(tab)).toContainText('Our offer for your ticket');
      await tab.route('**/submitPrePayoutRequest.json*', async (route) => {
        const response = await route.fetch();
        statuses.set(tab, (await response.json()).vudoResponseStatus);
        await route.fulfill({ response });
      });
    }
    const { balances, tickets } = await fetchRecords(platform);
    await platform.steer('tickets/next-cash-out', { action });
    await Promise.all(tabs.map((tab) => alertOf(tab).getByRole('button', { name: 'OK' }).click()));
    await expect.poll(() => [...statuses.values()].sort()).toEqual(['ERROR', 'OK']);
    for (const tab of tabs) {
      await expect(alertOf(tab)).toContainText(statuses.get(tab) === 'OK' ? first : second);
      await expect(tab.locator('.cashout-info')).toContainText('Cashed out');
    }
    const after = await fetchRecords(platform);
    const paid = after.tickets.filter(({ uuid, state }) =>
      tickets.some((before) => before.uuid === uuid && before.state !== state),
    );
    expect(paid).toMatchObject([{ state: 'cashed-out' }]);
    expect(after.balances['ana']!.balance).toBeCloseTo(balances['ana']!.balance + paid[0]!.win);
  });
}

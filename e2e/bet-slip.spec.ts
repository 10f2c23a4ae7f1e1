import type { Locator, Page } from '@playwright/test';
import { acceptCookies, logIn } from './account.ts';
import {
  acceptChanges,
  alertOf,
  fetchRecords,
  homeOdd,
  openSlip,
  openTopMatches,
  payIn,
  playButton,
  slip,
} from './bet-slip-helpers.ts';
import { prepareRunningMatch } from './live-match-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const menu = (page: Page) => page.locator('ion-menu.ticket-menu');
const tips = (page: Page) => slip(page).locator('qz-ticket-match');

/** Pays in the bet on the slip and returns the uuid of its ticket. */
async function play(page: Page, platform: TestPlatform): Promise<string> {
  await payIn(page);
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(alertOf(page)).toBeHidden();
  const { tickets } = await fetchRecords(platform);
  return tickets.find(({ state }) => state === 'open')!.uuid;
}

/** Checks that the page shows the balance from the platform's records, and returns it. */
async function balance(page: Page, platform: TestPlatform): Promise<number> {
  const money = (await fetchRecords(platform)).balances['ana']!.balance;
  const shown = new Intl.NumberFormat('de', { minimumFractionDigits: 2 }).format(money);
  // Don't require it to be visible: the top bar hides when the page scrolls down to a row.
  await expect(page.getByText(shown).last()).toBeAttached();
  return money;
}

for (const [where, viewport] of [
  ['phone', { width: 390, height: 844 }],
  ['desktop', { width: 1600, height: 900 }],
] as const) {
  test.describe(`on a ${where}`, () => {
    test.use({ viewport });

    test('places three bets: one wins, one loses and one is cashed out', async ({ page, platform }) => {
      test.slow();
      await openTopMatches(page, platform);
      await homeOdd(page, 4).click();
      await homeOdd(page, 5).click();
      await openSlip(page);
      await expect(tips(page)).toHaveCount(2);
      const stake = slip(page).getByRole('textbox', { name: 'Stake' });
      await stake.clear();
      await stake.pressSequentially('200,00');
      await slip(page).getByRole('button', { name: 'Higher stake' }).click();
      const won = await play(page, platform);
      expect(await balance(page, platform)).toBe(12_000);
      await platform.steer(`tickets/${won}/settle`, { result: 'WON' });
      expect(await balance(page, platform)).toBeGreaterThan(12_500);

      await homeOdd(page, 6).click();
      await openSlip(page);
      const lost = await play(page, platform);
      await platform.steer(`tickets/${lost}/settle`, { result: 'LOST' });
      const before = await balance(page, platform);

      await homeOdd(page, 7).click();
      await openSlip(page);
      await play(page, platform);
      await page.goto('/en/results');
      await page.locator('qz-notification-bell').last().getByRole('button').click();
      await page.locator('qz-notifications-modal').getByRole('listitem').first().getByRole('button').click();
      const ticket = page.locator('qz-played-ticket-modal');
      await ticket.getByRole('button', { name: 'Cash out' }).click();
      await alertOf(page).getByRole('button', { name: 'OK' }).click();
      await expect
        .poll(async () => (await fetchRecords(platform)).tickets.map(({ state }) => state))
        .toContain('cashed-out');
      const after = await balance(page, platform);
      expect([after < before, after > before - 100]).toEqual([true, true]);
    });

    test('updates the odds of a live bet, and places it at the odds that the user accepts', async ({
      page,
      platform,
    }) => {
      await openTopMatches(page, platform);
      await prepareRunningMatch(platform);
      await page.goto('/en/live-betting');
      await page
        .locator('qz-live-match:has(.sport-S) .oddsGroupIndex-1 .live-odd:not(.closed)')
        .filter({ hasText: /^\s*1\s*\d/ })
        .first()
        .click();
      await openSlip(page);
      const match = parseInt((await tips(page).getAttribute('id'))!);
      await platform.steer(`live/matches/${match}/odds`, { tipType: 1, specialValue: 'NULL', value: 99 });
      await expect(tips(page).locator('.ticket-odd.up')).toHaveText(/^99\.0/);

      const change = tips(page).getByRole('status');
      await expect(change).toContainText('to 99.0');
      const response = page.waitForResponse('**/saveTicketForUser.json*');
      await playButton(page).click();
      await response;
      await change.getByRole('button', { name: 'Accept' }).click();
      await expect(change).toHaveCount(0);
      await expect(playButton(page)).toContainText('9.900,00 RSD');
      await play(page, platform);
    });

    test('returns the focus to where it was after paying in with the keyboard', async ({
      page,
      platform,
    }) => {
      await openTopMatches(page, platform);
      await homeOdd(page, 4).click();
      const opener = page.locator('qz-nav-bottom button').last();
      const isPhone = where === 'phone';
      if (isPhone) {
        await opener.press('Enter');
        await expect(menu(page)).toBeFocused();
      }
      await playButton(page).press('Enter');
      // The alert takes the focus when its animation ends.
      await expect(alertOf(page)).toBeFocused();
      await alertOf(page).getByRole('button', { name: 'OK' }).press('Enter');
      await expect(alertOf(page)).toBeHidden();
      await expect(isPhone ? opener : slip(page).locator('.pay')).toBeFocused();
    });
  });
}

test('copies a ticket to the slip without moving the focus to the pay button', async ({ page, platform }) => {
  await openTopMatches(page, platform);
  await homeOdd(page, 4).click();
  await openSlip(page);
  await payIn(page);
  const copyFrom = async (dialog: Locator) => {
    await dialog.getByRole('button', { name: 'Copy ticket' }).press('Enter');
    await expect(page.locator('ion-alert, ion-modal')).toHaveCount(0);
    await expect(menu(page)).toBeFocused();
    await expect(tips(page)).toHaveCount(1);
  };
  await expect(alertOf(page)).toBeFocused();
  await copyFrom(alertOf(page));

  await page.goto('/en/results');
  await page.locator('qz-notification-bell').last().getByRole('button').click();
  await page.locator('qz-notifications-modal').getByRole('listitem').first().getByRole('button').click();
  await copyFrom(page.locator('qz-played-ticket-modal'));
});

test("keeps the slip after a reload, even if the device's clock is a day ahead", async ({
  page,
  platform,
}) => {
  await page.addInitScript(() => {
    const { now } = Date;
    Date.now = () => now() + 86_400_000;
  });
  await openTopMatches(page, platform);
  await homeOdd(page, 0).click();
  const matches = page.locator('.ticket-button-badge').filter({ visible: true });
  await expect(matches).toHaveText('1');
  await page.reload();
  await expect(matches).toHaveText('1');
});

test('opens the slip again after a guest has logged in from it', async ({ page }) => {
  await page.goto('/sr/sportsko-kladjenje/top-mecevi');
  await acceptCookies(page);
  await homeOdd(page, 4).click();
  await openSlip(page);
  await playButton(page).click();
  await logIn(page, 'ana');
  await expect(page).toHaveURL('/sr/pocetna');
  await expect(playButton(page)).toBeInViewport();
  await expect(tips(page)).toHaveCount(1);
});

test('pays in one draft with a gift, and shows its stake on every draft until then', async ({
  page,
  platform,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await platform.steer('gifts/ana', { status: 'ACTIVATED', amount: 200 });
  await openTopMatches(page, platform);
  const stake = slip(page).getByRole('textbox', { name: 'Stake' });
  const gift = slip(page).getByRole('button', { name: 'Gift', exact: true });
  await homeOdd(page, 4).click();
  await slip(page).getByRole('button', { name: 'Ticket 2' }).click();
  await homeOdd(page, 5).click();
  await gift.click();
  await expect(stake).toHaveValue('200');
  await slip(page).getByRole('button', { name: 'Ticket 1' }).click();
  await expect(stake).toHaveValue('200');
  await expect(stake).toBeDisabled();
  await payIn(page);
  expect(await fetchRecords(platform)).toMatchObject({
    tickets: expect.arrayContaining([expect.objectContaining({ paidFrom: 'gift', stake: 200 })]),
    balances: { ana: { balance: 12_500 } },
  });
  await expect(gift).toHaveCount(0);
});

test('shows what the operator has changed, and places the bet if the user accepts it', async ({
  page,
  platform,
}) => {
  await openTopMatches(page, platform);
  for (const row of [4, 5, 6]) await homeOdd(page, row).click();
  await openSlip(page);
  await acceptChanges(page);
  const codes = await tips(page).evaluateAll((rows) => rows.map(({ id }) => parseInt(id)));
  await platform.steer('tickets/next', {
    operator: { action: 'change', stake: 50, odds: { [codes[0]!]: 7.77 }, without: [codes[1]!] },
  });
  await playButton(page).click();
  const terms = page.locator('qz-ticket-auth');
  await expect(terms.locator('.auth-ticket-value-changed')).toHaveText(['7.77', '50,00 RSD']);
  await expect(terms.locator('.played-ticket-match--true')).toHaveCount(1);
  // Copying the ticket would leave the operator's changes without an answer.
  await expect(terms.getByRole('button', { name: 'Copy ticket' })).toHaveCount(0);
  await terms.getByRole('button', { name: 'Accept changes' }).click();
  await expect(alertOf(page)).toContainText('Your bet has been placed.');
  const { tickets, balances } = await fetchRecords(platform);
  expect(tickets).toEqual([expect.objectContaining({ state: 'open', stake: 50 })]);
  expect(balances['ana']!.balance).toBe(12_450);
});

test('shows that the ticket was refused if the user does not accept the changes in time', async ({
  page,
  platform,
}) => {
  await openTopMatches(page, platform);
  await homeOdd(page, 4).click();
  await openSlip(page);
  await acceptChanges(page);
  await platform.steer('tickets/next', { operator: { action: 'change', stake: 50 } });
  await playButton(page).click();
  await expect(page.getByRole('button', { name: 'Accept changes' })).toBeVisible();
  const { tickets } = await fetchRecords(platform);
  const data = { ticketUuid: tickets[0]!.uuid, authTicketStatus: 2 };
  await platform.steer('notifications/ana', { notificationType: 'TICKET_CONFIRM_TIMEOUT', data });
  await expect(page.locator('ion-toast')).toContainText('The time to confirm your ticket has expired.');
  await expect(page.locator('qz-ticket-auth')).toHaveCount(0);
});

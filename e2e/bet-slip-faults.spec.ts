import type { Page } from '@playwright/test';
import {
  acceptChanges,
  alertOf,
  fetchRecords,
  homeOdd,
  openSlip,
  openTopMatches,
  playButton,
  slip,
} from './bet-slip-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const expectEmptySlip = (page: Page) => expect(slip(page)).toContainText('Your ticket is empty.');
const answer = (page: Page, text: string) =>
  test.step(`sees the message: ${text}`, async () => {
    await expect(alertOf(page)).toContainText(text);
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
    await expect(alertOf(page)).toBeHidden();
  });

test.beforeEach(async ({ page, platform }) => {
  await page.clock.install({ time: platform.now() });
  await openTopMatches(page, platform);
  // The first matches may start at any moment, which ends the betting on them.
  await homeOdd(page, 4).click();
  await openSlip(page);
  await acceptChanges(page);
});

/** Checks that there is exactly one ticket, that it was paid once, and that nothing is left on the slip. */
async function expectPaidOnce(page: Page, platform: TestPlatform, paid = 100): Promise<void> {
  await openSlip(page);
  await expectEmptySlip(page);
  const { tickets, balances } = await fetchRecords(platform);
  expect([tickets.map(({ stake }) => stake), balances['ana']!.balance]).toEqual([[paid], 12_500 - paid]);
}

const PAY_IN = '**/saveTicketForUser.json*';

/**
 * Aborts one request in the browser, before or after the platform has processed it. The platform can't do this:
 * if it drops a connection, browsers repeat the request by themselves.
 */
const abortRequest = (page: Page, moment: 'before' | 'after', address = PAY_IN) =>
  page.route(
    address,
    async (route) => {
      if (moment === 'after') await route.fetch();
      await route.abort('connectionreset');
    },
    { times: 1 },
  );

/** The platform processes the next request at once, but its response is held back until the test releases it. */
async function holdResponse(page: Page, address = PAY_IN): Promise<() => void> {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(
    address,
    async (route) => {
      const response = await route.fetch();
      await released;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  return release;
}

test('pays in only one ticket on a double tap', async ({ page, platform }) => {
  await playButton(page).dblclick();
  await answer(page, 'Good luck!');
  await expectPaidOnce(page, platform);
});

test('keeps the message about the bet open if the user taps once more where the pay button was', async ({
  page,
  platform,
}) => {
  const { x, y } = (await playButton(page).boundingBox())!;
  await playButton(page).click();
  await page.locator('ion-alert ion-backdrop').click({ position: { x: x + 10, y: y + 10 } });
  await answer(page, 'Good luck!');
  await expectPaidOnce(page, platform);
});

test('finds the ticket if the response is lost', async ({ page, platform }) => {
  await abortRequest(page, 'after');
  await playButton(page).click();
  await answer(page, 'Your bet has been placed.');
  await expectPaidOnce(page, platform);
});

test('clears the slip when a late response arrives', async ({ page, platform }) => {
  const release = await holdResponse(page);
  await playButton(page).click();
  await expect(slip(page).getByRole('status')).toBeVisible();
  release();
  await answer(page, 'Good luck!');
  await expectPaidOnce(page, platform);
});

test('finds the ticket if the platform never responds', async ({ page, platform }) => {
  await platform.steer('tickets/next', { isSilent: true });
  await playButton(page).click();
  await expect.poll(async () => (await fetchRecords(platform)).tickets.length).toBe(1);
  await page.clock.fastForward(31_000);
  await answer(page, 'Your bet has been placed.');
  await expectPaidOnce(page, platform);
});

test('keeps the slip if the request never arrived, and lets the user pay again', async ({
  page,
  platform,
}) => {
  await abortRequest(page, 'before');
  await playButton(page).click();
  await answer(page, "We don't know yet");
  expect((await fetchRecords(platform)).tickets).toEqual([]);
  await openSlip(page);
  await playButton(page).click();
  await answer(page, 'Good luck!');
  await expectPaidOnce(page, platform);
});

test('creates no second ticket when the user pays again after losing the connection', async ({
  page,
  platform,
}) => {
  const questions = '**/profile/getTicket*/**';
  await page.route(questions, (route) => route.abort('internetdisconnected'));
  await abortRequest(page, 'after');
  await playButton(page).click();
  await answer(page, "We don't know yet");
  expect((await fetchRecords(platform)).tickets.length).toBe(1);
  await page.unroute(questions);
  await openSlip(page);
  await playButton(page).click();
  await answer(page, 'Good luck!');
  await expectPaidOnce(page, platform);
});

test("finds the ticket if the response to accepting the operator's changes is lost", async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/next', { operator: { action: 'change', stake: 50 } });
  await abortRequest(page, 'after', '**/acceptOrRejectChangedRequestByUuid.html*');
  await playButton(page).click();
  await page.locator('qz-ticket-auth').getByRole('button', { name: 'Accept' }).click();
  await answer(page, 'Your bet has been placed.');
  await expectPaidOnce(page, platform, 50);
});

test("shows that the ticket is placed if the user accepts the operator's changes at the last moment", async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/next', { operator: { action: 'change', stake: 50 } });
  const release = await holdResponse(page, '**/acceptOrRejectChangedRequestByUuid.html*');
  await playButton(page).click();
  const accept = page.locator('qz-ticket-auth').getByRole('button', { name: 'Accept' });
  await expect(accept).toBeVisible();
  // The user has a minute to answer.
  await page.clock.runFor(50_000);
  await accept.click();
  await expect.poll(async () => (await fetchRecords(platform)).tickets[0]!.state).toBe('open');
  await page.clock.runFor(11_000);
  release();
  await answer(page, 'Your bet has been placed.');
  await expectPaidOnce(page, platform, 50);
});

test('finds the ticket if the user reloads the page before the response', async ({ page, platform }) => {
  await platform.steer('tickets/next', { isSilent: true });
  await playButton(page).click();
  await expect.poll(async () => (await fetchRecords(platform)).tickets.length).toBe(1);
  await page.reload();
  await answer(page, 'Your bet has been placed.');
  await expectPaidOnce(page, platform);
});

test.describe('on a desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('updates the balance after a bet and a cash-out, even without push messages', async ({
    page,
    platform,
  }) => {
    const balanceButton = async () => {
      const { balance } = (await fetchRecords(platform)).balances['ana']!;
      const name = `${balance.toLocaleString('de', { minimumFractionDigits: 2 })} RSD`;
      return page.getByRole('button', { name });
    };
    await platform.steer('push/silence', true);
    await playButton(page).click();
    await answer(page, 'Good luck!');
    await expect(await balanceButton()).toBeVisible();

    await page.goto('/en/profile-played-tickets');
    await page.locator('qz-played-tickets-accordion-list article button').first().click();
    await page.getByRole('button', { name: 'Cash out' }).click();
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
    await expect(alertOf(page).locator('.alert-success')).toBeVisible();
    expect((await fetchRecords(platform)).tickets).toMatchObject([{ state: 'cashed-out' }]);
    await expect(await balanceButton()).toBeVisible();
  });

  test('clears the draft that was paid in, even if another one is open by then', async ({
    page,
    platform,
  }) => {
    await platform.steer('instance-parameters', { draftTicketsCount: '3' });
    await page.reload();
    const draft = (number: number) => slip(page).getByRole('button', { name: `Ticket ${number}` });
    const tips = slip(page).locator('qz-ticket-match');
    await draft(2).click();
    await homeOdd(page, 5).click();
    await homeOdd(page, 6).click();
    await draft(1).click();
    await expect(tips).toHaveCount(1);

    const release = await holdResponse(page);
    await playButton(page).click();
    await draft(2).click();
    await expect(tips).toHaveCount(2);
    release();
    await answer(page, 'Good luck!');
    await expect(tips).toHaveCount(2);
    await draft(1).click();
    await expectPaidOnce(page, platform);
  });
});

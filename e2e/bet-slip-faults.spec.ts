import type { Page } from '@playwright/test';
import {
  acceptChanges,
  alertOf,
  booksOf,
  homeOdd,
  openSlip,
  openTopMatches,
  playButton,
  slip,
} from './bet-slip-road.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const isEmpty = (page: Page) => expect(slip(page)).toContainText('Your ticket is empty.');
const answer = (page: Page, text: string) =>
  test.step(`is told: ${text}`, async () => {
    await expect(alertOf(page)).toContainText(text);
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
    await expect(alertOf(page)).toBeHidden();
  });

test.beforeEach(async ({ page, platform }) => {
  await page.clock.install({ time: platform.now() });
  await openTopMatches(page, platform);
  // The first matches may begin at any moment.
  await homeOdd(page, 4).click();
  await openSlip(page);
  await acceptChanges(page);
});

/** One ticket, paid once, and nothing left on the slip that could be paid again. */
async function isPaidOnce(page: Page, platform: TestPlatform, paid = 100): Promise<void> {
  await openSlip(page);
  await isEmpty(page);
  const { tickets, balances } = await booksOf(platform);
  expect([tickets.map(({ stake }) => stake), balances['ana']!.balance]).toEqual([[paid], 12_500 - paid]);
}

const PAY_IN = '**/saveTicketForUser.json*';

/**
 * Cuts the line below the client for one request, before or after the platform has heard it: browsers send a
 * request again by themselves when a standing connection breaks.
 */
const cutLine = (page: Page, moment: 'before' | 'after', address = PAY_IN) =>
  page.route(
    address,
    async (route) => {
      if (moment === 'after') await route.fetch();
      await route.abort('connectionreset');
    },
    { times: 1 },
  );

/** The platform takes the next ticket at once, but its answer arrives only when the test says so. */
async function holdAnswer(page: Page): Promise<() => void> {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(
    PAY_IN,
    async (route) => {
      const response = await route.fetch();
      await released;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  return release;
}

test('two quick taps pay one ticket', async ({ page, platform }) => {
  await playButton(page).dblclick();
  await answer(page, 'Good luck!');
  await isPaidOnce(page, platform);
});

test('a lost answer is looked for, and the ticket found', async ({ page, platform }) => {
  await cutLine(page, 'after');
  await playButton(page).click();
  await answer(page, 'Your bet is placed.');
  await isPaidOnce(page, platform);
});

test('a late answer finds the slip as it was sent', async ({ page, platform }) => {
  const release = await holdAnswer(page);
  await playButton(page).click();
  await expect(slip(page).getByRole('status')).toBeVisible();
  release();
  await answer(page, 'Good luck!');
  await isPaidOnce(page, platform);
});

test('when no answer ever comes, the ticket is looked for', async ({ page, platform }) => {
  await platform.steer('tickets/next', { isSilent: true });
  await playButton(page).click();
  await expect.poll(async () => (await booksOf(platform)).tickets.length).toBe(1);
  await page.clock.fastForward(31_000);
  await answer(page, 'Your bet is placed.');
  await isPaidOnce(page, platform);
});

test('a slip that never arrived stands, and can be played again', async ({ page, platform }) => {
  await cutLine(page, 'before');
  await playButton(page).click();
  await answer(page, "We don't know yet");
  expect((await booksOf(platform)).tickets).toEqual([]);
  await openSlip(page);
  await playButton(page).click();
  await answer(page, 'Good luck!');
  await isPaidOnce(page, platform);
});

test('with the connection gone for good, the same bet goes out again as the same ticket', async ({
  page,
  platform,
}) => {
  const questions = '**/profile/getTicket*/**';
  await page.route(questions, (route) => route.abort('internetdisconnected'));
  await cutLine(page, 'after');
  await playButton(page).click();
  await answer(page, "We don't know yet");
  expect((await booksOf(platform)).tickets.length).toBe(1);
  await page.unroute(questions);
  await openSlip(page);
  await playButton(page).click();
  await answer(page, 'Good luck!');
  await isPaidOnce(page, platform);
});

test('a lost answer to the operator is looked for, too', async ({ page, platform }) => {
  await platform.steer('tickets/next', { operator: { verdict: 'change', stake: 50 } });
  await cutLine(page, 'after', '**/acceptOrRejectChangedRequestByUuid.html*');
  await playButton(page).click();
  await page.locator('qz-ticket-auth').getByRole('button', { name: 'Accept' }).click();
  await answer(page, 'Your bet is placed.');
  await isPaidOnce(page, platform, 50);
});

test('after a restart in between, the slip or the ticket is there', async ({ page, platform }) => {
  await platform.steer('tickets/next', { isSilent: true });
  await playButton(page).click();
  await expect.poll(async () => (await booksOf(platform)).tickets.length).toBe(1);
  await page.reload();
  await answer(page, 'Your bet is placed.');
  await isPaidOnce(page, platform);
});

test.describe('on a desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('the balance follows a ticket and its cash-out while the push channel is dead', async ({
    page,
    platform,
  }) => {
    const shown = async () => {
      const { balance } = (await booksOf(platform)).balances['ana']!;
      const name = `${balance.toLocaleString('de', { minimumFractionDigits: 2 })} RSD`;
      return page.getByRole('button', { name });
    };
    await platform.steer('push/silence', true);
    await playButton(page).click();
    await answer(page, 'Good luck!');
    await expect(await shown()).toBeVisible();

    await page.goto('/en/profile-played-tickets');
    await page.locator('qz-played-tickets-accordion-list article button').first().click();
    await page.getByRole('button', { name: 'Cash out' }).click();
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
    await expect(alertOf(page).locator('.alert-success')).toBeVisible();
    expect((await booksOf(platform)).tickets).toMatchObject([{ state: 'cashed-out' }]);
    await expect(await shown()).toBeVisible();
  });

  test('the answer comes to the draft that was paid, whichever is shown by then', async ({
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

    const release = await holdAnswer(page);
    await playButton(page).click();
    await draft(2).click();
    await expect(tips).toHaveCount(2);
    release();
    await answer(page, 'Good luck!');
    await expect(tips).toHaveCount(2);
    await draft(1).click();
    await isPaidOnce(page, platform);
  });
});

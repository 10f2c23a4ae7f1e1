import type { Page } from '@playwright/test';
import { openPageAs } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { balanceOf } from './payment-helpers.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

test.use({ showcase: true });

const BALANCE = 12_500;

/** Opens the page as Ana and waits until she can receive push messages. */
async function openAsAna(page: Page, platform: TestPlatform, path: string): Promise<void> {
  await openPageAs(page, platform, 'ana', path);
  await waitForSubscription(platform, 'ana');
}

/** Fills in the card's fields. They have the same labels in the client and on the gateways' pages. */
async function typeCard(fields: Pick<Page, 'getByLabel'>, number: string): Promise<void> {
  await fields.getByLabel('Broj kartice').fill(number);
  await fields.getByLabel('Mesec').fill('12');
  await fields.getByLabel('Godina').fill('40');
  await fields.getByLabel('CVV').fill('123');
}

/** Clicks twice in quick succession, to check that only one payment is made. */
const pay = (page: Page) => page.getByRole('button', { name: 'Plati', exact: true }).dblclick();
const accept = (page: Page) => page.getByRole('checkbox', { name: 'Prihvatam' }).check();

/** Gateways that ask for the card on their own page and then return to the client. */
const EXTERNAL_PAGES = {
  processor: {
    path: '/sr/uplata/asoft-uplata',
    async ask(page: Page) {
      await page.getByRole('button', { name: 'Izaberite karticu' }).click();
      await page.getByRole('button', { name: 'Visa' }).click();
    },
  },
  'bank page': {
    path: '/sr/uplata/uplata-platnom-karticom',
    ask: (page: Page) => page.getByLabel('Uplata').fill('100'),
  },
};

for (const [name, { path, ask }] of Object.entries(EXTERNAL_PAGES)) {
  test(`pays by card at a ${name} and shows the real result afterwards`, async ({ page, platform }) => {
    const receipt = page.locator('qz-receipt');
    const payments = page.locator('qz-last-payment');
    const openGateway = async () => {
      await ask(page);
      await accept(page);
      await pay(page);
    };
    const payWith = async (lastFour: string) => {
      await openGateway();
      await typeCard(page, `400000000000${lastFour}`);
      await page.getByRole('button', { name: 'Plati' }).click();
    };
    await openAsAna(page, platform, path);

    await payWith('0002');
    await expect(receipt).toContainText('Uplata je uspela.');
    await expect(receipt).toContainText('100');
    await expect(payments).toHaveText([/100,00 RSD.*Uplaćeno/]);
    await page.getByRole('button', { name: 'Zatvori' }).click();

    await openGateway();
    await page.getByRole('button', { name: 'Odustani' }).click();
    await expect(receipt).toContainText('Uplata nije uspela.');
    expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 100);

    // If the user leaves the gateway with the browser's back button, the result of the previous payment must not
    // appear.
    await page.getByRole('button', { name: 'Zatvori' }).click();
    await openGateway();
    await page.waitForURL(/external/);
    await page.goBack();
    await expect(payments).toHaveCount(3);
    await expect(receipt).toHaveCount(0);

    // The user closes the client while the bank asks for confirmation, and opens it again before confirming.
    await payWith('0010');
    const bank = page.url();
    await page.goto(path);
    await expect(payments.first()).toContainText('Čeka potvrdu');
    await page.request.post(bank, { form: { answer: 'confirm' } });
    await expect(payments.first()).toContainText('Uplaćeno');

    // The gateway takes the money but its response is lost, so the browser shows its own error page.
    await payWith('0069');
    await page.waitForURL(/^chrome-error:/);
    await page.goto(path);
    await expect(payments.first()).toContainText('Uplaćeno');
    await expect(payments).toHaveCount(5);
    expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 300);
  });
}

test('shows the right result in each of two tabs that pay by card at the same time, even if it is opened again', async ({
  page,
  platform,
}) => {
  const { path, ask } = EXTERNAL_PAGES.processor;
  await openAsAna(page, platform, path);
  const other = await page.context().newPage();
  await other.goto(path);
  const tabs = [
    { tab: page, lastFour: '0002', outcome: 'Uplata je uspela.' },
    { tab: other, lastFour: '0051', outcome: 'Uplata nije uspela.' },
  ];
  for (const { tab } of tabs) {
    await ask(tab);
    await accept(tab);
  }
  await Promise.all(tabs.map(({ tab }) => pay(tab)));
  for (const { tab, lastFour } of tabs) await typeCard(tab, `400000000000${lastFour}`);
  const outside = tabs.map(({ tab }) => tab.url());
  await Promise.all(tabs.map(({ tab }) => tab.getByRole('button', { name: 'Plati' }).click()));
  for (const times of [1, 2])
    for (const [i, { tab, outcome }] of tabs.entries()) {
      if (times === 2) await tab.goto(outside[i]!);
      await expect(tab.locator('qz-receipt')).toContainText(outcome);
      await expect(tab.locator('qz-last-payment').filter({ hasText: /Uplaćeno/ })).toHaveCount(1);
      await expect(tab.locator('qz-last-payment')).toHaveCount(2);
    }
  expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 100);
});

test('charges a card that is typed into the page, and neither stores nor sends its number in plain text', async ({
  page,
  platform,
}) => {
  const number = (lastFour: string) => `989101000000${lastFour}`;
  const sent: string[] = [];
  page.on('request', (request) => sent.push(`${request.url()} ${request.postData() ?? ''}`));
  await openAsAna(page, platform, EXTERNAL_PAGES.processor.path);
  await page.getByRole('button', { name: 'Izaberite karticu' }).click();
  await page.getByRole('button', { name: 'DinaCard' }).first().click();
  await page.getByLabel('Ime na kartici').fill('Ana Marić');
  await accept(page);

  for (const [lastFour, message] of [
    ['0051', 'nema dovoljno novca'],
    ['0036', 'otkazano'],
    ['0069', 'još ne znamo da li je uplata prošla'],
    ['0002', 'Uplata je uspela.'],
  ] as const) {
    await typeCard(page, number(lastFour));
    await pay(page);
    await expect(alertOf(page)).toContainText(message);
    await alertOf(page).getByRole('button').click();
    await expect(alertOf(page)).toHaveCount(0);
  }
  await expect(page.getByLabel('Broj kartice')).toHaveValue('');
  await expect(page.locator('qz-last-payment')).toHaveText([/Uplaćeno/, /Uplaćeno/, /Nije/, /Nije/]);
  expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 200);
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
  expect([...sent, stored].filter((text) => /9891 ?0100/.test(text))).toEqual([]);
});

test("pays with a card that is typed into a gateway's fields, and can save it for the next time", async ({
  page,
  platform,
}) => {
  const choose = async (card: string) => {
    await page.locator('qz-card-choice').getByRole('button').first().click();
    await page.getByRole('listitem').getByRole('button', { name: card }).click();
  };
  const payWith = async (lastFour: string) => {
    await choose('Nova kartica');
    await page.getByLabel('Ime na kartici').fill('Ana');
    await page.frameLocator('#number_div iframe').getByRole('textbox').fill(`400000000000${lastFour}`);
    await page.getByLabel('Mesec').fill('12');
    // Browsers fill in all four digits.
    await page.getByLabel('Godina').fill('2040');
    await page.frameLocator('#cvv_div2 iframe').getByRole('textbox').fill('123');
    await accept(page);
    await pay(page);
  };
  const result = page.frameLocator('ion-modal iframe');
  const close = () => page.locator('ion-modal').getByRole('button', { name: 'Zatvori' }).click();
  await page.route('**/all-secure/payment.js', (route) => route.abort(), { times: 2 });
  await openAsAna(page, platform, '/sr/uplata/all-secure');

  await choose('Nova kartica');
  await expect(page.getByRole('link', { name: 'Drugi načini uplate' })).toBeVisible();
  await page.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await page.getByLabel('Sačuvaj karticu').check();
  await payWith('0002');
  await expect(result.getByText('Uplata je uspela.')).toBeVisible();
  await close();

  await choose('400000******0002');
  await page.frameLocator('#cvv_div1 iframe').getByRole('textbox').fill('123');
  await accept(page);
  await pay(page);
  await expect(result.getByText('Uplata je uspela.')).toBeVisible();
  // The link must leave the dialog and open the site in the whole tab.
  await result.getByRole('link', { name: 'Nazad na sajt' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);

  for (const [lastFour, message] of [
    ['0003', 'Broj kartice nije ispravan'],
    ['0051', 'nema dovoljno novca'],
    ['0069', 'još ne znamo da li je uplata prošla'],
  ] as const) {
    await payWith(lastFour);
    await expect(alertOf(page)).toContainText(message);
    await alertOf(page).getByRole('button').click();
    await expect(alertOf(page)).toHaveCount(0);
  }
  expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 300);

  await payWith('0010');
  await page.getByRole('button', { name: 'Potvrdi' }).click();
  await expect(page.getByText('Uplata je uspela.')).toBeVisible();
  await page.getByRole('link', { name: 'Nazad na sajt' }).click();
  await expect(page).toHaveURL(/\/sr\/uplata\/all-secure$/);
  expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 400);
});

import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { balanceOf } from './payment-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({ edition: 'korba' });

const BALANCE = 12_500;
const cardPage = (page: Page) => page.locator('qz-monri-payment-page');

async function openCards(page: Page, platform: TestPlatform): Promise<void> {
  await openPageAs(page, platform, 'ana', '/ba/user-payments');
  await acceptCookies(page);
  await page.locator('qz-user-payments-page').getByRole('link', { name: 'Platna kartica' }).click();
}

/** Continues to the gateway's card fields. */
async function openCardFields(page: Page): Promise<void> {
  await cardPage(page).getByLabel('Iznos uplate').fill('100,50');
  await cardPage(page).getByRole('button', { name: 'Izaberite karticu' }).click();
  await cardPage(page).getByRole('button', { name: 'Nova kartica' }).click();
  await cardPage(page).getByRole('button', { name: 'Dalje' }).dblclick();
}

async function pay(page: Page, lastFour: string): Promise<void> {
  await openCardFields(page);
  const fields = page.frameLocator('#card-element iframe');
  await fields.getByLabel('Broj kartice').fill(`4000 0000 0000 ${lastFour}`);
  await fields.getByLabel('MM/GG').fill('12/40');
  await fields.getByLabel('CVV').fill('123');
  await cardPage(page).getByRole('button', { name: 'Plati', exact: true }).dblclick();
}

test('pays in after the cardholder has confirmed, and sends the card number only to the gateway', async ({
  page,
  platform,
}) => {
  const observed: string[] = [];
  page.on('console', (message) => observed.push(message.text()));
  page.on('request', (request) => {
    const isGateway = request.url().includes('/external/cards/fields/');
    if (!isGateway) observed.push(request.url(), request.postData() ?? '');
  });
  await openCards(page, platform);
  await pay(page, '0010');
  await page.frameLocator('#card-element iframe').getByRole('button', { name: 'Potvrdi' }).click();
  await expect(alertOf(page)).toContainText('Uplata je uspjela.');
  await alertOf(page).getByRole('button').click();
  await expect(cardPage(page).locator('qz-receipt')).toContainText('100,00 KM');
  expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 100);
  const stored = await page.evaluate(() =>
    JSON.stringify([{ ...localStorage }, { ...sessionStorage }, Reflect.get(window, 'receivedCalls')]),
  );
  expect([...observed, stored, page.url()].filter((text) => /4000\D*0000\D*0000/.test(text))).toEqual([]);

  await cardPage(page).getByRole('button', { name: 'Zatvori' }).click();
  await page.goto('/');
  await expect(page.getByText('12.600,00').last()).toBeAttached();
});

for (const [what, lastFour, outcome, money] of [
  ['declines', '0051', 'Uplata nije uspjela.', 0],
  ['takes the money but its response is lost', '0069', 'Uplata je uspjela.', 100],
] as const) {
  test(`shows the real result if the bank ${what}`, async ({ page, platform }) => {
    await openCards(page, platform);
    await pay(page, lastFour);
    await expect(alertOf(page)).toContainText(outcome);
    expect(await balanceOf(platform, 'ana')).toBe(BALANCE + money);
  });
}

test('lets the user retry or cancel if the gateway fails to load', async ({ page, platform }) => {
  await page.route('**/external/cards/components.js', (route) => route.abort());
  await openCards(page, platform);
  await openCardFields(page);
  await expect(cardPage(page)).toContainText('Plaćanje karticom se trenutno ne otvara.');
  await page.unroute('**/external/cards/components.js');
  await cardPage(page).getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await expect(page.frameLocator('#card-element iframe').getByLabel('CVV')).toBeVisible();
  await cardPage(page).getByRole('button', { name: 'Odustani od plaćanja' }).click();
  await expect(cardPage(page).getByRole('button', { name: 'Izaberite karticu' })).toBeVisible();
});

test("credits a deposit even if the client was closed on the bank's page", async ({ page, platform }) => {
  await platform.steer('instance-parameters', { showMonriComponentsForm: 'false' });
  await openCards(page, platform);
  const open = async (lastFour: string) => {
    await cardPage(page).getByLabel('Uplata').fill('100');
    for (const tick of await cardPage(page).getByRole('checkbox').all()) await tick.check();
    await cardPage(page).getByRole('button', { name: 'Plati', exact: true }).dblclick();
    const frame = page.frameLocator('#atlasBankForm');
    await frame.getByLabel('Broj kartice').fill(`4000 0000 0000 ${lastFour}`);
    await frame.getByLabel('Mjesec').fill('12');
    await frame.getByLabel('Godina').fill('40');
    await frame.getByLabel('CVV').fill('123');
    await frame.getByRole('button', { name: 'Plati' }).click();
    return frame;
  };
  await open('0002');
  await expect(page.locator('qz-monri-confirmation-modal')).toContainText('100,00 KM');
  await page.locator('qz-monri-confirmation-modal').getByRole('button', { name: 'Zatvori' }).click();

  const frame = await open('0010');
  await expect(frame.getByRole('button', { name: 'Potvrdi' })).toBeVisible();
  const bank = page.frame('atlasBankForm')!.url();
  await page.goto(bank);
  await page.getByRole('button', { name: 'Potvrdi' }).click();
  await page.goto('/ba/user-payments');
  await page.locator('qz-user-payments-page').getByRole('link', { name: 'Platna kartica' }).click();
  await expect(cardPage(page).locator('qz-last-payment')).toContainText(['Uplaćeno', 'Uplaćeno']);
  expect(await balanceOf(platform, 'ana')).toBe(BALANCE + 200);
});

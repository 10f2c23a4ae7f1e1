import { rm, writeFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs, switchUserSlowly } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { chooseFile, createPhoto, proveIdentity, sendButton, slots } from './documents-helpers.ts';
import { expect, waitForSubscription, test } from './platform-fixture.ts';

test.use({ edition: 'korme' });

const DOCUMENTS = '/sr_ME/profil-potvrda-identiteta';
const PAYOUT = '/sr_ME/banka-isplata/isplata-na-tekuci-racun';
const PDF = Buffer.from('%PDF-1.7 …');

/** Returns the size of the picture that was sent, and its colours at the given points. */
const inspectPicture = (page: Page, picture: string, points: readonly (readonly [number, number])[]) =>
  page.evaluate(
    async ([data, positions]) => {
      const bitmap = await createImageBitmap(await (await fetch(`data:image/jpeg;base64,${data}`)).blob());
      const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
      context.drawImage(bitmap, 0, 0);
      const colourAt = (x: number, y: number) => {
        const [red, green, blue] = context.getImageData(x, y, 1, 1).data;
        return green! > 200 ? 'white' : red! > blue! ? 'red' : 'blue';
      };
      return [bitmap.width, bitmap.height, ...positions.map(([x, y]) => colourAt(x, y))];
    },
    [picture, points] as const,
  );

test('sends photos of both sides as one upright picture, and keeps them if sending fails', async ({
  page,
  platform,
}) => {
  // A large photo would block the page if it were drawn outside of the worker.
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.toBlob = () => {
      throw new Error('The photo is not drawn in the worker');
    };
  });
  await openPageAs(page, platform, 'undocumented', '/sr_ME/profil');
  await acceptCookies(page);
  await page.getByRole('button', { name: 'Provjera identiteta' }).click();
  await expect(sendButton(page)).toBeDisabled();
  for (const side of [0, 1]) await chooseFile(page, side, 'image/jpeg', await createPhoto(page));
  await expect(slots(page).locator('img')).toHaveCount(2);

  await platform.steer('faults', { path: 'uploadVerificationDocument', status: 503, times: 1 });
  await sendButton(page).click();
  await expect(alertOf(page)).toContainText('Zahtjev nije poslat');
  await alertOf(page).getByRole('button').click();
  await expect(slots(page).locator('img')).toHaveCount(2);

  const sending = page.waitForRequest(/uploadVerificationDocument/);
  await sendButton(page).click();
  const sent = await sending;
  expect(sent.url()).toMatch(/\?documentType=ID&mimeType=jpeg&uploadedAt=\d{13}&/);
  const points = [
    [50, 50],
    [50, 550],
    [550, 50],
    [50, 650],
    [50, 1150],
  ] as const;
  expect(await inspectPicture(page, sent.postData()!, points)).toEqual([
    600,
    1200,
    'red',
    'blue',
    'white',
    'red',
    'blue',
  ]);
  await expect(alertOf(page)).toContainText('Dokument je poslat na provjeru.');
  await alertOf(page).getByRole('button').click();
  await expect(slots(page).locator('img')).toHaveCount(0);
});

test('rejects invalid files at once, and accepts a PDF as the whole document', async ({
  page,
  platform,
}, testInfo) => {
  await openPageAs(page, platform, 'undocumented', DOCUMENTS);
  for (const [type, content, reason] of [
    ['image/jpeg', Buffer.alloc(0), 'prazan'],
    ['image/jpeg', Buffer.from('no picture'), 'nije ni slika ni PDF'],
    ['application/pdf', Buffer.concat([PDF, Buffer.alloc(1_048_576)]), 'najviše 1 MB'],
  ] as const) {
    await chooseFile(page, 0, type, content);
    await expect(slots(page).first().getByRole('alert')).toContainText(reason);
    await expect(sendButton(page)).toBeDisabled();
  }
  await acceptCookies(page);
  for (const type of ['P', 'ID']) await page.getByLabel('Vrsta dokumenta').selectOption(type);
  await expect(slots(page).getByRole('alert')).toHaveCount(0);

  await chooseFile(page, 1, 'image/jpeg', await createPhoto(page));
  const file = testInfo.outputPath('document.pdf');
  await writeFile(file, PDF);
  await slots(page).first().locator('input').last().setInputFiles(file);
  await expect(slots(page)).toHaveText(['document.pdf']);
  await rm(file);
  const sending = page.waitForRequest(/documentType=ID&mimeType=pdf/);
  await sendButton(page).click();
  expect((await sending).postData()).toBe(PDF.toString('base64'));
});

test('sends both sides of a card, and keeps them if one is added while the other is being sent', async ({
  page,
  platform,
}) => {
  await openPageAs(page, platform, 'undocumented', DOCUMENTS);
  await acceptCookies(page);
  for (const side of [0, 1]) await chooseFile(page, side, 'image/jpeg', await createPhoto(page));
  const sending = page.waitForRequest(/uploadVerificationDocument/);
  await sendButton(page).click();
  expect(await inspectPicture(page, (await sending).postData()!, [[50, 1150]])).toEqual([600, 1200, 'blue']);
  await alertOf(page).getByRole('button').click();

  const release = Promise.withResolvers<void>();
  await page.route(/uploadVerificationDocument/, (route) => release.promise.then(() => route.continue()));
  await chooseFile(page, 0, 'image/jpeg', await createPhoto(page));
  await sendButton(page).click();
  await chooseFile(page, 1, 'image/jpeg', await createPhoto(page));
  await expect(slots(page).locator('img')).toHaveCount(2);
  release.resolve();
  await alertOf(page).getByRole('button').click();
  await expect(slots(page).locator('img')).toHaveCount(2);
});

test('sends no document to the account of a user who has just logged in in another tab', async ({
  page,
  platform,
}) => {
  await openPageAs(page, platform, 'undocumented', DOCUMENTS);
  await acceptCookies(page);
  await chooseFile(page, 0, 'image/jpeg', await createPhoto(page));
  const showNewUser = await switchUserSlowly(page, platform, 'boris');
  let isSent = false;
  page.on('request', (request) => (isSent ||= request.url().includes('uploadVerificationDocument')));
  await sendButton(page).click();
  // The client converts the photo first, and only then checks whose session it is.
  await page.waitForTimeout(1000);
  showNewUser();
  await expect(page).toHaveURL('/sr_ME/pocetna');
  expect(isSent).toBe(false);
});

test('opens the withdrawal page after the document has been accepted', async ({ page, platform }) => {
  await openPageAs(page, platform, 'undocumented', DOCUMENTS);
  await acceptCookies(page);
  await proveIdentity(page, platform, 'undocumented');
  await openPageAs(page, platform, 'undocumented', PAYOUT);
  await expect(page).toHaveURL(PAYOUT);
});

test.describe('on a desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('removes a chosen document when the user leaves the page', async ({ page, platform }) => {
    await openPageAs(page, platform, 'undocumented', DOCUMENTS);
    await chooseFile(page, 0, 'image/jpeg', await createPhoto(page));
    const address = await slots(page).locator('img').getAttribute('src');
    await page.getByRole('link', { name: 'Ograničenja' }).click();
    await expect(page).not.toHaveURL(DOCUMENTS);
    await expect(page.locator('qz-document-slot')).toHaveCount(0);
    const isKept = await page.evaluate((url) => fetch(url).then(Boolean, () => false), address!);
    expect(isKept).toBe(false);
    await page.goBack();
    await expect(slots(page)).toHaveCount(2);
    await expect(slots(page).locator('img')).toHaveCount(0);
  });
});

test.describe('video identification', () => {
  test.beforeEach(({ platform }) =>
    platform.steer('push/parameters', { name: 'BLINKING_VERIFICATION_ENABLE', level: 'ROOT', value: true }),
  );

  test('identifies the user with a third-party service, also on the second try', async ({
    page,
    platform,
  }) => {
    await openPageAs(page, platform, 'undocumented', DOCUMENTS);
    await waitForSubscription(platform, 'undocumented');
    const identify = async (outcome: string) => {
      const opening = page.waitForEvent('popup');
      await page.getByRole('button', { name: 'Započni video identifikaciju' }).click();
      const service = await opening;
      await service.getByRole('link', { name: outcome }).click();
      return service;
    };
    const renewed = page.waitForResponse(/initVerificationBlinking/);
    await (await identify('Veza je prekinuta')).close();
    await renewed;
    const service = await identify('Identitet je potvrđen');
    await expect(service).toHaveURL(/\?status=passed$/);
    await expect(page.getByRole('status')).toContainText('Vaš identitet je potvrđen');
  });

  for (const fault of [{ how: 'drop' }, { status: 200, body: { vudoResponseStatus: 'ERROR' } }]) {
    test(`shows how to contact support if the service does not respond (${JSON.stringify(fault)})`, async ({
      page,
      platform,
    }) => {
      await platform.steer('faults', { path: 'initVerificationBlinking', ...fault });
      await openPageAs(page, platform, 'undocumented', DOCUMENTS);
      await expect(page.locator('qz-video-identification')).toContainText('pomoc@korvan.example');
    });
  }
});

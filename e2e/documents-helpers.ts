import type { Page } from '@playwright/test';
import { alertOf } from './bet-slip-helpers.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

/** English exists in every edition. */
const PAGE = '/en/profile-identity-verification';

export const slots = (page: Page) => page.locator('qz-document-slot');
export const sendButton = (page: Page) => page.locator('qz-identity-verification qz-send-button button');

/** Chooses a file, as a user does. A photo from a phone's camera arrives in the same way. */
export async function chooseFile(page: Page, slot: number, mimeType: string, buffer: Buffer): Promise<void> {
  await slots(page)
    .nth(slot)
    .locator('input')
    .last()
    .setInputFiles({ name: `document.${mimeType.split('/')[1]}`, mimeType, buffer });
}

/**
 * Returns a photo of a page that is red at the top and blue at the bottom, as a phone's camera stores it:
 * rotated by 90 degrees, with the orientation in its EXIF data.
 */
export async function createPhoto(page: Page): Promise<Buffer> {
  const picture = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1200, height: 900 });
    const context = canvas.getContext('2d')!;
    ['red', 'blue'].forEach((colour, i) => {
      context.fillStyle = colour;
      context.fillRect(600 * i, 0, 600, 900);
    });
    return canvas.toDataURL('image/jpeg').split(',')[1]!;
  });
  const jpeg = Buffer.from(picture, 'base64');
  const exif = Buffer.from(
    'ffe1002245786966000049492a000800000001001201030001000000060000000000000000',
    'hex',
  );
  return Buffer.concat([jpeg.subarray(0, 2), exif.subarray(0, 36), jpeg.subarray(2)]);
}

/**
 * Verifies the identity of a new player: sends both sides of an identity card, and accepts them for the
 * operator.
 */
export async function proveIdentity(page: Page, platform: TestPlatform, username: string): Promise<void> {
  await page.goto(PAGE);
  for (const side of [0, 1]) await chooseFile(page, side, 'image/jpeg', await createPhoto(page));
  await expect(slots(page).locator('img')).toHaveCount(2);
  await sendButton(page).click();
  await expect(alertOf(page)).toContainText('has been sent');
  await alertOf(page).getByRole('button').click();
  await platform.steer(`accounts/${username}/document`, { isAccepted: true });
}

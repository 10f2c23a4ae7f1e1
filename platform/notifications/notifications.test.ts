/*
 * Checks that a notification takes the language that the user's client last sent with a request,
 * and otherwise the default of the edition.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { platform, ask } = startTestPlatform();
const { accounts, notifications } = platform;

test("notifications are in the language of the user's client", async () => {
  const ana = accounts.byUsername('ana')!;
  const askIn = (language: string) => ask('ana', `/profile/iUserInfo.json?locale=${language}`);
  // A function, because the language is looked up anew at each send.
  const title = () => notifications.send(ana, 'DEPOSIT', { amount: 5 }).title;
  assert.equal(title(), 'Uplata');
  await askIn('en');
  assert.equal(title(), 'Deposit');
  await askIn('xx');
  // The unknown language "xx" is ignored, so English remains.
  assert.equal(title(), 'Deposit');
  assert.equal(notifications.send(accounts.byUsername('boris')!, 'DEPOSIT').title, 'Uplata');
});

import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, before, test } from 'node:test';
import { createPlatform } from '../create-platform.ts';

const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/none' });
const { accounts, notifications, sessions } = platform;
before(() => new Promise<void>((resolve) => server.listen(0, resolve)));
after(() => server.close());

test("notifications are in the language of the user's client", async () => {
  const ana = accounts.byUsername('ana')!;
  const { token } = sessions.open(ana, false);
  const ask = (language: string) => {
    const { port } = server.address() as AddressInfo;
    const address = `http://localhost:${port}/vudo/profile/iUserInfo.json?locale=${language}`;
    return fetch(address, { headers: { 'x-auth-token': token } });
  };
  const title = () => notifications.send(ana, 'DEPOSIT', { amount: 5 }).title;
  assert.equal(title(), 'Uplata');
  await ask('en');
  assert.equal(title(), 'Deposit');
  await ask('xx');
  assert.equal(title(), 'Deposit');
  assert.equal(notifications.send(accounts.byUsername('boris')!, 'DEPOSIT').title, 'Uplata');
});

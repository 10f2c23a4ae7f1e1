import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../../testing/start-test-platform.ts';

const { platform, addressOf, ask, steer } = startTestPlatform();

const HOUR = 3_600_000;
const walletsOf = async (username: string) => [
  (await ask(username, '/profile/iUserAccount.json')).balance,
  (await steer(`poker/${username}`)).balance,
];
/** Opens the poker room as the client does, and returns the address of the user's page there. */
async function openRoom(username: string): Promise<string> {
  const { token } = platform.sessions.open(platform.accounts.byUsername(username)!, false);
  return (await fetch(addressOf(`/external/poker?tokenID=${token}`))).url;
}

test('moves money between the two wallets without losing or creating any', async () => {
  const move = async (direction: string, amount: unknown) =>
    (await ask('ana', `/move${direction}Poker.json?amount=${amount}`, '')).VudoResponse.vudoResponseStatus;
  for (const amount of [0, -50, 'x', '', 1.001, 12_500.01, 'Infinity'])
    assert.equal(await move('To', amount), 'ERROR', `${amount}`);
  assert.equal(await move('To', 500.1), 'OK');
  assert.equal(await move('From', 500.11), 'ERROR');
  assert.equal(await move('From', 200.05), 'OK');
  assert.deepEqual(await walletsOf('ana'), [12_199.95, 300.05]);
  await steer('reset');
  assert.deepEqual(await walletsOf('ana'), [12_500, 0]);
});

test('opens the room only with a valid session, and creates a wallet', async () => {
  const statusOf = async () => (await ask('boris', '/pokerBalance.json')).pinPokerBalance.status;
  assert.equal(await statusOf(), 'PNR');
  for (const [query, fault] of [
    ['', 'no tokenID'],
    ['?tokenID=x', 'opens no session'],
  ]) {
    const door = await fetch(addressOf(`/external/poker${query}`));
    assert.equal(door.status, 400);
    assert.ok((await door.text()).includes(fault!));
  }
  assert.match(await openRoom('boris'), /\/external\/poker\/[\w-]+$/);
  assert.equal(await statusOf(), 'OK');
});

test('lets a user enter a tournament once, and pays out the prize pool', async (t) => {
  // The tournament of this hour costs ten times the lowest stake, plus one as a fee.
  const start = 7 * 70_000 * HOUR + HOUR;
  t.mock.timers.enable({ apis: ['Date'], now: start - 3 * HOUR });
  const seat = await openRoom('ana');
  await ask('ana', '/moveToPoker.json?amount=1000', '');
  const enter = async () => {
    await fetch(seat, { method: 'POST', body: new URLSearchParams({ hour: String(start / HOUR) }) });
    return (await steer('poker/ana')).balance;
  };
  const tournament = async () =>
    (await ask('ana', '/pinpoker/details.json')).tournaments.find(
      ({ starttournament }: { readonly starttournament: number }) => starttournament === start,
    );
  assert.equal((await tournament()).status, 1);
  assert.equal(await enter(), 1000);
  t.mock.timers.setTime(start - HOUR);
  assert.equal((await tournament()).status, 2);
  for (let time = 0; time < 2; time++) assert.equal(await enter(), 780);

  t.mock.timers.setTime(start);
  assert.equal(await tournament(), undefined);
  t.mock.timers.setTime(start + HOUR);
  const page = await (await fetch(seat)).text();
  const prizes = [
    ...page
      .split('Turbo 6-Max')[1]!
      .split('</ol>')[0]!
      .matchAll(/<li>(.*?): ([\d.,]+)/g),
  ].map(([, name, sum]) => [name, Number(sum!.replaceAll('.', '').replace(',', '.'))] as const);
  const players = Number(/(\d+) igrača/.exec(page.split('Turbo 6-Max')[1]!)![1]);
  assert.equal(
    prizes.reduce((sum, [, prize]) => sum + prize, 0),
    200 * players,
  );
  const won = prizes.find(([name]) => name === 'Ana')?.[1] ?? 0;
  assert.equal((await steer('poker/ana')).balance, 780 + won);
});

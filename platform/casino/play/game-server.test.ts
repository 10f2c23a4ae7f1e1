import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createPlatform } from '../../create-platform.ts';
import { GAMES } from '../games.ts';
import { exit, gameId, readLaunch, session, token } from './launch-values.ts';
import { GameServer } from './game-server.ts';
import { type Reels, winOf } from './slot-machine.ts';

const { platform } = createPlatform({ edition: 'korrs', client: '' });
const { accounts, limits, sessions } = platform;
const gameServer = new GameServer(platform, 20);
const game = GAMES.find(({ provider }) => provider === 'FAZI')!;
const account = accounts.byUsername('ana')!;

const SEVENS: Reels = [
  ['seven', 'gem', 'plum'],
  ['bell', 'seven', 'lemon'],
  ['orange', 'cherries', 'seven'],
  ['gem', 'plum', 'lemon'],
  ['seven', 'gem', 'plum'],
];

test('pays for a symbol that is on consecutive reels, starting from the first', () => {
  assert.deepEqual(winOf(SEVENS), { factor: 0.5, symbols: ['seven'] });
  assert.deepEqual(winOf([...SEVENS].reverse()).symbols, []);
});

test('changes the balance only if the game is played for money', () => {
  const before = account.balance;
  const seat = gameServer.openGameSession({ game, account, exit: null });
  gameServer.queueReels(SEVENS);
  assert.equal(gameServer.play(seat, 20)?.win, 10);
  assert.equal(account.balance, before - 10);
  const moves = account.transactions
    .slice(0, 2)
    .map(({ transactionSubType, amount }) => [transactionSubType, amount]);
  assert.deepEqual(moves, [
    ['WIN', 10],
    ['BET', 20],
  ]);
  assert.equal(gameServer.play(seat, 21), null);
  assert.equal(gameServer.play('nobody', 20), null);
  account.reserved = account.balance;
  assert.equal(gameServer.play(seat, 20), null);
  account.reserved = 0;
  gameServer.play(gameServer.openGameSession({ game, account: null, exit: null }), 20);
  assert.equal(account.balance, before - 10);
});

test('refuses rounds above the limits of the user, and after a self-exclusion', () => {
  const boris = accounts.byUsername('boris')!;
  const seat = gameServer.openGameSession({ game, account: boris, exit: null });
  limits.change(boris, 'losses', 'DAY', 30);
  gameServer.queueReels(SEVENS);
  assert.equal(gameServer.play(seat, 20)?.win, 10);
  gameServer.queueReels(SEVENS);
  assert.equal(gameServer.play(seat, 20)?.win, 10);
  assert.equal(gameServer.play(seat, 20), null);
  limits.change(boris, 'betting', 'WEEK', 40);

  const ana = gameServer.openGameSession({ game, account, exit: null });
  account.info = { ...account.info, selfExcluded: true };
  assert.equal(gameServer.play(ana, 20), null);
  account.info = { ...account.info, selfExcluded: false };
});

test('accepts launch values only in the right order, and each token once', () => {
  const read = (address: string) =>
    readLaunch(
      new URLSearchParams(address),
      { game: gameId, token, back: exit },
      { provider: 'FAZI', sessions, gameServer },
    );
  const back = 'back=http://site/lobby';
  const ticket = gameServer.tokenFor({ account });
  assert.match(String(read(`token=${ticket}&game=${game.gameId}&${back}`)), /in this order/);
  assert.match(String(read(`game=golden_seven&token=${ticket}&${back}`)), /"golden_seven" as game/);
  const launch = read(`game=${game.gameId}&token=${ticket}&${back}`);
  assert.deepEqual(launch, { game, account, exit: 'http://site/lobby', isDemo: false });
  assert.equal(read(`game=${game.gameId}&token=${ticket}&${back}`), 'FAZI cannot take this as token');
  const withSession = `game=${game.gameId}&token=${gameServer.tokenFor({ account })}&back=http://site/?token=1`;
  assert.match(String(read(withSession)), /as back/);
  const context = { provider: 'FAZI', sessions, gameServer };
  const { token: open } = sessions.open(account, false);
  assert.equal(
    typeof readLaunch(
      new URLSearchParams({ game: game.gameId, open }),
      { game: gameId, open: session },
      context,
    ),
    'object',
  );
});

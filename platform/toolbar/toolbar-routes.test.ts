/*
 * Tests the toolbar routes, and the lobby routes that menus depend on, over real HTTP. One
 * platform is started for all tests and closed after them, and `ask` sends each request to it. The
 * tests take codes out of one response and look them up in another, so they check that the
 * configurations agree with each other.
 */
import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, before, test } from 'node:test';
import { createPlatform } from '../create-platform.ts';

const { server } = createPlatform({ edition: 'korrs', client: 'dist/none' });
// Port 0 lets the system pick a free port. It's known only once the server listens, which is why
// `ask` reads it for each call.
before(() => new Promise<void>((resolve) => server.listen(0, resolve)));
after(() => server.close());

async function ask(path: string, init?: RequestInit) {
  const response = await fetch(`http://localhost:${(server.address() as AddressInfo).port}${path}`, init);
  // Every body is parsed, so even an error response has to be JSON.
  return { status: response.status, body: await response.json() };
}

test('a menu is in the requested language, and its sports and leagues can be translated', async () => {
  const { body: menu } = await ask('/vudo/getSideMenuConfigForMobileAppResourceId.json?locale=en');
  assert.equal(menu[0].caption, 'Football');

  // The code comes from the menu itself, which shows that the menu's codes are those the
  // translation understands.
  const league = menu.find(({ type }: { type: string }) => type === 'LEAGUE').params;
  const { body: names } = await ask('/restapi/translate/sr/getTranslatedSportsAndLeagues', {
    method: 'POST',
    body: JSON.stringify({ sports: ['T', 'no such'], leagues: [{ leagueCode: league.LEAGUE_CODE }] }),
  });
  // The unknown sport is left out instead of causing an error.
  assert.deepEqual(names, {
    sports: { T: 'Tenis' },
    leagues: { [league.LEAGUE_CODE]: 'Engleska - 1. liga' },
  });
});

test('returns which sports and leagues of a toolbar can be bet on', async () => {
  const { body } = await ask('/restapi/offer/sr/isExistSportsAndLeagues', {
    method: 'POST',
    body: JSON.stringify({ sportTypes: ['S', 'no such'], leagueIds: [-1] }),
  });
  assert.deepEqual(body, { sportTypes: ['S'], leagueIds: [] });
});

test('every lobby in a menu exists, and its home page contains games', async () => {
  const { body: menu } = await ask('/vudo/getCasinoToolbarConfigForMobileAppResourceId.json');
  const { body: lobbies } = await ask('/vudo/getLobbiesInfo.json?deviceType=mobile');
  // Items without a lobby contribute an empty array, which `flatMap` drops.
  const wanted = menu.flatMap(({ params }: { params: Record<string, string> }) => params['LOBBY_CODE'] ?? []);
  // Without this check, a menu with no lobbies would pass the loop below unnoticed.
  assert.ok(wanted.length);
  for (const code of wanted) assert.equal(lobbies[code]?.code, code);

  const { body: homes } = await ask('/vudo/getLobbiesHomeRoomsConfig.json?deviceType=mobile&locale=en');
  for (const home of Object.values<{ casinoHomeRooms: { iLobby: { lobbyCasinoGames: unknown[] } }[] } | null>(
    homes,
  )) {
    // A lobby's home page may be null, in which case there are no rooms to check.
    for (const room of home?.casinoHomeRooms ?? []) assert.ok(room.iLobby.lobbyCasinoGames.length);
  }
  assert.equal((await ask('/vudo/getLobbiesInfo.json?deviceType=watch')).status, 400);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';
import type { EsportsMatch } from './esports/esports-offer.ts';

const { platform, addressOf } = startTestPlatform();

const sessionOf = (username: string) =>
  platform.sessions.open(platform.accounts.byUsername(username)!, false).token;

test('an external casino opens only with valid parameters and a matching session', async () => {
  const { uuid } = platform.accounts.byUsername('ana')!.info;
  const user = `&sessionId=${sessionOf('ana')}&userUuid=${uuid}`;
  const cases: readonly (readonly [query: string, status: number])[] = [
    ['deviceType=mobile&v=2&locale=sr', 200],
    [`deviceType=desk&v=2&locale=en&tab=bonus&app=true&redirectParams=${user}&action=game-7`, 200],
    ['deviceType=mobile&locale=sr', 400],
    ['deviceType=mobile&v=2&locale=sr_ME', 400],
    ['deviceType=mobile&v=2&locale=sr&more=1', 400],
    [`deviceType=mobile&v=2&locale=sr${user}&sessionId=1`, 400],
    [`deviceType=mobile&v=2&locale=sr&sessionId=${sessionOf('boris')}&userUuid=${uuid}`, 400],
    [`deviceType=mobile&v=2&locale=sr&userUuid=${uuid}`, 400],
  ];
  for (const [query, status] of cases) {
    const response = await fetch(addressOf(`/external/casinos/easit/slots?${query}`));
    assert.deepEqual([query, response.status], [query, status]);
  }
});

test('does not copy markup from an address into its pages', async () => {
  const markup = encodeURIComponent('"><script>');
  for (const path of [`casinos/easit/slots?locale=${markup}`, `share/${markup}?link=${markup}`]) {
    const page = await (await fetch(addressOf(`/external/${path}`))).text();
    assert.doesNotMatch(page, /<script>/, path);
  }
});

test('every esports tip can be paid in at the odds that are shown', async () => {
  const matches = (await (
    await fetch(addressOf('/external/esports/matches.json?language=srl'))
  ).json()) as readonly EsportsMatch[];
  const pay = async (match: EsportsMatch, code: number, specialValue: string, odd: number) => {
    const tip = { code, specialValue, odd, live: match.isLive };
    const systems = [{ hits: [1], matches: [{ code: match.matchId, tipTypes: [tip] }] }];
    const response = await fetch(addressOf('/external/esports/tickets.json?language=en'), {
      method: 'POST',
      headers: { 'x-auth-token': sessionOf('ana') },
      body: JSON.stringify({ uuid: crypto.randomUUID(), payin: 20, systems }),
    });
    return ((await response.json()) as { message: string }).message;
  };
  const shown = [
    matches.find(({ isLive }) => !isLive)!,
    ...matches.filter(({ isLive }) => isLive).slice(0, 1),
  ];
  for (const match of shown) {
    for (const { selections } of match.markets) {
      for (const { code, specialValue, odds } of selections) {
        assert.match(await pay(match, code, specialValue, odds), /^The bet is placed/);
      }
    }
    const [{ code, specialValue, odds }] = match.markets[0]!.selections as [
      EsportsMatch['markets'][0]['selections'][0],
    ];
    assert.doesNotMatch(await pay(match, code, specialValue, odds + 1), /placed/);
  }
});

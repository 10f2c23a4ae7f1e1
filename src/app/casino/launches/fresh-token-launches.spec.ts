import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { setUpLaunches } from '../../../testing/launch-fixture';
import type { LAUNCHES } from './launches';

type Provider = keyof typeof LAUNCHES;

const { start, requestsAndUrl } = setUpLaunches({
  ptGamingDemoBaseUrl: 'https://ptgaming/demo?',
  ptGamingBaseUrl: 'https://ptgaming/play?key=',
  ptGamingStylename: 'korvan_pt',
  korCasinoDemoBaseUrl: 'https://korcasino/demo?',
  korCasinoBaseUrl: 'https://korcasino/play?key=',
  korCasinoUsername: 'korvan_kor',
  spribeGamesDemoBaseUrl: 'https://spribe/demo/',
  spribeGamesBaseUrl: 'https://spribe/',
  spribeGamesOperatorId: 'korvan',
  oryxGamesUrl: 'https://oryx',
  oryxWalletCode: 'KRV',
  ezugiDemoGamesUrl: 'https://ezugi/demo',
  ezugiGamesUrl: 'https://ezugi/play',
  ezugiOperatorId: '10',
  synotGameUrl: 'https://synot/',
  egtDigGameServerUrl: 'https://egtdig',
  egtDigGameCasinoId: '3',
});

const KEY =
  'token%3DSESSION%3AUUID%26symbol%3Dg7%26technology%3DH5%26platform%3DMOBILE%26language%3Dsr%26cashierUrl%3Dhttps%3A%2F%2Fsite%2Fgame%3Fa%3D1%26lobbyUrl%3Dhttps%3A%2F%2Fsite%2Fgame%3Fa%3D1';

const TABLE: readonly (readonly [provider: Provider, demoOnPhone: string, realOnDesktop: string])[] = [
  [
    'PT_GAMING',
    'https://ptgaming/demo?game=g7&language=sr',
    `https://ptgaming/play?key=${KEY}&stylename=korvan_pt`,
  ],
  [
    'KOR_CASINO',
    'https://korcasino/demo?game=g7&language=sr',
    `https://korcasino/play?key=${KEY}&stylename=korvan_kor`,
  ],
  [
    'SPRIBE',
    'https://spribe/demo/x9?currency=RSD&lang=sr',
    'https://spribe/x9?user=u-ana&token=SESSION:UUID&lang=sr_ME&currency=RSD&operator=korvan&return_url=https%3A%2F%2Fsite%2Ffrom',
  ],
  [
    'ORYX',
    'https://oryx/KRV/games/g7/open?playMode=FUN&languageCode=SR&lobbyUrl=https://app/lobby',
    'https://oryx/KRV/games/g7/open?playMode=REAL&token=SESSION:UUID&languageCode=SR&lobbyUrl=https://app/lobby',
  ],
  [
    'EZUGI',
    'https://ezugi/demo',
    'https://ezugi/play?token=SESSION.UUID&operatorId=10&clientType=html5&openTable=g7&language=sr',
  ],
  [
    'SYNOT',
    'https://synot/Auto/g7/Default?lang=sr&currency=RSD&exitUrl=https://site/lobby',
    'https://synot/Auto/g7/Default?lang=sr&token=UUID:SESSION&exitUrl=https://site/lobby',
  ],
  [
    'EGT_DIG',
    'https://egtdig?language=sr&demo=true&gameKey=g7&closeurl=https://site/lobby&currencyCode=RSD&mode=mobile',
    'https://egtdig?language=sr_ME&demo=false&gameKey=g7&closeurl=https://site/lobby&currencyCode=RSD&sessionToken=UUID:SESSION&casinoId=3&playerId=u-ana',
  ],
];

it.each(TABLE)('%s builds its address with a new token', async (provider, demoOnPhone, realOnDesktop) => {
  expect(await requestsAndUrl(provider, {}, true)).toEqual([demoOnPhone]);
  TestBed.resetTestingModule();
  expect(await requestsAndUrl(provider, {}, false)).toEqual([realOnDesktop]);
});

it('uses different tokens for two starts of a game', async () => {
  const first = await start('EZUGI', {}, false).launched;
  TestBed.resetTestingModule();
  expect(await start('EZUGI', {}, false).launched).not.toBe(first);
});

it('EGT_DIG adds the mobile mode on a phone', async () => {
  expect(await requestsAndUrl('EGT_DIG', {}, false, { application: 'MOBILE' })).toEqual([
    'https://egtdig?language=sr_ME&demo=false&gameKey=g7&closeurl=https://site/lobby&currencyCode=RSD&mode=mobile&sessionToken=UUID:SESSION&casinoId=3&playerId=u-ana',
  ]);
});

it.each<Parameters<typeof start>>([
  ['SPRIBE', {}, false, { user: null }],
  ['ORYX', {}, true, {}, { oryxWalletCode: '' }],
])('%s rejects if a required value is missing', async (...launch) => {
  await expect(start(...launch).launched).rejects.toThrow();
});

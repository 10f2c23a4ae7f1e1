import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { USER, setUpLaunches } from '../../../testing/launch-fixture';
import type { LAUNCHES } from './launches';
import { md5 } from './md5';

type Provider = keyof typeof LAUNCHES;

const { requestsAndUrl } = setUpLaunches({
  userInstanceCode: 'korrs',
  aleaGamesUrlToken: 'g6@https://alea/six&&g7@https://alea/seven?v=2',
  aleaGameName: 'g6@Six&&g7@Seven',
  aleaGamePartner: 'korvan',
  aleaGameDesingVersion: '3',
  portirGamesUrlToken: 'g6@https://portir/6;g7@https://portir/7?user=$user_id$',
  elbetBaseUrl: 'https://elbet',
  elbetBaseUrlEur: 'https://elbet-eur',
  elbetInterval: '5',
  exefeedNewVirtualGamesBaseUrl: 'https://exefeed/$gameId$',
  exefeedNewVirtualGamesClientUUID: 'korvan',
  nsCasinoBaseUrl: 'https://nscasino/$gameUuid$',
  goldenraceBaseUrl:
    'https://goldenrace?token=$token$&game=$game$&back=$backurl$&on=$platform$&lang=$lang$&mode=$mode$&group=$group$',
  goldenracePrivateKey: 'KEYš',
  excellentNewVirtualGamesBaseUrlDemo:
    'https://excellent/demo/$gameId$?on=$deviceType$&lang=$language$&client=$clientName$&ccy=$ccy$',
  excellentNewVirtualGamesBaseUrl:
    'https://excellent/$gameId$?on=$deviceType$&user=$userUuid$&session=$sessionUuid$&lang=$language$&client=$clientName$&ccy=$ccy$',
  excellentNewVirtualGamesClientUUID: 'korvan',
  scrGamingLaunchUrl: 'https://scr/$gameId$',
  scrGamingCountryCode: 'RS',
  smartSoftIFrameDemoUrl:
    'https://smartsoft/demo?game=${gameName}&mode=${gameMode}&back=${returnUrl}&stop=${stopUrl}',
  smartSoftIFrameUrl:
    'https://smartsoft?user=${userUuid}&session=${sessionId}&lang=${locale}&game=${gameName}&mode=${gameMode}&back=${returnUrl}&stop=${stopUrl}',
  starNetBaseUrl:
    'https://starnet?user=${userUuid}&session=${sessionId}&lang=${locale}&kiosk=${isKiosk}&game=${gameId}',
});

// Makes every random UUID 00000000-0000-4000-8000-000000000000, so that the signatures are known.
beforeEach(() => void vi.spyOn(crypto, 'getRandomValues').mockImplementation((values) => values));

const TABLE: readonly (readonly [provider: Provider, demoOnPhone: string, realOnDesktop: string])[] = [
  [
    'ALEA',
    'https://alea/seven?v=2&lang=sr&instance=korrs&partner=korvan&game=Seven&designVersion=3',
    'https://alea/seven?v=2&realMode=real&sessionId=SESSION&userUuid=u-ana&lang=sr_ME&instance=korrs&partner=korvan&game=Seven&designVersion=3',
  ],
  ['PORTIR', 'null', 'https://portir/7?user=SESSION'],
  [
    'ELBET',
    'https://elbet/g7/index.html?lang=rs',
    'https://elbet/g7/index.html?token=SESSION|u-ana&lang=sr_ME',
  ],
  [
    'EXEFEED',
    'https://exefeed/g7?deviceType=mobile&language=sr&clientUuid=korvan&ccy=din',
    'https://exefeed/g7?deviceType=desktop&userUuid=u-ana&sessionUuid=SESSION&language=sr&clientName=korvan&ccy=din',
  ],
  [
    'NSCASINO',
    'https://nscasino/g7?locale=sr-Latn',
    'https://nscasino/g7?locale=me&userUuid=u-ana&sessionId=SESSION',
  ],
  [
    'GOLDENRACE',
    'https://goldenrace?token=UUID&game=g7&back=https%3A%2F%2Fsite%2Ffrom&on=mobile&lang=sr&mode=0&group=master&h=5a24214ad6a65de4b93933dbf6d62bfc',
    'https://goldenrace?token=SESSION&game=g7&back=https%3A%2F%2Fsite%2Ffrom&on=desktop&lang=sr_ME&mode=1&group=master&h=a10a637e16fd54d01e0c0e34a970950f',
  ],
  [
    'EXCELLENT',
    'https://excellent/demo/g7?on=mobile&lang=sr&client=korvan&ccy=RSD',
    'https://excellent/g7?on=desktop&user=u-ana&session=SESSION&lang=sr&client=korvan&ccy=RSD',
  ],
  ['SCR_GAMING', 'null', 'https://scr/g7?user_uuid=u-ana&session_id=SESSION&country_code=RS'],
  [
    'SMARTSOFT',
    'https://smartsoft/demo?game=g7&mode=DEMO&back=https://site/from&stop=https://site/game?a=1',
    'https://smartsoft?user=u-ana&session=SESSION&lang=sr&game=g7&mode=REAL&back=https://site/from&stop=https://site/game?a=1',
  ],
  [
    'STARNET',
    'https://starnet?user=&session=&lang=sr&kiosk=false&game=g7',
    'https://starnet?user=u-ana&session=SESSION&lang=sr_ME&kiosk=false&game=g7',
  ],
];

it.each(TABLE)('%s builds the address from the settings', async (provider, demoOnPhone, realOnDesktop) => {
  expect(await requestsAndUrl(provider, {}, true)).toEqual([demoOnPhone]);
  TestBed.resetTestingModule();
  expect(await requestsAndUrl(provider, {}, false)).toEqual([realOnDesktop]);
});

const PLAYER = { token: 'SESSION', user: USER.user! };
const KIOSK = { application: 'KIOSK' } as const;

const CASES: readonly (readonly [
  what: string,
  launch: Parameters<typeof requestsAndUrl>,
  address: string,
])[] = [
  ['PORTIR on a kiosk', ['PORTIR', {}, false, KIOSK], 'https://portir/7?user=SESSION&client=kladomat'],
  [
    'EXCELLENT on a kiosk',
    ['EXCELLENT', {}, true, KIOSK],
    'https://excellent/demo/g7?on=terminal&lang=sr&client=korvan&ccy=RSD',
  ],
  [
    'STARNET on a kiosk',
    ['STARNET', {}, true, KIOSK],
    'https://starnet?user=&session=&lang=sr&kiosk=true&game=g7',
  ],
  [
    'the ELBET game that takes a draw interval',
    ['ELBET', { gameId: 'lucky-balls' }, true],
    'https://elbet/lucky-balls/index.html?lang=rs&interval=5',
  ],
  [
    'ELBET with euros',
    ['ELBET', {}, false, { currency: 'eur' }],
    'https://elbet-eur/g7/index.html?token=SESSION|u-ana&lang=sr_ME',
  ],
  [
    'an EXEFEED demo for a logged-in user',
    ['EXEFEED', { gameId: 'greyhound-exe' }, true, PLAYER],
    'https://exefeed/greyhound?deviceType=mobile&userUuid=u-ana&sessionUuid=null&language=sr&clientName=korvan&ccy=din',
  ],
  [
    'a GOLDENRACE demo for a logged-in user',
    ['GOLDENRACE', {}, true, PLAYER],
    'https://goldenrace?token=SESSION&game=g7&back=https%3A%2F%2Fsite%2Ffrom&on=mobile&lang=sr&mode=0&group=master&h=b3f364dde2fe3f6499f9c670180fb469',
  ],
  [
    'SMARTSOFT with a language that it does not support',
    ['SMARTSOFT', {}, false, { language: 'sr' }],
    'https://smartsoft?user=u-ana&session=SESSION&lang=en_GB&game=g7&mode=REAL&back=https://site/from&stop=https://site/game?a=1',
  ],
  ['SMARTSOFT for real money without a user', ['SMARTSOFT', {}, false, { token: null, user: null }], 'null'],
  [
    'the STARNET lottery',
    ['STARNET', {}, true, PLAYER, { 'starNet.six4WinnyUrl': 'https://lottery' }],
    'https://lottery?sessionId=SESSION&userUuid=u-ana&locale=sr',
  ],
];

it.each(CASES)('builds the address for %s', async (_what, launch, address) => {
  expect(await requestsAndUrl(...launch)).toEqual([address]);
});

it("ELBET takes addresses and language names from the operator's tables", async () => {
  const tables = setUpLaunches(
    {},
    {
      ELBET_GAME_URL_CONFIGURATION: 'g7@https://elbet/7?v=1@sr->srp,rs->cnr;g8@https://elbet/8',
      ELBET_GAME_DEMOURL_CONFIGURATION: 'g7@https://elbet/demo/7;g9@https://elbet/demo/9',
    },
  );
  const cases = [
    ['g7', true, 'https://elbet/demo/7?lang=srp'],
    ['g7', false, 'https://elbet/7?v=1&token=SESSION|u-ana&lang=cnr'],
    ['g8', true, 'null'],
    ['g8', false, 'https://elbet/8?token=SESSION|u-ana&lang=rs'],
    ['g9', true, 'https://elbet/demo/9?lang=sr'],
    ['g9', false, 'https://elbet/demo/9?lang=rs'],
  ] as const;
  for (const [gameId, demo, address] of cases) {
    expect(await tables.requestsAndUrl('ELBET', { gameId }, demo)).toEqual([address]);
    TestBed.resetTestingModule();
  }
});

it.each(['ALEA', 'NSCASINO', 'GLOBAL_BET'] as const)(
  'a game of %s fails without an address',
  async (provider) => {
    await expect(setUpLaunches({}).start(provider, {}, false).launched).rejects.toThrow('No address is set');
  },
);

it('md5 returns the standard digests', () => {
  expect(md5('')).toBe('d41d8cd98f00b204e9800998ecf8427e');
  expect(md5('1234567890'.repeat(8))).toBe('57edf4a22be3c955ac49da2e2107b67a');
  // Lengths around the point at which the padding needs another block.
  expect([55, 56, 64].map((length) => md5('a'.repeat(length)))).toEqual([
    'ef1772b6dff9a122358552954ad0df65',
    '3b0c8ac703f828b04c6c197006d17218',
    '014842d480b571495a4a0363793f7367',
  ]);
});

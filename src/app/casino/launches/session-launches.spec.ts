import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { USER, setUpLaunches } from '../../../testing/launch-fixture';
import type { LAUNCHES } from './launches';

type Provider = keyof typeof LAUNCHES;

const { start, requestsAndUrl } = setUpLaunches({
  faziBaseLinkUrl: 'https://fazi/launch',
  leapGamesBaseUrl: 'https://leap/open',
  leapDirSkinid: '12',
  kalambaBaseUrl: 'https://kalamba',
  habaneroGamesUrl: 'https://habanero/go',
  habaneroGamesBrandId: 'brand',
  merkurGameUrl: 'https://merkur',
  merkurCasinoId: '40',
  macawGamesBaseUrl: 'https://macaw',
  isoftbetLauncherUrl: 'https://isoftbet',
  isoftbetLicenseeId: '99',
  wazdanGameUrl: 'https://wazdan/play?operator=korvan',
  wazdanLicense: 'mga',
  playsonBaseUrl: 'https://playson/launch',
  playsonPartnerId: 'korvan',
  casimiCasinoUrl: 'https://casimi/',
  galaxsysGameLaunchUrl: 'https://galaxsys',
  galaxsysOperatorId: '8',
  summusBaseGameLaunchUrl: 'https://summus',
  summusSiteToken: 'SITE',
  redStoneGameLaunchUrl: 'krv#https://redstone',
  'virtualBettingParams.vti_frame_link.mobile': 'https://betradar',
  'virtualBettingParams.clientId': '17',
  mancalaBaseUrl: 'https://mancala',
  mancalaCasinoId: '5',
});

const TABLE: readonly (readonly [provider: Provider, demoOnPhone: string, realOnDesktop: string])[] = [
  [
    'FAZI',
    'https://fazi/launch?moneyType=0&gameName=g7&platform=mobile&languageCode=srb&lobbyUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1&currency=din',
    'https://fazi/launch?token=SESSION&integrationType=2&moneyType=1&gameName=g7&integrationPlayerID=u-ana&platform=mobile&languageCode=mne&lobbyUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1&currency=din',
  ],
  ...(['LEAP', 'LEAP_DIR'] as const).map(
    (provider) =>
      [
        provider,
        'https://leap/open?gameID=g7&skin_id=12&player_id=UUID&language=sr&currency=RSD&playmode=fun&lobby_URL=https%3A%2F%2Fsite%2Fgame%3Fa%3D1',
        'https://leap/open?gameID=g7&skin_id=12&player_id=u-ana&language=sr&currency=RSD&playmode=real&lobby_URL=https%3A%2F%2Fsite%2Fgame%3Fa%3D1&token=SESSION',
      ] as const,
  ),
  [
    'KALAMBA',
    'https://kalamba?gameCode=g7&moneyMode=fun&locale=sr',
    'https://kalamba?gameCode=g7&moneyMode=real&userUuid=u-ana&sessionId=SESSION&locale=sr',
  ],
  [
    'HABANERO',
    'https://habanero/go?brandid=brand&mode=fun&ifrm=1&keyname=g7',
    'https://habanero/go?brandid=brand&mode=real&ifrm=1&token=SESSION&keyname=g7&locale=sr',
  ],
  [
    'MERKUR',
    'https://merkur?casino=40&playerId=&startToken=null&gameKey=x9&lang=sr&gameMode=fun&backUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1',
    'https://merkur?casino=40&playerId=u-ana&startToken=SESSION&gameKey=x9&lang=sr&gameMode=money&backUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1',
  ],
  [
    'MACAW',
    'https://macaw?game=g7&type=free&returnUrl=https%3A%2F%2Fsite%2Ffrom&locale=sr',
    'https://macaw?game=g7&type=paid&userUuid=u-ana&sessionId=SESSION&returnUrl=https%3A%2F%2Fsite%2Ffrom&locale=sr',
  ],
  [
    'ISOFTBET',
    'https://isoftbet/99/g7?lang=en&cur=RSD&mode=0',
    'https://isoftbet/99/g7?lang=en&cur=RSD&mode=1&user=ana%2Bb&uid=u-ana&token=SESSION',
  ],
  [
    'WAZDAN',
    'https://wazdan/play?operator=korvan&game=g7&mode=demo&lang=sr&token=null&license=mga&lobbyUrl=https://site/lobby',
    'https://wazdan/play?operator=korvan&game=g7&mode=real&lang=sr&token=SESSION&license=mga&lobbyUrl=https://site/lobby',
  ],
  [
    'PLAYSON',
    'https://playson/launch?gameName=g7&platform=mob&partner=korvan&lang=sr&exit_url=https://site/game?a=1',
    'https://playson/launch?gameName=g7&platform=mob&key=SESSION&partner=korvan&currency=RSD&lang=sr&exit_url=https://site/game?a=1',
  ],
  [
    'CASIMI',
    'https://casimi/g7/?currency=RSD&language=rs',
    'https://casimi/g7/?currency=RSD&language=sr_ME&userUuid=u-ana&sessionId=SESSION',
  ],
  [
    'GALAXSYS',
    'https://galaxsys?gameId=g7&playMode=demo&displayType=1&deviceType=2&lang=sr&operatorId=8&mainDomain=platform.site',
    'https://galaxsys?gameId=g7&playMode=real&token=SESSION&displayType=1&deviceType=1&lang=sr_ME&operatorId=8&mainDomain=platform.site',
  ],
  [
    'SUMMUS',
    'https://summus?currency=RSD&lang=sr&gameId=g7&gameMode=D&lobbyUrl=https://site/lobby&token=SITE&devicetype=mobile',
    'https://summus?currency=RSD&lang=sr&gameId=g7&gameMode=M&lobbyUrl=https://site/lobby&token=SITE&devicetype=desktop&playerId=u-ana&sessionToken=SESSION',
  ],
  [
    'REDSTONE',
    'https://redstone/g7/?platform=quarzel&op=krv&demo=1&lang=sr&currency=RSD',
    'https://redstone/g7/?platform=quarzel&op=krv&demo=0&lang=sr&currency=RSD&playerId=u-ana&sessionId=SESSION',
  ],
  [
    'BET_RADAR',
    'https://betradar?clientId=17&lang=srl&product=g7&currency=rsd',
    'https://betradar?clientId=17&lang=srl&product=g7&currency=rsd&id=SESSION',
  ],
  [
    'MANCALA',
    'https://mancala?casinoId=5&gameId=g7&isDemo=true&locale=sr',
    'https://mancala?casinoId=5&userUuid=u-ana&sessionId=SESSION&gameId=g7&isDemo=false&locale=sr',
  ],
];

it.each(TABLE)(
  '%s gets the game and the user in its own parameters',
  async (provider, demoOnPhone, realOnDesktop) => {
    expect(await requestsAndUrl(provider, {}, true)).toEqual([demoOnPhone]);
    TestBed.resetTestingModule();
    expect(await requestsAndUrl(provider, {}, false)).toEqual([realOnDesktop]);
  },
);

const GUEST = { token: null, user: null };

const CASES: readonly (readonly [
  what: string,
  launch: Parameters<typeof requestsAndUrl>,
  address: string,
])[] = [
  [
    "FAZI with the operator's names for languages and currencies",
    ['FAZI', {}, true, {}, { faziCasinoLanguage: 'de', casinoCurrencyFormat: 'eur:EUR# din :RSD' }],
    'https://fazi/launch?moneyType=0&gameName=g7&platform=mobile&languageCode=ger&lobbyUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1&currency=RSD',
  ],
  [
    'FAZI with a language and a currency without such a name',
    ['FAZI', {}, true, { language: 'mk', currency: 'den' }, { casinoCurrencyFormat: 'din:RSD' }],
    'https://fazi/launch?moneyType=0&gameName=g7&platform=mobile&languageCode=eng&lobbyUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1&currency=den',
  ],
  [
    'BET_RADAR with a currency that it does not support',
    ['BET_RADAR', {}, true, { currency: 'den' }],
    'https://betradar?clientId=17&lang=srl&product=g7',
  ],
  [
    'WAZDAN without a lobby',
    ['WAZDAN', {}, true, { lobbyCode: null }],
    'https://wazdan/play?operator=korvan&game=g7&mode=demo&lang=sr&token=null&license=mga&lobbyUrl=https://site/',
  ],
  [
    'MACAW for real money without a user',
    ['MACAW', {}, false, GUEST],
    'https://macaw?game=g7&type=&returnUrl=https%3A%2F%2Fsite%2Ffrom&locale=sr',
  ],
  [
    'a MANCALA demo for a logged-in user',
    ['MANCALA', {}, true, { token: 'SESSION', user: USER.user! }],
    'https://mancala?casinoId=5&userUuid=u-ana&sessionId=SESSION&gameId=g7&isDemo=true&locale=sr',
  ],
];

it.each(CASES)('builds the address for %s', async (_what, launch, address) => {
  expect(await requestsAndUrl(...launch)).toEqual([address]);
});

it.each<Parameters<typeof start>>([
  ['FAZI', {}, false, GUEST],
  ['KALAMBA', {}, false, GUEST],
  ['LEAP', {}, true, { token: 'SESSION' }],
  ['SUMMUS', {}, true, {}, { summusSiteToken: '' }],
  ['REDSTONE', {}, true, {}, { redStoneGameLaunchUrl: 'https://redstone' }],
  ['ISOFTBET', {}, true, {}, { isoftbetLauncherUrl: null }],
])('%s rejects if a required value is missing', async (...launch) => {
  await expect(start(...launch).launched).rejects.toThrow();
});

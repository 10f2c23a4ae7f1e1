import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { USER, setUpLaunches } from '../../../testing/launch-fixture';
import { settled } from '../../../testing/session-fixture';
import type { CasinoGame } from '../games/casino-game';
import type { GameWidget } from './launch';
import type { LAUNCHES } from './launches';

const SETTINGS = {
  tangenteGameOperatorId: 'korvan',
  'externalLinks.responsibleBetting': 'https://site/care/$lang$',
  belatraCasinoId: '77',
  endorphinaDemoGameServerUrl: 'https://endorphina/demo',
  endorphinaGameUrl: 'https%3A%2F%2Fendorphina%2Fplay',
  endorphinaNodeId: '5',
  userInstanceCode: 'korrs',
  hacksawIframeUrl:
    'https://hacksaw?game=$gameId$&channel=$channel$&lang=$lang$&curr=$curr$&mode=$mode$&token=$token$&back=$lobbyUrl$',
  apolloDemoUrl: 'https://apollo/$gameName$?mode=$mode$&lang=$lang$&back=$backUrl$',
  apolloRealMoneyUrl:
    'https://apollo/$gameName$?token=$authToken$&player=$playerId$&cur=$currency$&mode=$mode$&lang=$lang$&back=$backUrl$',
  playNGoIframeUrl:
    'https://playngo?pid=${pid}&gid=${gid}&channel=${channel}&lang=${lang}&practice=${practice}&origin=${origin}',
  playNGoIntegrationPID: '31',
  egtFreeGameServerURL: 'https://egt/free',
  egtGameServerUrl: 'https://egt/play',
  egtGameDefaultCountry: 'RS',
  globalbetIFrameUrl: 'https://globalbet/login?',
  globalbetIFrameSubUrl: '/${appropriateJsp}?skin=${skin}&locale=${locale}&agent=${agent}',
  globalbetIFrameAppropriateJsp: 'web.jsp',
  ns7VirtualGamesMobileDemoUrl: 'https://ns7/demo?game=$gameId$&layout=$layout$&lang=$lang$&cur=$currency$',
  ns7VirtualGamesDeskUrl:
    'https://ns7/play?game=$gameId$&layout=$layout$&token=$token$&id=$id$&lang=$lang$&cur=$currency$',
  vivoGamesOperatorId: '900',
  vivoGamesGameUrl:
    'https://vivo?token=$token$&operator=$operatorId$&table=$tableid$&limit=$limitId$&variant=$variant$&language=$language$&switch=$isswitchlobby$&application=$Application$',
  vivoGamesSpinomenalUrl: 'https://spinomenal?fun=$funMode$&token=$token$&game=$GameID$',
  vivoGamesBetsoftDemoUrl: 'https://betsoft/demo?game=$gameId$&lang=$lang$',
  vivoGamesBetsoftUrl: 'https://betsoft?token=$Token$&game=$GameID$&lang=$lang$',
  vivoGamesTomHornDemoUrl: 'https://tomhorn/demo?lang=$lang$&game=$gameID$',
  vivoGamesTomHornUrl: 'https://tomhorn?lobby=$lobby$&token=$Token$&lang=$lang$&game=$GameID$',
  vivoGamesPlatipusDemoUrl: 'https://platipus/demo?game=$gameconfig$&lang=$lang$&lobby=$lobby$',
  vivoGamesPlatipusUrl: 'https://platipus?token=$token$&lang=$lang$&game=$gameconfig$',
};

const SERVER_SETTINGS = {
  NS7_GAME_DEMOURL_CONFIGURATION_MOBILE: 'own-1,own-2@https://ns7/own/demo?game=$gameId$&lang=$lang$',
  NS7_GAME_URL_CONFIGURATION_DESK:
    'own-2@https://ns7/own?game=$gameId$&token=$token$&id=$id$&player=$playerId$&cur=$currency$',
  VUDO_EGT_PORTAL_CODE_AND_NAME_OF_GAMES: 'Other,Seven;korvan_1#Seven;korvan_2',
  VUDO_EGT_GAMES_PORTAL_CODE: 'korvan_0',
};

const { start, requestsAndUrl } = setUpLaunches(SETTINGS, SERVER_SETTINGS);

type Row = readonly [
  provider: keyof typeof LAUNCHES,
  game: Partial<CasinoGame>,
  demoOnPhone: readonly string[],
  realOnDesktop: readonly string[],
];

const TABLE: readonly Row[] = [
  [
    'NS7',
    {},
    ['https://ns7/demo?game=g7&layout=mob&lang=sr-Latn&cur=RSD'],
    ['https://ns7/play?game=g7&layout=&token=SESSION&id=u-ana&lang=me&cur=RSD'],
  ],
  [
    'VIVO_GAMES',
    {},
    [
      'https://vivo?token=QVR7391-5&operator=4542&table=g7&limit=null&variant=null&language=EN&switch=false&application=null',
    ],
    [
      'https://vivo?token=SESSION&operator=900&table=g7&limit=null&variant=null&language=EN&switch=false&application=null&modeselection=3D&securedomain=true',
    ],
  ],
  [
    'TANGENTE',
    {},
    ['POST casino/tangenteGame.json operatorId=korvan&gameId=g7&platform=GPL_MOBILE&demo=true', 'GIVEN'],
    ['POST casino/tangenteGame.json operatorId=korvan&gameId=g7&platform=GPL_MOBILE&demo=false', 'GIVEN'],
  ],
  [
    'PRAG',
    {},
    [
      'POST casino/pragmatic/launchUrl.json gameId=g7&isDemo=true&lobbyUrl=https://app/lobby&rcCloseUrl=https://app/lobby&cashierUrl=',
      'GIVEN',
    ],
    [
      'POST casino/pragmatic/launchUrl.json gameId=g7&isDemo=false&lobbyUrl=https://app/lobby&rcCloseUrl=https://app/lobby&cashierUrl=',
      'GIVEN',
    ],
  ],
  [
    'BEEFEE',
    {},
    ['POST casino/beefeeGameUrl.json gameId=g7&platform=MOBILE&demo=true', 'GIVEN'],
    ['POST casino/beefeeGameUrl.json gameId=g7&platform=MOBILE&demo=false', 'GIVEN'],
  ],
  [
    'GAMEART',
    {},
    ['GET gameart/gameUrl.json?gameId=g7&demo=true', 'GIVEN'],
    ['GET gameart/gameUrl.json?gameId=g7&demo=false', 'GIVEN'],
  ],
  [
    'EVOPLAY',
    {},
    ['POST casino/evoplay/gameUrl.json gameId=g7&demo=true&lobbyUrl=https://site/game?a=1', 'GIVEN'],
    ['POST casino/evoplay/gameUrl.json gameId=g7&demo=false&lobbyUrl=https://site/game?a=1', 'GIVEN'],
  ],
  [
    'EVOLUTION',
    {},
    [
      'POST casino/evolution/gameUrl.json tableId=g7&gameCategory=x9&platform=MOBILE_WEB&demo=true&lobbyUrl=https://site/game?a=1&cashierUrl=https://site/user-payments&responsibleGamingUrl=https://site/care/sr&isLobby=false',
      'GIVEN',
    ],
    [
      'POST casino/evolution/gameUrl.json tableId=g7&gameCategory=x9&platform=MOBILE_WEB&demo=false&lobbyUrl=https://site/game?a=1&cashierUrl=https://site/user-payments&responsibleGamingUrl=https://site/care/sr_ME&isLobby=false',
      'GIVEN',
    ],
  ],
  [
    'SLOTGRATOR',
    {},
    [
      'POST casino/slotegrator/gameUrl.json gameId=g7&returnUrl=https://site/game?a=1&demo=true&lobbyData=null',
      'GIVEN',
    ],
    [
      'POST casino/slotegrator/gameUrl.json gameId=g7&returnUrl=https://site/game?a=1&demo=false&lobbyData=null',
      'GIVEN',
    ],
  ],
  [
    'ENDORPHINA',
    {},
    [
      'POST casino/endorphina/createDemoUrl.json?game=g7&exitUrl=https://site/lobby&demoGameUrl=https://endorphina/demo',
      'GIVEN',
    ],
    [
      'POST casino/endorphina/getToken.json?game=g7&currency=RSD&gameUrl=https://endorphina/play&nodeId=5&exitUrl=https://site/lobby',
      'GIVEN',
    ],
  ],
  [
    'SYNOT_INTR',
    {},
    ['POST casino/synot-int/gameStart.json gameId=g7&demo=true', 'GIVEN'],
    ['POST casino/synot-int/gameStart.json gameId=g7&demo=false', 'GIVEN'],
  ],
  [
    '7MOJOS',
    {},
    ['POST casino/7mojos/launchUrl.json gameToken=g7&isDemo=true&lobbyUrl=https://site/game?a=1', 'GIVEN'],
    ['POST casino/7mojos/launchUrl.json gameToken=g7&isDemo=false&lobbyUrl=https://site/game?a=1', 'GIVEN'],
  ],
  [
    'GRN_TB',
    {},
    [
      'POST casino/greentube/launchUrl.json gameId=g7&isDemo=true&lobbyUrl=https://site/lobby&platform=mobile-device&cashierUrl=',
      'GIVEN',
    ],
    [
      'POST casino/greentube/launchUrl.json gameId=g7&isDemo=false&lobbyUrl=https://site/lobby&platform=desktop&cashierUrl=',
      'GIVEN',
    ],
  ],
  [
    'BELATRA',
    {},
    [
      'POST casino/belatra/demolaunchUrl.json {"casino_id":"77","game":"g7","urls":{"return_url":"https://site/from"}}',
      'GIVEN',
    ],
    [
      'POST casino/belatra/launchUrl.json {"casino_id":"77","game":"g7","urls":{"return_url":"https://site/from","deposit_url":"https://site/user-payments"},"locale":"me","user":{"id":"u-ana","wallet_userUuid":"u-ana","wallet_sessionId":"SESSION"}}',
      'GIVEN',
    ],
  ],
  [
    'EGT',
    {},
    [
      'POST casino/egt/demoGameToken.json gameId=g7',
      'https://egt/free?gameLaunchToken=GIVEN&gameId=g7&language=sr&client=mobile&closeurl=https://site/lobby',
    ],
    [
      'https://egt/play?playerId=u-ana&defenceCode=SESSION:UUID&portalCode=korvan_1&country=rs&screenName=A%26B&language=sr&gameId=g7',
    ],
  ],
  [
    'HACKSAW',
    {},
    ['https://hacksaw?game=g7&channel=mobile&lang=sr&curr=RSD&mode=demo&token=null&back=https://site/from'],
    [
      'POST casino/hacksaw/getToken.json?sessionId=SESSION',
      'https://hacksaw?game=g7&channel=desktop&lang=sr_ME&curr=RSD&mode=live&token=GIVEN&back=https://site/from',
    ],
  ],
  [
    'GLOBAL_BET',
    {},
    [
      'https://globalbet/login?webRedirectTo=%2Fweb.jsp%3Fskin%3D%26locale%3Dsr_RS%26agent%3Dkorrs_WEB%26fun%3Dtrue%26oddsformat%3Ddecimalg7',
    ],
    [
      'POST casino/globalbet/getToken.json?sessionId=SESSION',
      'https://globalbet/login?login=ana%2Bb&code=GIVEN&webRedirectTo=%2Fweb.jsp%3Fskin%3D%26locale%3Dsr_ME_SR_ME%26agent%3Dkorrs_WEB%26oddsformat%3Ddecimalg7',
    ],
  ],
  [
    'APOLLO_GMS',
    {},
    ['https://apollo/g7?mode=Demo&lang=sr&back=https%3A%2F%2Fsite%2Ffrom'],
    [
      'POST casino/apollo/getToken.json?sessionId=SESSION',
      'https://apollo/g7?token=GIVEN&player=u-ana&cur=RSD&mode=Real&lang=sr&back=https%3A%2F%2Fsite%2Ffrom',
    ],
  ],
  [
    'PLAYNGO',
    {},
    ['https://playngo?pid=31&gid=x9&channel=mobile&lang=sr_RS&practice=1&origin=https://site/game?a=1'],
    [
      'POST casino/playNGo/getToken.json?sessionId=SESSION',
      'https://playngo?pid=31&gid=x9&channel=desktop&lang=sr_ME_SR_ME&practice=0&origin=https://site/game?a=1&ticket=GIVEN',
    ],
  ],
  [
    'NS7',
    { gameId: 'own-2' },
    ['https://ns7/own/demo?game=own-2&lang=sr-Latn'],
    ['https://ns7/own?game=own-2&token=SESSION&id=u-ana&player=u-ana&cur=RSD'],
  ],
  [
    'VIVO_GAMES',
    { gameId: 'VG_12', externalGameID: 'roulette', selectedLimitId: 3 },
    [
      'https://vivo?token=QVR7391-5&operator=4542&table=12&limit=3&variant=roul3d&language=EN&switch=false&application=roulette',
    ],
    [
      'https://vivo?token=SESSION&operator=900&table=12&limit=3&variant=roul3d&language=EN&switch=false&application=roulette&modeselection=3D&securedomain=true',
    ],
  ],
  [
    'VIVO_GAMES',
    { gameProducer: 'SPINOMENAL', gameId: 'VG_12_34' },
    ['https://spinomenal?fun=true&token=null&game=VG_12_34'],
    ['https://spinomenal?fun=false&token=SESSION&game=VG_12_34'],
  ],
  [
    'VIVO_GAMES',
    { gameProducer: 'BETSOFT', gameId: 'VG_12_34' },
    ['https://betsoft/demo?game=12&lang=EN'],
    ['https://betsoft?token=SESSION&game=12&lang=EN'],
  ],
  [
    'VIVO_GAMES',
    { gameProducer: 'TOM HORN', gameId: 'VG_12_34' },
    ['https://tomhorn/demo?lang=EN&game=12'],
    ['https://tomhorn?lobby=false&token=SESSION&lang=EN&game=12'],
  ],
  [
    'VIVO_GAMES',
    { gameProducer: 'PLATIPUS', gameId: 'VG_12_34' },
    ['https://platipus/demo?game=12&lang=EN&lobby=https%3A%2F%2Fsite%2Fgame%3Fa%3D1'],
    ['https://platipus?token=SESSION&lang=EN&game=12'],
  ],
];

it.each(TABLE)('builds the address of %s for %o', async (provider, game, demoOnPhone, realOnDesktop) => {
  expect(await requestsAndUrl(provider, game, true)).toEqual(demoOnPhone);
  TestBed.resetTestingModule();
  expect(await requestsAndUrl(provider, game, false)).toEqual(realOnDesktop);
});

it('NS7 always plays for real money with a session, at the address from the table for real money', async () => {
  const user = { token: 'SESSION', user: USER.user };
  expect(await requestsAndUrl('NS7', { gameId: 'own-1' }, true, { ...user, application: 'MOBILE' })).toEqual([
    '',
  ]);
  TestBed.resetTestingModule();
  const demo = await requestsAndUrl('NS7', { gameId: 'g7' }, true, { ...user, application: 'DESKTOP' });
  expect(demo).toEqual(['https://ns7/play?game=g7&layout=&token=SESSION&id=u-ana&lang=sr-Latn&cur=RSD']);
});

it.each([
  ['EXCELLENT', 'excellentNewVirtualGamesBaseUrlDemo', '$userUuid$ $sessionUuid$'],
  ['SMARTSOFT', 'smartSoftIFrameDemoUrl', '${userUuid} ${sessionId}'],
  ['APOLLO_GMS', 'apolloDemoUrl', '$playerId$ $authToken$'],
  ['VIVO_GAMES', 'vivoGamesBetsoftDemoUrl', '$Token$'],
  ['NS7', 'ns7VirtualGamesMobileUrl', '$playerId$'],
] as const)('a demo of %s inserts no user or session into %s: %s', async (provider, setting, address) => {
  const user = { token: 'SESSION', user: USER.user };
  const game = { gameProducer: 'BETSOFT' };
  expect(await requestsAndUrl(provider, game, true, user, { [setting]: address })).toEqual([address]);
});

const PRAGMATIC = {
  PragmaticBaseUrl: 'prag.example',
  PragmaticBaseUrlDemo: 'https://demo.example/open?symbol=',
  PragmaticUsername: 'korvan',
};
const KEY =
  'token=SESSION&symbol=g7&technology=H5&platform=WEB,MOBILE&language=sr_ME&cashierUrl=https://site/game?a=1&lobbyUrl=https://site/game?a=1';

it("builds the address of Pragmatic in the client if the operator has set the provider's host", async () => {
  expect(await requestsAndUrl('PRAG', {}, true, {}, PRAGMATIC)).toEqual([
    'https://demo.example/open?symbol=g7&lang=sr&cur=EUR&websiteUrl=https%3A%2F%2Fsite%2Fgame%3Fa%3D1&lobbyURL=https%3A%2F%2Fsite%2Fgame%3Fa%3D1',
  ]);
  TestBed.resetTestingModule();
  expect(await requestsAndUrl('PRAG', {}, false, {}, PRAGMATIC)).toEqual([
    `https://prag.example/gs2c/playGame.do?key=${encodeURIComponent(KEY)}&stylename=korvan`,
  ]);
});

it.each(['BEEFEE', 'HACKSAW', 'BELATRA'] as const)(
  'a game of %s without an address or token fails instead of showing an empty iframe',
  async (provider) => {
    const { platform, launched } = start(provider, {}, false);
    await settled();
    await vi.dynamicImportSettled();
    platform.expectOne(() => true).flush({ string: '', data: {} });
    await expect(launched).rejects.toThrow('gave no');
  },
);

it('the error for a missing token does not contain the session', async () => {
  const { platform, launched } = start('HACKSAW', {}, false);
  await settled();
  await vi.dynamicImportSettled();
  platform.expectOne(() => true).flush('', { status: 503, statusText: 'Busy' });
  await expect(launched).rejects.toEqual(new Error('/casino/hacksaw/getToken.json gave no token'));
});

it.each([
  ['if the user is still waiting', true],
  ['but not if the user has left', false],
])('EVOLUTION reports its failure itself, %s', async (_, isStillOpen) => {
  const { platform, launched, context } = start('EVOLUTION', {}, true, { isStillOpen: () => isStillOpen });
  await settled();
  await vi.dynamicImportSettled();
  platform.expectOne(() => true).flush('', { status: 503, statusText: 'Busy' });
  expect(await launched).toBeNull();
  expect(vi.mocked(context.showAlert!).mock.calls).toEqual(isStillOpen ? [['global.error']] : []);
});

it('the LIW widget starts in the page with the token, but not after the page is left', async () => {
  const library = { addWidget: vi.fn(), cleanLayOut: vi.fn() };
  vi.stubGlobal('MagicGames', library);
  const { platform, launched } = start('LIW', {}, false);
  const widget = (await launched) as GameWidget;
  const answer = async () => {
    const started = widget.start();
    await settled();
    platform.expectOne(({ url }) => url.endsWith('/casino/liw/gameToken.json')).flush({ string: 'TOKEN' });
    await started;
  };
  await answer();
  const options = { game: 'LuckySix', defaultCurrency: 'RSD', skin: 2, oddCulture: 0 };
  expect(library.addWidget).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ container: 'magicwin_container', runFrom: 1, options, UserToken: 'TOKEN' }),
  );
  widget.clear();
  expect(library.cleanLayOut).toHaveBeenCalledWith({ container: 'magicwin_container' });
  await answer();
  expect(library.addWidget).toHaveBeenCalledOnce();
});

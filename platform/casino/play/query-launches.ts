import { createHash, randomUUID } from 'node:crypto';
import { OTHER_SITE } from '../../third-party/other-site.ts';
import { GAMES } from '../games.ts';
import {
  type LaunchValues,
  type Reader,
  demo,
  exit,
  externalGameId,
  gameId,
  playMode,
  playerId,
  session,
  sessionWithNonce,
  nestedValues,
  nonceWithSession,
} from './launch-values.ts';
import { page } from './play-settings.ts';
import { CURRENCY, DEVICE, FEWER_LANGUAGES, LANGUAGE, LATIN_LANGUAGE, NULL_VALUE } from './provider-pages.ts';

/** For providers whose games are listed one by one in the settings. */
const listed = (provider: string, separator: string, more = '') =>
  GAMES.filter((game) => game.provider === provider)
    .map((game) => `${game.gameId}@${page(provider)}?gameId=${game.gameId}${more}`)
    .join(separator);

/** Key for signing the addresses of a provider's games. */
const SIGNING_KEY = randomUUID();

/** Settings of providers that get everything they need from the game's address. */
export const QUERY_SETTINGS: Readonly<Record<string, string>> = {
  aleaGamesUrlToken: listed('ALEA', '&&'),
  aleaGamePartner: 'korvan',
  portirGamesUrlToken: listed('PORTIR', ';', '&user=$user_id$'),
  elbetBaseUrl: `${OTHER_SITE}${page('ELBET')}`,
  exefeedNewVirtualGamesBaseUrl: `${page('EXEFEED')}?gameId=$gameId$`,
  exefeedNewVirtualGamesClientUUID: 'korvan',
  nsCasinoBaseUrl: `${page('NSCASINO')}?gameUuid=$gameUuid$`,
  goldenraceBaseUrl: `${page('GOLDENRACE')}?token=$token$&game=$game$&backurl=$backurl$&mode=$mode$&lang=$lang$&group=$group$&platform=$platform$`,
  goldenracePrivateKey: SIGNING_KEY,
  excellentNewVirtualGamesBaseUrlDemo: `${page('EXCELLENT')}?gameId=$gameId$&deviceType=$deviceType$&language=$language$&client=$clientName$&ccy=$ccy$`,
  excellentNewVirtualGamesBaseUrl: `${page('EXCELLENT')}?gameId=$gameId$&deviceType=$deviceType$&user=$userUuid$&session=$sessionUuid$&language=$language$&client=$clientName$&ccy=$ccy$`,
  excellentNewVirtualGamesClientUUID: 'korvan',
  scrGamingLaunchUrl: `${page('SCR_GAMING')}?gameId=$gameId$`,
  smartSoftIFrameDemoUrl: `${page('SMARTSOFT')}?game=\${gameName}&mode=\${gameMode}&return=\${returnUrl}&stop=\${stopUrl}`,
  smartSoftIFrameUrl: `${page('SMARTSOFT')}?user=\${userUuid}&session=\${sessionId}&lang=\${locale}&game=\${gameName}&mode=\${gameMode}&return=\${returnUrl}&stop=\${stopUrl}`,
  starNetBaseUrl: `${page('STARNET')}?user=\${userUuid}&session=\${sessionId}&lang=\${locale}&kiosk=\${isKiosk}&game=\${gameId}`,

  faziBaseLinkUrl: page('FAZI'),
  casinoCurrencyFormat: 'din:RSD#KM:BAM',
  leapGamesBaseUrl: page('LEAP'),
  leapDirSkinid: '12',
  kalambaBaseUrl: page('KALAMBA'),
  habaneroGamesUrl: page('HABANERO'),
  habaneroGamesBrandId: 'korvan',
  merkurGameUrl: page('MERKUR'),
  merkurCasinoId: '40',
  macawGamesBaseUrl: page('MACAW'),
  isoftbetLauncherUrl: page('ISOFTBET'),
  isoftbetLicenseeId: '99',
  wazdanGameUrl: `${page('WAZDAN')}?operator=korvan`,
  wazdanLicense: 'curacao',
  playsonBaseUrl: page('PLAYSON'),
  playsonPartnerId: 'korvan',
  casimiCasinoUrl: `${page('CASIMI')}/`,
  galaxsysGameLaunchUrl: page('GALAXSYS'),
  galaxsysOperatorId: '8',
  summusBaseGameLaunchUrl: page('SUMMUS'),
  summusSiteToken: 'korvan',
  redStoneGameLaunchUrl: `krv#${page('REDSTONE')}`,
  'virtualBettingParams.vti_frame_link.mobile': page('BET_RADAR'),
  'virtualBettingParams.clientId': '17',
  mancalaBaseUrl: page('MANCALA'),
  mancalaCasinoId: '5',

  ptGamingDemoBaseUrl: `${page('PT_GAMING')}?`,
  ptGamingBaseUrl: `${page('PT_GAMING')}?key=`,
  ptGamingStylename: 'korvan',
  korCasinoDemoBaseUrl: `${page('KOR_CASINO')}?`,
  korCasinoBaseUrl: `${page('KOR_CASINO')}?key=`,
  korCasinoUsername: 'korvan',
  spribeGamesDemoBaseUrl: `${page('SPRIBE')}/`,
  spribeGamesBaseUrl: `${page('SPRIBE')}/`,
  spribeGamesOperatorId: 'korvan',
  oryxGamesUrl: page('ORYX'),
  oryxWalletCode: 'KRV',
  ezugiDemoGamesUrl: page('EZUGI'),
  ezugiGamesUrl: page('EZUGI'),
  ezugiOperatorId: '10',
  synotGameUrl: `${page('SYNOT')}/`,
  egtDigGameServerUrl: page('EGT_DIG'),
  egtDigGameCasinoId: '3',
};

/** Addresses that contain the game in their path. It is passed on as the first value. */
export const GAME_PATHS = [
  '/ELBET/:game/index.html',
  '/ISOFTBET/99/:game',
  '/CASIMI/:game/',
  '/REDSTONE/:game/',
  '/SPRIBE/:game',
  '/ORYX/KRV/games/:game/open',
  '/SYNOT/Auto/:game/Default',
];

const KORVAN = /^korvan$/;
const UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/;
const FAZI_LANGUAGE = /^(srb|eng|mne)$/;
const DISPLAYED_CURRENCY = /^(din|EUR|KM|MKD)$/;

const sessionOrNull: Reader = (value, context) => (NULL_VALUE.test(value) ? {} : session(value, context));

const sessionWithPlayer: Reader = (value, context) => {
  const [open, player] = value.split('|');
  const data = session(open!, context);
  return data && player ? { ...data, playerId: player } : null;
};

const signature: Reader = (value, { values }) => {
  const signed = ['token', 'game', 'backurl', 'mode', 'lang', 'group', 'platform'];
  const text = signed.map((key) => values.get(key)).join('');
  return value === createHash('md5').update(`${text}${SIGNING_KEY}`).digest('hex') ? {} : null;
};

const alea = { lang: LANGUAGE, instance: /^kor\w\w$/, partner: KORVAN };
const fazi = { platform: /^mobile$/, languageCode: FAZI_LANGUAGE, lobbyUrl: exit, currency: CURRENCY };
const smartSoft = { return: exit, stop: exit };
const player = { userUuid: playerId, sessionId: session };

/** The provider has two codes for the same games. */
const leapGame: Reader = (value) => {
  const game = GAMES.find((one) => one.provider.startsWith('LEAP') && one.gameId === value);
  return game ? { game } : null;
};

const leap: readonly LaunchValues[] = [
  {
    gameID: leapGame,
    skin_id: /^12$/,
    player_id: UUID,
    language: FEWER_LANGUAGES,
    currency: CURRENCY,
    playmode: /^fun$/,
    lobby_URL: exit,
  },
  {
    gameID: leapGame,
    skin_id: /^12$/,
    player_id: playerId,
    language: FEWER_LANGUAGES,
    currency: CURRENCY,
    playmode: playMode('fun', 'real'),
    lobby_URL: exit,
    token: session,
  },
];

/** For money, a single value (`key`) contains most of the others. */
const keyValues: readonly LaunchValues[] = [
  { game: gameId, language: FEWER_LANGUAGES },
  {
    key: nestedValues({
      token: sessionWithNonce(':'),
      symbol: gameId,
      technology: /^H5$/,
      platform: /^MOBILE$/,
      language: FEWER_LANGUAGES,
      cashierUrl: exit,
      lobbyUrl: exit,
    }),
    stylename: KORVAN,
  },
];

/** For values that are sent only for logged-in users, or only on phones. */
const withAndWithout = (values: LaunchValues): readonly LaunchValues[] => [{}, values];

/** Values expected by these providers, in the format of `PROVIDER_VALUES`. */
export const QUERY_VALUES: Readonly<Record<string, readonly LaunchValues[]>> = {
  ALEA: [
    { gameId, ...alea },
    { gameId, realMode: /^real$/, sessionId: session, userUuid: playerId, ...alea },
  ],
  PORTIR: [
    { gameId, user: session },
    { gameId, user: session, client: /^kladomat$/ },
  ],
  ELBET: [
    { game: gameId, lang: /^(rs|sr|en|mk|sr_ME|ba)$/ },
    { game: gameId, token: sessionWithPlayer, lang: /^(rs|sr|en|mk|sr_ME|ba)$/ },
  ],
  EXEFEED: [
    { gameId, deviceType: DEVICE, language: FEWER_LANGUAGES, clientUuid: KORVAN, ccy: DISPLAYED_CURRENCY },
    {
      gameId,
      deviceType: DEVICE,
      userUuid: UUID,
      sessionUuid: sessionOrNull,
      language: FEWER_LANGUAGES,
      clientName: KORVAN,
      ccy: DISPLAYED_CURRENCY,
    },
  ],
  NSCASINO: [
    { gameUuid: gameId, locale: LATIN_LANGUAGE },
    { gameUuid: gameId, locale: LATIN_LANGUAGE, ...player },
  ],
  GOLDENRACE: [
    {
      token: (value, context) => session(value, context) ?? (UUID.test(value) ? {} : null),
      game: gameId,
      backurl: exit,
      mode: playMode('0', '1'),
      lang: LANGUAGE,
      group: /^master$/,
      platform: DEVICE,
      h: signature,
    },
  ],
  EXCELLENT: [
    {
      gameId,
      deviceType: /^(mobile|desktop|terminal)$/,
      language: FEWER_LANGUAGES,
      client: KORVAN,
      ccy: CURRENCY,
    },
    {
      gameId,
      deviceType: /^(mobile|desktop|terminal)$/,
      user: playerId,
      session,
      language: FEWER_LANGUAGES,
      client: KORVAN,
      ccy: CURRENCY,
    },
  ],
  SCR_GAMING: [{ gameId, user_uuid: playerId, session_id: session }],
  SMARTSOFT: [
    { game: gameId, mode: /^DEMO$/, ...smartSoft },
    { user: playerId, session, lang: /^(sr|en_GB)$/, game: gameId, mode: /^REAL$/, ...smartSoft },
  ],
  STARNET: [
    { user: /^$/, session: /^$/, lang: LANGUAGE, kiosk: /^(true|false)$/, game: gameId },
    { user: playerId, session, lang: LANGUAGE, kiosk: /^(true|false)$/, game: gameId },
  ],

  FAZI: [
    { moneyType: /^0$/, gameName: gameId, ...fazi },
    {
      token: session,
      integrationType: /^2$/,
      moneyType: /^1$/,
      gameName: gameId,
      integrationPlayerID: playerId,
      ...fazi,
    },
  ],
  LEAP: leap,
  KALAMBA: [
    { gameCode: gameId, moneyMode: /^fun$/, locale: FEWER_LANGUAGES },
    { gameCode: gameId, moneyMode: /^real$/, ...player, locale: FEWER_LANGUAGES },
  ],
  HABANERO: [
    { brandid: KORVAN, mode: /^fun$/, ifrm: /^1$/, keyname: gameId },
    {
      brandid: KORVAN,
      mode: /^real$/,
      ifrm: /^1$/,
      token: session,
      keyname: gameId,
      locale: FEWER_LANGUAGES,
    },
  ],
  MERKUR: [
    {
      casino: /^40$/,
      playerId: (value, context) => (value ? playerId(value, context) : {}),
      startToken: sessionOrNull,
      gameKey: externalGameId,
      lang: FEWER_LANGUAGES,
      gameMode: playMode('fun', 'money'),
      backUrl: exit,
    },
  ],
  MACAW: [
    { game: gameId, type: /^free$/, returnUrl: exit, locale: FEWER_LANGUAGES },
    { game: gameId, type: /^paid$/, ...player, returnUrl: exit, locale: FEWER_LANGUAGES },
  ],
  ISOFTBET: [
    { game: gameId, lang: /^(en|mk)$/, cur: CURRENCY, mode: /^0$/ },
    {
      game: gameId,
      lang: /^(en|mk)$/,
      cur: CURRENCY,
      mode: /^1$/,
      user: /./,
      uid: playerId,
      token: session,
    },
  ],
  WAZDAN: [
    {
      operator: KORVAN,
      game: gameId,
      mode: playMode('demo', 'real'),
      lang: FEWER_LANGUAGES,
      token: sessionOrNull,
      license: /^curacao$/,
      lobbyUrl: exit,
    },
  ],
  PLAYSON: [
    { gameName: gameId, platform: /^mob$/, partner: KORVAN, lang: FEWER_LANGUAGES, exit_url: exit },
    {
      gameName: gameId,
      platform: /^mob$/,
      key: session,
      partner: KORVAN,
      currency: CURRENCY,
      lang: FEWER_LANGUAGES,
      exit_url: exit,
    },
  ],
  CASIMI: [
    { game: gameId, currency: CURRENCY, language: /^(rs|en|mk|sr_ME|ba)$/ },
    { game: gameId, currency: CURRENCY, language: /^(rs|en|mk|sr_ME|ba)$/, ...player },
  ],
  GALAXSYS: withAndWithout({ token: session }).map((values) => ({
    gameId,
    playMode: playMode('demo', 'real'),
    ...values,
    displayType: /^1$/,
    deviceType: /^[12]$/,
    lang: LANGUAGE,
    operatorId: /^8$/,
    mainDomain: /^[\w.-]+$/,
  })),
  SUMMUS: withAndWithout({ playerId, sessionToken: session }).map((values) => ({
    currency: CURRENCY,
    lang: /^(sr|en|mk|ba)$/,
    gameId,
    gameMode: playMode('D', 'M'),
    lobbyUrl: exit,
    token: KORVAN,
    devicetype: DEVICE,
    ...values,
  })),
  REDSTONE: withAndWithout({ playerId, sessionId: session }).map((values) => ({
    game: gameId,
    platform: /^quarzel$/,
    op: /^krv$/,
    demo: playMode('1', '0'),
    lang: /^(sr|en|mk|ba)$/,
    currency: CURRENCY,
    ...values,
  })),
  BET_RADAR: withAndWithout({ currency: /^(rsd|bam|eur)$/ })
    .flatMap((values) => [values, { ...values, id: session }])
    .map((values) => ({ clientId: /^17$/, lang: /^(srl|en|mk)$/, product: gameId, ...values })),
  MANCALA: withAndWithout(player).map((values) => ({
    casinoId: /^5$/,
    ...values,
    gameId,
    isDemo: demo,
    locale: FEWER_LANGUAGES,
  })),

  PT_GAMING: keyValues,
  KOR_CASINO: keyValues,
  SPRIBE: [
    { game: externalGameId, currency: CURRENCY, lang: LANGUAGE },
    {
      game: externalGameId,
      user: playerId,
      token: sessionWithNonce(':'),
      lang: LANGUAGE,
      currency: CURRENCY,
      operator: KORVAN,
      return_url: exit,
    },
  ],
  ORYX: [
    { game: gameId, playMode: /^FUN$/, languageCode: /^(SR|EN|MK)$/, lobbyUrl: exit },
    {
      game: gameId,
      playMode: /^REAL$/,
      token: sessionWithNonce(':'),
      languageCode: /^(SR|EN|MK)$/,
      lobbyUrl: exit,
    },
  ],
  EZUGI: [
    {
      token: sessionWithNonce('.'),
      operatorId: /^10$/,
      clientType: /^html5$/,
      openTable: gameId,
      language: FEWER_LANGUAGES,
    },
  ],
  SYNOT: [
    { game: gameId, lang: /^(sr|en|mk|bs)$/, currency: CURRENCY, exitUrl: exit },
    { game: gameId, lang: /^(sr|en|mk|bs)$/, token: nonceWithSession, exitUrl: exit },
  ],
  EGT_DIG: withAndWithout({ mode: /^mobile$/ })
    .flatMap((values) => [values, { ...values, sessionToken: nonceWithSession, casinoId: /^3$/, playerId }])
    .map((values) => ({
      language: LANGUAGE,
      demo,
      gameKey: gameId,
      closeurl: exit,
      currencyCode: CURRENCY,
      ...values,
    })),
};

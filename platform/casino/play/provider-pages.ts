import {
  type LaunchValues,
  type Reader,
  exit,
  externalGameId,
  gameId,
  playerId,
  session,
  sessionWithNonce,
  shortGameId,
  token,
} from './launch-values.ts';

export const DEVICE = /^(mobile|desktop)$/;
export const LANGUAGE = /^(sr|en|mk|sr_ME|ba)$/;
/** For providers that don't distinguish between the variants of Serbian. */
export const FEWER_LANGUAGES = /^(sr|en|mk)$/;
export const LATIN_LANGUAGE = /^(sr-Latn|en|mk|me|bs)$/;
const LOCALE_CODE = /^(sr_RS|en_US|mk_MK|sr_ME_SR_ME|ba_BA)$/;
export const CURRENCY = /^(RSD|EUR|BAM|MKD)$/;
export const NULL_VALUE = /^null$/;

/** On phones, two values are added: the device, and the address to return to. */
const egtVariants = (values: LaunchValues): readonly LaunchValues[] => [
  values,
  { ...values, client: /^mobile$/, closeurl: exit },
];

/** Path of the game within the provider's site, ending with the game's id. */
const globalbetTarget: Reader = (value, context) =>
  /^\/web\.jsp\?skin=korvan&locale=\w+&agent=kor\w\w_(WEB|LANDBASE)(&fun=true)?&oddsformat=decimal/.test(
    value,
  )
    ? gameId(value.split('&oddsformat=decimal')[1]!, context)
    : null;

const vivoTable = {
  language: /^EN$/,
  isswitchlobby: /^false$/,
  application: /^(roulette|baccarat|blackjack)$/,
};

/**
 * Values in the addresses of each provider's games, in the expected order and format. If there are several rows,
 * the first one that matches applies: demo games have other values than games for money. For providers not
 * listed here, the platform returns the address.
 */
export const PROVIDER_VALUES: Readonly<Record<string, readonly LaunchValues[]>> = {
  HACKSAW: [
    {
      gameid: gameId,
      channel: DEVICE,
      language: LANGUAGE,
      currency: CURRENCY,
      mode: /^demo$/,
      token: NULL_VALUE,
      lobbyurl: exit,
    },
    {
      gameid: gameId,
      channel: DEVICE,
      language: LANGUAGE,
      currency: CURRENCY,
      mode: /^live$/,
      token,
      lobbyurl: exit,
    },
  ],
  APOLLO_GMS: [
    { game: gameId, mode: /^Demo$/, lang: FEWER_LANGUAGES, back: exit },
    {
      token,
      player: playerId,
      game: gameId,
      currency: CURRENCY,
      mode: /^Real$/,
      lang: FEWER_LANGUAGES,
      back: exit,
    },
  ],
  PLAYNGO: [
    { pid: /^31$/, gid: externalGameId, channel: DEVICE, lang: LOCALE_CODE, practice: /^1$/, origin: exit },
    {
      pid: /^31$/,
      gid: externalGameId,
      channel: DEVICE,
      lang: LOCALE_CODE,
      practice: /^0$/,
      origin: exit,
      ticket: token,
    },
  ],
  EGT: [
    ...egtVariants({ gameLaunchToken: token, gameId, language: FEWER_LANGUAGES }),
    ...egtVariants({
      playerId,
      defenceCode: sessionWithNonce(':'),
      portalCode: /^korvan_slots$/,
      country: /^[a-z]{2}$/,
      screenName: /./,
      language: FEWER_LANGUAGES,
      gameId,
    }),
  ],
  GLOBAL_BET: [
    { webRedirectTo: globalbetTarget },
    { login: /./, code: token, webRedirectTo: globalbetTarget },
  ],
  NS7: [
    { game: gameId, layout: /^(mob|terminal|)$/, lang: LATIN_LANGUAGE, currency: CURRENCY },
    {
      game: gameId,
      layout: /^(mob|terminal|)$/,
      token: session,
      id: playerId,
      lang: LATIN_LANGUAGE,
      currency: CURRENCY,
    },
    {
      game: gameId,
      token: session,
      id: playerId,
      player: playerId,
      lang: LATIN_LANGUAGE,
      currency: CURRENCY,
    },
  ],
  LIW: [{ game: gameId, lang: /^(sr-latn-rs|en|mk|sr_ME)$/, currency: /^(RSD|EUR|KM|MKD)$/, token }],
  VIVO_GAMES: [
    {
      token: session,
      operatorId: /^900$/,
      tableid: shortGameId,
      limitId: /^(\d+|null)$/,
      variant: /^(roul3d|bac3d|bj3d)$/,
      ...vivoTable,
      modeselection: /^3D$/,
      securedomain: /^true$/,
    },
    { funMode: /^true$/, token: NULL_VALUE, GameID: gameId },
    { funMode: /^false$/, token: session, GameID: gameId },
    { gameId: shortGameId, lang: /^EN$/ },
    { token: session, gameId: shortGameId, lang: /^EN$/ },
    { gameconfig: shortGameId, lang: /^EN$/, lobby: exit },
    { lobby: /^false$/, token: session, lang: /^EN$/, gameId: shortGameId },
  ],
};

/** For providers whose addresses the platform returns. */
export const TOKEN_ONLY: LaunchValues = { token };

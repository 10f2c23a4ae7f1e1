import { convertCurrency } from '../../core/settings/convert-currency';
import { randomUuid } from '../../tickets/random-uuid';
import { deviceOf, withQuery } from './game-address';
import type { Launch } from './launch';
import { getBetRadarGameLang, languageIn } from './provider-languages';

const THREE_LETTER_LANGUAGES: Readonly<Record<string, string>> = {
  sr: 'srb',
  es: 'spa',
  fr: 'fra',
  pt: 'por',
  sr_ME: 'mne',
  de: 'ger',
};

export const faziGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, pageAddress, parameters, token, user } = context;
  if (!demo && !(token && user)) throw new Error('The user is not logged in');
  const format = parameters.getIcParameterValue('casinoCurrencyFormat');
  return withQuery(parameters.getIcParameterValue('faziBaseLinkUrl'), {
    ...(!demo && { token, integrationType: 2 }),
    moneyType: demo ? 0 : 1,
    gameName: game.gameId,
    ...(!demo && { integrationPlayerID: user?.uuid }),
    platform: 'mobile',
    languageCode:
      THREE_LETTER_LANGUAGES[parameters.getIcParameterValue('faziCasinoLanguage') || language] ?? 'eng',
    lobbyUrl: encodeURIComponent(pageAddress),
    currency: format ? changeCurrencyFromParameter(format, currency) : currency,
  });
};

/** Returns the operator's own name for a currency. Format: "din:RSD#eur:EUR". */
function changeCurrencyFromParameter(format: string, currency: string): string {
  const names = format.split('#').map((entry) => entry.split(':'));
  return names.find(([from]) => from!.trim() === currency.trim())?.[1] ?? currency;
}

export const leapGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, pageAddress, parameters, token, user } = context;
  if (token && !user) throw new Error('There is no user record');
  return withQuery(parameters.getIcParameterValue('leapGamesBaseUrl'), {
    gameID: game.gameId,
    skin_id: parameters.getIcParameterValue('leapDirSkinid'),
    player_id: token ? user?.uuid : randomUuid(),
    language: languageIn('serbian', language),
    currency: convertCurrency(currency),
    playmode: demo ? 'fun' : 'real',
    lobby_URL: encodeURIComponent(pageAddress),
    ...(token && { token }),
  });
};

export const kalambaGame: Launch = async ({ game, demo }, { language, parameters, token, user }) => {
  if (!demo && !user) throw new Error('The user is not logged in');
  return withQuery(parameters.getIcParameterValue('kalambaBaseUrl'), {
    gameCode: game.gameId,
    moneyMode: demo ? 'fun' : 'real',
    ...(!demo && { userUuid: user?.uuid, sessionId: token }),
    locale: languageIn('serbian', language),
  });
};

export const habaneroGame: Launch = async ({ game, demo }, { language, parameters, token }) =>
  withQuery(parameters.getIcParameterValue('habaneroGamesUrl'), {
    brandid: parameters.getIcParameterValue('habaneroGamesBrandId'),
    mode: demo ? 'fun' : 'real',
    ifrm: 1,
    ...(!demo && { token }),
    keyname: game.gameId,
    ...(!demo && { locale: languageIn('serbian', language) }),
  });

export const merkurGame: Launch = async ({ game, demo }, context) => {
  const { language, pageAddress, parameters, token, user } = context;
  return withQuery(parameters.getIcParameterValue('merkurGameUrl'), {
    casino: parameters.getIcParameterValue('merkurCasinoId'),
    playerId: user?.uuid ?? '',
    startToken: token,
    gameKey: game.externalGameID,
    lang: languageIn('serbian', language),
    gameMode: demo ? 'fun' : 'money',
    backUrl: encodeURIComponent(pageAddress),
  });
};

export const macawGame: Launch = async ({ game, demo }, { language, lobbyUrl, parameters, token, user }) => {
  const paid = user && { type: 'paid', userUuid: user.uuid, sessionId: token };
  return withQuery(parameters.getIcParameterValue('macawGamesBaseUrl'), {
    game: game.gameId,
    ...(demo ? { type: 'free' } : (paid ?? { type: '' })),
    returnUrl: encodeURIComponent(lobbyUrl),
    locale: languageIn('serbian', language),
  });
};

export const iSoftbetGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, parameters, token, user } = context;
  const site = parameters.getIcParameterValue('isoftbetLauncherUrl');
  const licensee = parameters.getIcParameterValue('isoftbetLicenseeId');
  return withQuery(site && `${site}/${licensee}/${game.gameId}`, {
    lang: languageIn('english', language),
    cur: convertCurrency(currency),
    mode: demo ? 0 : 1,
    ...(!demo && token && { user: user && encodeURIComponent(user.username), uid: user?.uuid, token }),
  });
};

export const wazdanGame: Launch = async (request, context) => {
  const { baseAddress, language, lobbyRouteAddress, parameters, token } = context;
  const { game, demo, lobbyImplementation, lobbyCode } = request;
  return withQuery(parameters.getIcParameterValue('wazdanGameUrl'), {
    game: game.gameId,
    mode: demo ? 'demo' : 'real',
    lang: languageIn('serbian', language),
    token,
    license: parameters.getIcParameterValue('wazdanLicense'),
    lobbyUrl: lobbyImplementation && lobbyCode ? lobbyRouteAddress : baseAddress,
  });
};

export const playsonGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, pageAddress, parameters, token } = context;
  return withQuery(parameters.getIcParameterValue('playsonBaseUrl'), {
    gameName: game.gameId,
    platform: 'mob',
    ...(!demo && { key: token }),
    partner: parameters.getIcParameterValue('playsonPartnerId'),
    ...(!demo && { currency: convertCurrency(currency) }),
    lang: languageIn('serbian', language),
    exit_url: pageAddress,
  });
};

export const casimiGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, parameters, token, user } = context;
  const site = parameters.getIcParameterValue('casimiCasinoUrl');
  return withQuery(site && `${site}${game.gameId}/`, {
    currency: convertCurrency(currency),
    language: languageIn('rs', language),
    ...(!demo && token && { userUuid: user?.uuid, sessionId: token }),
  });
};

export const galaxsysGame: Launch = async ({ game, demo }, context) => {
  const { application, language, parameters, platformHost, token } = context;
  return withQuery(parameters.getIcParameterValue('galaxsysGameLaunchUrl'), {
    gameId: game.gameId,
    playMode: demo ? 'demo' : 'real',
    ...(token && { token }),
    displayType: 1,
    deviceType: application === 'MOBILE' ? 2 : 1,
    lang: language,
    operatorId: parameters.getIcParameterValue('galaxsysOperatorId'),
    mainDomain: platformHost,
  });
};

export const summusGame: Launch = async ({ game, demo }, context) => {
  const { application, currency, language, lobbyRouteAddress, parameters, token, user } = context;
  const siteToken = parameters.getIcParameterValue('summusSiteToken');
  if (!siteToken) throw new Error('No token is set for the site of SUMMUS');
  return withQuery(parameters.getIcParameterValue('summusBaseGameLaunchUrl'), {
    currency: convertCurrency(currency),
    lang: languageIn('montenegrin', language),
    gameId: game.gameId,
    gameMode: demo ? 'D' : 'M',
    lobbyUrl: lobbyRouteAddress,
    token: siteToken,
    devicetype: deviceOf(application),
    ...(!demo && token && { playerId: user?.uuid, sessionToken: token }),
  });
};

export const redStoneGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, parameters, token, user } = context;
  const [operator, site] = (parameters.getIcParameterValue('redStoneGameLaunchUrl') ?? '').split('#');
  return withQuery(operator && site && `${site}/${game.gameId}/`, {
    platform: 'quarzel',
    op: operator,
    demo: demo ? 1 : 0,
    lang: languageIn('montenegrin', language),
    currency: convertCurrency(currency),
    ...(!demo && token && { playerId: user?.uuid, sessionId: token }),
  });
};

const BETRADAR_CURRENCIES: Readonly<Record<string, string>> = { din: 'rsd', KM: 'bam', EUR: 'eur' };

/** With a session, the game is always played for real money, even if a demo was requested. */
export const betRadarGame: Launch = async ({ game }, { currency, language, parameters, token }) => {
  const code = BETRADAR_CURRENCIES[currency];
  return withQuery(parameters.getIcParameterValue('virtualBettingParams.vti_frame_link.mobile'), {
    clientId: parameters.getIcParameterValue('virtualBettingParams.clientId'),
    lang: getBetRadarGameLang(language),
    product: game.gameId,
    ...(code && { currency: code }),
    ...(token && { id: token }),
  });
};

export const startMancalaGame: Launch = async ({ game, demo }, { language, parameters, token, user }) =>
  withQuery(parameters.getIcParameterValue('mancalaBaseUrl'), {
    casinoId: parameters.getIcParameterValue('mancalaCasinoId'),
    ...(token && { userUuid: user?.uuid, sessionId: token }),
    gameId: game.gameId,
    isDemo: demo,
    locale: languageIn('serbian', language),
  });

import { convertCurrency } from '../../core/settings/convert-currency';
import { randomUuid } from '../../tickets/random-uuid';
import { deviceOf, fillAddress, withQuery } from './game-address';
import type { Launch } from './launch';
import { md5 } from './md5';
import { getNs7GameLang, languageIn } from './provider-languages';

/** Parses a list with a value for each game, such as "game@address;game@address". */
const createListParser = (separator: string) => (text: string | null | undefined) =>
  new Map(text?.split(separator).map((entry) => entry.split('@') as [string, string]));

const decodeAleaUrls = createListParser('&&');
const decodePortirUrls = createListParser(';');

export const aleaGame: Launch = async ({ game, demo }, { language, parameters, token, user }) => {
  const valueOf = (name: string) => parameters.getIcParameterValue(name);
  const partner = valueOf('aleaGamePartner');
  const name = decodeAleaUrls(valueOf('aleaGameName')).get(game.gameId);
  const designVersion = valueOf('aleaGameDesingVersion');
  return withQuery(decodeAleaUrls(valueOf('aleaGamesUrlToken')).get(game.gameId), {
    ...(!demo && token && { realMode: 'real', sessionId: token, userUuid: user?.uuid }),
    lang: language,
    instance: valueOf('userInstanceCode'),
    ...(partner && { partner }),
    ...(name && { game: name }),
    ...(designVersion && { designVersion }),
  });
};

/** Has no demo mode. */
export const portirGame: Launch = async ({ game }, { application, parameters, token }) => {
  if (!token) return null;
  const template = decodePortirUrls(parameters.getIcParameterValue('portirGamesUrlToken')).get(game.gameId);
  const address = fillAddress(template, { user_id: token });
  return address && application === 'KIOSK' ? `${address}&client=kladomat` : address;
};

/** Uses the operator's tables with an address for each game, if there are any. */
export const elbetGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, parameters, token, user } = context;
  const { gameId } = game;
  const player = !demo && token && user && { token: `${token}|${user.uuid}` };
  const table = parameters.getParameterValue<string>('ELBET_GAME_URL_CONFIGURATION');
  const demoTable = parameters.getParameterValue<string>('ELBET_GAME_DEMOURL_CONFIGURATION');
  if (table === null && demoTable === null) {
    const isEuro = player && currency.toUpperCase() === 'EUR';
    const site = parameters.getIcParameterValue(isEuro ? 'elbetBaseUrlEur' : 'elbetBaseUrl');
    const interval = gameId === 'lucky-balls' && parameters.getIcParameterValue('elbetInterval');
    return withQuery(site && `${site}/${gameId}/index.html`, {
      ...player,
      lang: languageIn('rs', language),
      ...(interval && { interval }),
    });
  }
  const name = languageIn('rsVariants', language);
  const lang = parameters.convertElbetTokenToLanguageMap(table)?.get(gameId)?.get(name) ?? name;
  const address = player && parameters.convertElbetTokenToMap(table)?.get(gameId);
  if (address) return withQuery(address, { ...player, lang });
  const demoAddress = parameters.convertElbetTokenToMap(demoTable)?.get(gameId);
  return demoAddress ? withQuery(demoAddress, { lang }) : null;
};

export const newExeFeedGame: Launch = async ({ game, demo }, context) => {
  const { application, currency: ccy, parameters, token, user } = context;
  const gameId = game.gameId === 'greyhound-exe' ? 'greyhound' : game.gameId;
  const address = fillAddress(parameters.getIcParameterValue('exefeedNewVirtualGamesBaseUrl'), { gameId });
  const deviceType = deviceOf(application);
  const language = languageIn('serbian', context.language);
  const client = parameters.getIcParameterValue('exefeedNewVirtualGamesClientUUID');
  return withQuery(
    address,
    user?.uuid
      ? {
          deviceType,
          userUuid: user.uuid,
          sessionUuid: demo ? null : token,
          language,
          clientName: client,
          ccy,
        }
      : { deviceType, language, clientUuid: client, ccy },
  );
};

export const nsCasinoGame: Launch = async ({ game, demo }, { language, parameters, token, user }) =>
  withQuery(fillAddress(parameters.getIcParameterValue('nsCasinoBaseUrl'), { gameUuid: game.gameId }), {
    locale: getNs7GameLang(language),
    ...(!demo && token && { userUuid: user?.uuid, sessionId: token }),
  });

/** The provider accepts only addresses that are signed with the key it shares with the operator. */
export const goldenraceGame: Launch = async ({ game, demo }, context) => {
  const { language, lobbyUrl, parameters, user } = context;
  const { gameId } = game;
  const token = context.token ?? randomUuid();
  const platform = deviceOf(context.application);
  const mode = user && !demo ? '1' : '0';
  const group = 'master';
  const address = fillAddress(parameters.getIcParameterValue('goldenraceBaseUrl'), {
    token,
    game: gameId,
    backurl: encodeURIComponent(lobbyUrl),
    platform,
    lang: language,
    mode,
    group,
  });
  const key = parameters.getIcParameterValue('goldenracePrivateKey');
  const signed = [token, gameId, lobbyUrl, mode, language, group, platform, key];
  return address && `${address}&h=${md5(signed.join(''))}`;
};

export const newExcellentGame: Launch = async ({ game, demo }, context) => {
  const { application, currency, language, parameters, token, user } = context;
  const isReal = !demo && user?.uuid;
  const setting = `excellentNewVirtualGamesBaseUrl${isReal ? '' : 'Demo'}`;
  return fillAddress(parameters.getIcParameterValue(setting), {
    gameId: game.gameId,
    deviceType: application === 'KIOSK' ? 'terminal' : deviceOf(application),
    language: languageIn('serbian', language),
    clientName: parameters.getIcParameterValue('excellentNewVirtualGamesClientUUID'),
    ccy: convertCurrency(currency),
    ...(isReal && { userUuid: user.uuid, sessionUuid: token }),
  });
};

/** Has no demo mode. */
export const scrGaming: Launch = async ({ game, demo }, { parameters, token, user }) => {
  if (demo) return null;
  const address = fillAddress(parameters.getIcParameterValue('scrGamingLaunchUrl'), { gameId: game.gameId });
  const country = parameters.getIcParameterValue('scrGamingCountryCode');
  if (!user) return address;
  return withQuery(address, {
    user_uuid: user.uuid,
    session_id: token,
    ...(country && { country_code: country }),
  });
};

export const smartSoftGame: Launch = async ({ game, demo }, context) => {
  const { language, lobbyUrl, pageAddress, parameters, token, user } = context;
  if (!demo && !token) return null;
  return fillAddress(parameters.getIcParameterValue(demo ? 'smartSoftIFrameDemoUrl' : 'smartSoftIFrameUrl'), {
    gameName: game.gameId,
    gameMode: demo ? 'DEMO' : 'REAL',
    returnUrl: lobbyUrl,
    stopUrl: pageAddress,
    ...(!demo && {
      userUuid: user?.uuid,
      sessionId: token,
      locale: ['sr_ME', 'ba'].includes(language) ? 'sr' : 'en_GB',
    }),
  });
};

/** Has no demo mode: with a session, the game is always played for real money. */
export const starNetGame: Launch = async ({ game }, { application, language, parameters, token, user }) => {
  const lottery = parameters.getIcParameterValue('starNet.six4WinnyUrl');
  if (lottery) {
    if (!user) throw new Error('The user is not logged in');
    const query = { sessionId: String(token), userUuid: user.uuid, locale: language };
    return `${lottery}?${new URLSearchParams(query)}`;
  }
  return fillAddress(parameters.getIcParameterValue('starNetBaseUrl'), {
    userUuid: user?.uuid ?? '',
    sessionId: token ?? '',
    locale: language,
    isKiosk: application === 'KIOSK',
    gameId: game.gameId,
  });
};

import { convertCurrency } from '../../core/settings/convert-currency';
import { randomUuid } from '../../tickets/random-uuid';
import { withQuery } from './game-address';
import type { Launch } from './launch';
import { languageIn } from './provider-languages';

/** These providers require a token that is unique for each start: the session with a random UUID. */
const freshToken = (token: string | null) => `${token}:${randomUuid()}`;

/**
 * For real money, these providers take all parameters as one encoded text, appended to the operator's address.
 */
const launchWithEncodedQuery =
  (site: string, demoSite: string, style: string): Launch =>
  async ({ game, demo }, context) => {
    const { pageAddress, parameters, token } = context;
    const address = parameters.getIcParameterValue(demo ? demoSite : site);
    const language = languageIn('serbian', context.language);
    if (!address) return null;
    if (demo) return `${address}game=${game.gameId}&language=${language}`;
    const player = `token=${freshToken(token)}&symbol=${game.gameId}&technology=H5&platform=MOBILE`;
    const query = `${player}&language=${language}&cashierUrl=${pageAddress}&lobbyUrl=${pageAddress}`;
    return `${address}${encodeURIComponent(query)}&stylename=${parameters.getIcParameterValue(style)}`;
  };

export const ptGamingCasinoGame = launchWithEncodedQuery(
  'ptGamingBaseUrl',
  'ptGamingDemoBaseUrl',
  'ptGamingStylename',
);
export const korCasinoGame = launchWithEncodedQuery(
  'korCasinoBaseUrl',
  'korCasinoDemoBaseUrl',
  'korCasinoUsername',
);

export const spribeGame: Launch = async ({ game, demo }, context) => {
  const { language: lang, lobbyUrl, parameters, token, user } = context;
  const currency = convertCurrency(context.currency);
  const site = parameters.getIcParameterValue(demo ? 'spribeGamesDemoBaseUrl' : 'spribeGamesBaseUrl');
  const address = site && `${site}${game.externalGameID}`;
  if (demo) return withQuery(address, { currency, lang });
  if (!user) throw new Error('The user is not logged in');
  return withQuery(address, {
    user: user.uuid,
    token: freshToken(token),
    lang,
    currency,
    operator: parameters.getIcParameterValue('spribeGamesOperatorId'),
    return_url: encodeURIComponent(lobbyUrl),
  });
};

export const oryxGame: Launch = async ({ game, demo }, context) => {
  const { language, parameters, siteLobbyAddress, token } = context;
  const site = parameters.getIcParameterValue('oryxGamesUrl');
  const wallet = parameters.getIcParameterValue('oryxWalletCode');
  return withQuery(site && wallet && `${site}/${wallet}/games/${game.gameId}/open`, {
    playMode: demo ? 'FUN' : 'REAL',
    ...(!demo && { token: freshToken(token) }),
    languageCode: languageIn('serbian', language).toUpperCase(),
    lobbyUrl: siteLobbyAddress,
  });
};

export const ezugiGame: Launch = async ({ game, demo }, { language, parameters, token }) =>
  demo
    ? (parameters.getIcParameterValue('ezugiDemoGamesUrl') ?? null)
    : withQuery(parameters.getIcParameterValue('ezugiGamesUrl'), {
        token: `${token}.${randomUuid()}`,
        operatorId: parameters.getIcParameterValue('ezugiOperatorId'),
        clientType: 'html5',
        openTable: game.gameId,
        language: languageIn('serbian', language),
      });

export const synotGame: Launch = async ({ game, demo }, context) => {
  const { currency, language, lobbyRouteAddress, parameters, token } = context;
  const site = parameters.getIcParameterValue('synotGameUrl');
  return withQuery(site && `${site}Auto/${game.gameId}/Default`, {
    lang: languageIn('synot', language),
    ...(demo ? { currency: convertCurrency(currency) } : { token: `${randomUuid()}:${token}` }),
    exitUrl: lobbyRouteAddress,
  });
};

export const egtDigGame: Launch = async ({ game, demo }, context) => {
  const { application, currency, language, lobbyRouteAddress, parameters, token, user } = context;
  return withQuery(parameters.getIcParameterValue('egtDigGameServerUrl'), {
    language,
    demo,
    gameKey: game.gameId,
    closeurl: lobbyRouteAddress,
    currencyCode: convertCurrency(currency),
    ...(application === 'MOBILE' && { mode: 'mobile' }),
    ...(!demo &&
      user && {
        sessionToken: `${randomUuid()}:${token}`,
        casinoId: parameters.getIcParameterValue('egtDigGameCasinoId'),
        playerId: user.uuid,
      }),
  });
};

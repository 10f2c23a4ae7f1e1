import { pathOf } from '../../core/requests/path-of';
import { responseOf } from '../../core/session/response-of';
import { convertCurrency } from '../../core/settings/convert-currency';
import type { ParameterUtils } from '../../core/settings/parameter-utils';
import { randomUuid } from '../../tickets/random-uuid';
import type { CasinoGame } from '../games/casino-game';
import { deviceOf, fillAddress, requireAddress, withQuery } from './game-address';
import type { Launch, LaunchContext } from './launch';
import { getGlobalbetLocale, languageIn } from './provider-languages';

interface TokenResponse {
  readonly string?: string;
}

/** Requests the provider's token for one start. Rejects if there is none. */
async function fetchToken(
  provider: 'apollo' | 'globalbet' | 'hacksaw' | 'playNGo',
  { api, token }: LaunchContext,
): Promise<string> {
  const path = pathOf`/casino/${provider}/getToken.json`;
  const request = api.post<TokenResponse>(path, {}, { sessionId: token });
  // The original error would be logged with its address, which contains the session.
  const response = await responseOf(request).catch(() => null);
  if (!response?.string) throw new Error(`${path} gave no token`);
  return response.string;
}

export const hacksawGame: Launch = async ({ game, demo }, context) =>
  fillAddress(context.parameters.getIcParameterValue('hacksawIframeUrl'), {
    gameId: game.gameId,
    channel: deviceOf(context.application),
    lang: context.language,
    curr: convertCurrency(context.currency),
    mode: demo ? 'demo' : 'live',
    token: demo ? null : await fetchToken('hacksaw', context),
    lobbyUrl: context.lobbyUrl,
  });

export const apolloCasinoGames: Launch = async ({ game, demo }, context) => {
  const { currency, language, lobbyUrl, parameters, user } = context;
  return fillAddress(parameters.getIcParameterValue(demo ? 'apolloDemoUrl' : 'apolloRealMoneyUrl'), {
    gameName: game.gameId,
    mode: demo ? 'Demo' : 'Real',
    lang: languageIn('serbian', language),
    backUrl: encodeURIComponent(lobbyUrl),
    ...(!demo && {
      authToken: await fetchToken('apollo', context),
      playerId: user?.uuid,
      currency: convertCurrency(currency),
    }),
  });
};

export const playNGoGame: Launch = async ({ game, demo }, context) => {
  const { application, language, pageAddress, parameters, user } = context;
  const address = fillAddress(parameters.getIcParameterValue('playNGoIframeUrl'), {
    pid: parameters.getIcParameterValue('playNGoIntegrationPID'),
    gid: game.externalGameID,
    channel: deviceOf(application),
    lang: getGlobalbetLocale(language),
    practice: demo ? '1' : '0',
    origin: pageAddress,
  });
  if (demo || !user) return address;
  return `${address}&ticket=${await fetchToken('playNGo', context)}`;
};

export const egtGame: Launch = async ({ game, demo }, context) => {
  const { application, lobbyRouteAddress, parameters, token, user } = context;
  const language = languageIn('serbian', context.language);
  const phone = application === 'MOBILE' && { client: 'mobile', closeurl: lobbyRouteAddress };
  if (demo) {
    const gameLaunchToken = await getEGTDemoToken(game.gameId, context);
    const server = parameters.getIcParameterValue('egtFreeGameServerURL');
    return withQuery(server, { gameLaunchToken, gameId: game.gameId, language, ...phone });
  }
  if (!user) throw new Error('The user is not logged in');
  return withQuery(parameters.getIcParameterValue('egtGameServerUrl'), {
    playerId: user.uuid,
    defenceCode: `${token}:${randomUuid()}`,
    portalCode: getPortalCode(game, parameters),
    country: (user.country || parameters.getIcParameterValue('egtGameDefaultCountry'))?.toLowerCase(),
    // Chosen by the user, so it may contain any character.
    screenName: encodeURIComponent(user.nickname || 'player'),
    language,
    gameId: game.gameId,
    ...phone,
  });
};

async function getEGTDemoToken(gameId: string, { api }: LaunchContext): Promise<string> {
  const response = await responseOf(
    api.postForm<TokenResponse>('/casino/egt/demoGameToken.json', { gameId }),
  );
  if (!response.string) throw new Error('The platform gave no token for a demo of EGT');
  return response.string;
}

/**
 * Returns the portal code of a game. Format: "Game A,Game B;code#Game C;other code". The first entry with the
 * game counts.
 */
function getPortalCode({ gameName }: CasinoGame, parameters: ParameterUtils): string | null {
  const table = parameters.getParameterValue<string>('VUDO_EGT_PORTAL_CODE_AND_NAME_OF_GAMES') ?? '';
  const entries = table.split('#').map((entry) => entry.split(';'));
  const own = entries.find(([names]) => names!.split(',').includes(gameName))?.[1];
  return own || parameters.getParameterValue<string>('VUDO_EGT_GAMES_PORTAL_CODE');
}

export const globalbetGame: Launch = async ({ game, demo }, context) => {
  const { application, language, parameters, scripts, user } = context;
  const valueOf = (name: string) => parameters.getIcParameterValue(name);
  const site = requireAddress(valueOf('globalbetIFrameUrl'));
  const target = fillAddress(valueOf('globalbetIFrameSubUrl'), {
    skin: valueOf('globalbetIFrameSkin') ?? '',
    appropriateJsp: valueOf('globalbetIFrameAppropriateJsp'),
    locale: getGlobalbetLocale(language),
    agent: `${valueOf('userInstanceCode')}${application === 'KIOSK' ? '_LANDBASE' : '_WEB'}`,
  });
  // The provider expects the game's id directly after this value.
  const odds = game.gameId && `&oddsformat=decimal${game.gameId}`;
  let login = '';
  let mode = '&fun=true';
  if (!demo && user) {
    const code = await fetchToken('globalbet', context);
    login = `login=${encodeURIComponent(user.username)}&code=${code}&`;
    mode = '';
  }
  const address = `${site}${login}webRedirectTo=${encodeURIComponent(target + mode + odds)}`;
  void scripts.loadGlobalbetScript(address);
  return address;
};

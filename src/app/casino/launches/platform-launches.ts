import { type Observable, map } from 'rxjs';
import type { Fields } from '../../core/requests/uri-parameters';
import { responseOf } from '../../core/session/response-of';
import { convertCurrency } from '../../core/settings/convert-currency';
import { requireAddress } from './game-address';
import type { Launch } from './launch';
import { getBelatraLocale } from './provider-languages';

/** Requests the address of a game from the platform, which returns it in the given field. */
async function fetchAddress(
  request: Observable<Readonly<Record<string, string | undefined>>>,
  field = 'string',
): Promise<string> {
  const address = (await responseOf(request))[field];
  if (!address) throw new Error('The platform gave no address for this game');
  return address;
}

export const tangenteGame: Launch = async ({ game, demo }, { api, parameters }) =>
  fetchAddress(
    api.postForm('/casino/tangenteGame.json', {
      operatorId: parameters.getIcParameterValue('tangenteGameOperatorId'),
      gameId: game.gameId,
      platform: 'GPL_MOBILE',
      demo,
    }),
  );

export const beefeeGame: Launch = async ({ game, demo }, { api }) =>
  fetchAddress(api.postForm('/casino/beefeeGameUrl.json', { gameId: game.gameId, platform: 'MOBILE', demo }));

export const gameartGame: Launch = async ({ game, demo }, { api }) =>
  fetchAddress(api.get('/gameart/gameUrl.json', { gameId: game.gameId, demo }), 'response');

export const slotegratorGame: Launch = async ({ game, demo }, { api, pageAddress }) =>
  fetchAddress(
    api.postForm('/casino/slotegrator/gameUrl.json', {
      gameId: game.gameId,
      returnUrl: pageAddress,
      demo,
      lobbyData: game.selectedLimitId ?? 'null',
    }),
    'url',
  );

export const evoplayGame: Launch = async ({ game, demo }, { api, pageAddress }) =>
  fetchAddress(
    api.postForm('/casino/evoplay/gameUrl.json', { gameId: game.gameId, demo, lobbyUrl: pageAddress }),
  );

export const synotIntGame: Launch = async ({ game, demo }, { api }) =>
  fetchAddress(api.postForm('/casino/synot-int/gameStart.json', { gameId: game.gameId, demo }));

export const _7mojosGame: Launch = async ({ game, demo }, { api, pageAddress }) =>
  fetchAddress(
    api.postForm('/casino/7mojos/launchUrl.json', {
      gameToken: game.gameId,
      isDemo: demo,
      lobbyUrl: pageAddress,
    }),
  );

export const greentubeGame: Launch = async ({ game, demo }, { api, application, lobbyRouteAddress }) =>
  fetchAddress(
    api.postForm('/casino/greentube/launchUrl.json', {
      gameId: game.gameId,
      isDemo: demo,
      lobbyUrl: lobbyRouteAddress,
      platform: application === 'MOBILE' ? 'mobile-device' : 'desktop',
      cashierUrl: '',
    }),
  );

const launchEvolution: Launch = async ({ game, demo }, context) => {
  const { api, cashierAddress, isNative, language, pageAddress, parameters } = context;
  const responsibleGamingPage = parameters.getIcParameterValue('externalLinks.responsibleBetting');
  return fetchAddress(
    api.postForm('/casino/evolution/gameUrl.json', {
      tableId: game.gameId,
      gameCategory: game.externalGameID ?? 'null',
      platform: isNative ? 'MOBILE_DEVICE' : 'MOBILE_WEB',
      demo,
      lobbyUrl: pageAddress,
      cashierUrl: cashierAddress,
      responsibleGamingUrl: responsibleGamingPage?.replace('$lang$', () => language) ?? 'null',
      isLobby: game.type.value === 'pl',
    }),
    'entryEmbedded',
  );
};

/** Shows an alert itself if the start fails. */
export const evolutionGame: Launch = async (request, context) => {
  try {
    return await launchEvolution(request, context);
  } catch (error) {
    console.warn('Could not start the game:', error);
    if (request.isStillOpen()) context.showAlert('global.error');
    return null;
  }
};

const launchPragmatic: Launch = async ({ game, demo }, { api, siteLobbyAddress }) =>
  fetchAddress(
    api.postForm('/casino/pragmatic/launchUrl.json', {
      gameId: game.gameId,
      isDemo: demo,
      lobbyUrl: siteLobbyAddress,
      rcCloseUrl: siteLobbyAddress,
      cashierUrl: '',
    }),
  );

/** Requests the address from the platform, unless the operator has set the provider's host. */
export const pragmaticGame: Launch = async (request, context) => {
  const { game, demo } = request;
  const { language, pageAddress, parameters, token, isMobileDevice } = context;
  const host = parameters.getIcParameterValue('PragmaticBaseUrl');
  if (host == null) return launchPragmatic(request, context);
  const back = encodeURIComponent(pageAddress);
  if (demo) {
    const address = requireAddress(parameters.getIcParameterValue('PragmaticBaseUrlDemo')) + game.gameId;
    return `${address}&lang=${language}&cur=EUR&websiteUrl=${back}&lobbyURL=${back}`;
  }
  const returnParameters = isMobileDevice ? '' : `&cashierUrl=${pageAddress}&lobbyUrl=${pageAddress}`;
  const key = `token=${token}&symbol=${game.gameId}&technology=H5&platform=WEB,MOBILE&language=${language}${returnParameters}`;
  const style = parameters.getIcParameterValue('PragmaticUsername');
  const address = `https://${host}/gs2c/playGame.do?key=${encodeURIComponent(key)}`;
  return style ? `${address}&stylename=${style}` : address;
};

interface BelatraResponse {
  readonly data?: { readonly launch_options?: { readonly game_url?: string } };
}

export const belatraGame: Launch = async ({ game, demo }, context) => {
  const { api, cashierAddress, language, lobbyUrl, parameters, token, user } = context;
  if (!demo && !user) throw new Error('The user is not logged in');
  const body = { casino_id: parameters.getIcParameterValue('belatraCasinoId'), game: game.gameId };
  const player = { id: user?.uuid, wallet_userUuid: user?.uuid, wallet_sessionId: token };
  const response = api.post<BelatraResponse>(
    `/casino/belatra/${demo ? 'demolaunchUrl' : 'launchUrl'}.json`,
    demo
      ? { ...body, urls: { return_url: lobbyUrl } }
      : {
          ...body,
          urls: { return_url: lobbyUrl, deposit_url: cashierAddress },
          locale: getBelatraLocale(language),
          user: player,
        },
    {},
    { headers: { 'Content-Type': 'application/json; charset=UTF-8' } },
  );
  return fetchAddress(response.pipe(map(({ data }) => data?.launch_options ?? {})), 'game_url');
};

export const endorphinaGame: Launch = async ({ game, demo }, context) => {
  const { api, currency, lobbyRouteAddress: exitUrl, parameters } = context;
  const valueOf = (name: string) => parameters.getIcParameterValue(name);
  const query: Fields = demo
    ? { game: game.gameId, exitUrl, demoGameUrl: valueOf('endorphinaDemoGameServerUrl') }
    : {
        game: game.gameId,
        currency: convertCurrency(currency),
        // The setting is URL-encoded.
        gameUrl: decodeURIComponent(valueOf('endorphinaGameUrl') ?? ''),
        nodeId: valueOf('endorphinaNodeId'),
        exitUrl,
        profile: valueOf('endorphinaProfile'),
      };
  return fetchAddress(api.post(`/casino/endorphina/${demo ? 'createDemoUrl' : 'getToken'}.json`, {}, query));
};

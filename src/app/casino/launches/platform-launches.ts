import type { Observable } from 'rxjs';
import type { Fields } from '../../core/requests/uri-parameters';
import { responseOf } from '../../core/session/response-of';
import { convertCurrency } from '../../core/settings/convert-currency';
import { requireAddress } from './game-address';
import type { Launch, LaunchRequest, LaunchContext } from './launch';
import { getBelatraLocale } from './provider-languages';

type FromRequest<Result> = (request: LaunchRequest, context: LaunchContext) => Result;

/**
 * Creates the launch of a game whose address comes from the platform: `sendRequest` sends the request, `addressIn`
 * reads the response.
 */
const launchFromResponse =
  <Answer>(
    sendRequest: FromRequest<Observable<Answer>>,
    addressIn: (answer: Answer) => string | undefined,
  ): Launch =>
  async (request, context) => {
    const address = addressIn(await responseOf(sendRequest(request, context)));
    if (!address) throw new Error(`The platform gave no address for a game of ${request.game.provider}`);
    return address;
  };

type StringFields = Readonly<Record<string, string>>;

const launchFromForm = (path: string, values: FromRequest<Fields>, field = 'string') =>
  launchFromResponse<StringFields>(
    (request, context) => context.api.postForm(path, values(request, context)),
    (answer) => answer[field],
  );

export const tangenteGame = launchFromForm('/casino/tangenteGame.json', ({ game, demo }, { parameters }) => ({
  operatorId: parameters.getIcParameterValue('tangenteGameOperatorId'),
  gameId: game.gameId,
  platform: 'GPL_MOBILE',
  demo,
}));

export const beefeeGame = launchFromForm('/casino/beefeeGameUrl.json', ({ game, demo }) => ({
  gameId: game.gameId,
  platform: 'MOBILE',
  demo,
}));

export const gameartGame = launchFromResponse<StringFields>(
  ({ game, demo }, { api }) => api.get('/gameart/gameUrl.json', { gameId: game.gameId, demo }),
  ({ response }) => response,
);

export const slotegratorGame = launchFromForm(
  '/casino/slotegrator/gameUrl.json',
  ({ game, demo }, { pageAddress }) => ({
    gameId: game.gameId,
    returnUrl: pageAddress,
    demo,
    lobbyData: game.selectedLimitId ?? 'null',
  }),
  'url',
);

export const evoplayGame = launchFromForm(
  '/casino/evoplay/gameUrl.json',
  ({ game, demo }, { pageAddress }) => ({
    gameId: game.gameId,
    demo,
    lobbyUrl: pageAddress,
  }),
);

export const synotIntGame = launchFromForm('/casino/synot-int/gameStart.json', ({ game, demo }) => ({
  gameId: game.gameId,
  demo,
}));

export const _7mojosGame = launchFromForm(
  '/casino/7mojos/launchUrl.json',
  ({ game, demo }, { pageAddress }) => ({
    gameToken: game.gameId,
    isDemo: demo,
    lobbyUrl: pageAddress,
  }),
);

export const greentubeGame = launchFromForm(
  '/casino/greentube/launchUrl.json',
  ({ game, demo }, context) => ({
    gameId: game.gameId,
    isDemo: demo,
    lobbyUrl: context.lobbyRouteAddress,
    platform: context.application === 'MOBILE' ? 'mobile-device' : 'desktop',
    cashierUrl: '',
  }),
);

const launchEvolution = launchFromForm(
  '/casino/evolution/gameUrl.json',
  ({ game, demo }, { cashierAddress, language, pageAddress, parameters, isNative }) => ({
    tableId: game.gameId,
    gameCategory: game.externalGameID ?? 'null',
    platform: isNative ? 'MOBILE_DEVICE' : 'MOBILE_WEB',
    demo,
    lobbyUrl: pageAddress,
    cashierUrl: cashierAddress,
    responsibleGamingUrl:
      parameters.getIcParameterValue('externalLinks.responsibleBetting')?.replace('$lang$', () => language) ??
      'null',
    isLobby: game.type.value === 'pl',
  }),
  'entryEmbedded',
);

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

const launchPragmatic = launchFromForm(
  '/casino/pragmatic/launchUrl.json',
  ({ game, demo }, { siteLobbyAddress }) => ({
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

export const belatraGame = launchFromResponse<BelatraResponse>(
  ({ game, demo }, { api, cashierAddress, language, lobbyUrl, parameters, token, user }) => {
    if (!demo && !user) throw new Error('The user is not logged in');
    const body = { casino_id: parameters.getIcParameterValue('belatraCasinoId'), game: game.gameId };
    const player = { id: user?.uuid, wallet_userUuid: user?.uuid, wallet_sessionId: token };
    return api.post(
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
  },
  ({ data }) => data?.launch_options?.game_url,
);

export const endorphinaGame = launchFromResponse<StringFields>(
  ({ game, demo }, { api, currency, lobbyRouteAddress: exitUrl, parameters }) => {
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
    return api.post(`/casino/endorphina/${demo ? 'createDemoUrl' : 'getToken'}.json`, {}, query);
  },
  ({ string }) => string,
);

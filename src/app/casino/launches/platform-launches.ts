import type { Observable } from 'rxjs';
import type { Fields } from '../../core/requests/uri-parameters';
import { answerOf } from '../../core/session/answer-of';
import { convertCurrency } from '../../core/settings/convert-currency';
import { siteFrom } from './game-address';
import type { Launch, LaunchRequest, LaunchSurroundings } from './launch';
import { getBelatraLocale } from './provider-languages';

type Of<Result> = (request: LaunchRequest, around: LaunchSurroundings) => Result;

/**
 * Creates the launch of a game whose address comes from the platform: `ask` sends the request, `addressIn` reads
 * the response.
 */
const given =
  <Answer>(ask: Of<Observable<Answer>>, addressIn: (answer: Answer) => string | undefined): Launch =>
  async (request, around) => {
    const address = addressIn(await answerOf(ask(request, around)));
    if (!address) throw new Error(`The platform gave no address for a game of ${request.game.provider}`);
    return address;
  };

type Texts = Readonly<Record<string, string>>;

const asked = (path: string, values: Of<Fields>, field = 'string') =>
  given<Texts>(
    (request, around) => around.api.postForm(path, values(request, around)),
    (answer) => answer[field],
  );

export const tangenteGame = asked('/casino/tangenteGame.json', ({ game, demo }, { parameters }) => ({
  operatorId: parameters.getIcParameterValue('tangenteGameOperatorId'),
  gameId: game.gameId,
  platform: 'GPL_MOBILE',
  demo,
}));

export const beefeeGame = asked('/casino/beefeeGameUrl.json', ({ game, demo }) => ({
  gameId: game.gameId,
  platform: 'MOBILE',
  demo,
}));

export const gameartGame = given<Texts>(
  ({ game, demo }, { api }) => api.get('/gameart/gameUrl.json', { gameId: game.gameId, demo }),
  ({ response }) => response,
);

export const slotegratorGame = asked(
  '/casino/slotegrator/gameUrl.json',
  ({ game, demo }, { pageAddress }) => ({
    gameId: game.gameId,
    returnUrl: pageAddress,
    demo,
    lobbyData: game.selectedLimitId ?? 'null',
  }),
  'url',
);

export const evoplayGame = asked('/casino/evoplay/gameUrl.json', ({ game, demo }, { pageAddress }) => ({
  gameId: game.gameId,
  demo,
  lobbyUrl: pageAddress,
}));

export const synotIntGame = asked('/casino/synot-int/gameStart.json', ({ game, demo }) => ({
  gameId: game.gameId,
  demo,
}));

export const _7mojosGame = asked('/casino/7mojos/launchUrl.json', ({ game, demo }, { pageAddress }) => ({
  gameToken: game.gameId,
  isDemo: demo,
  lobbyUrl: pageAddress,
}));

export const greentubeGame = asked('/casino/greentube/launchUrl.json', ({ game, demo }, around) => ({
  gameId: game.gameId,
  isDemo: demo,
  lobbyUrl: around.lobbyRouteAddress,
  platform: around.application === 'MOBILE' ? 'mobile-device' : 'desktop',
  cashierUrl: '',
}));

const askedEvolution = asked(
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
export const evolutionGame: Launch = async (request, around) => {
  try {
    return await askedEvolution(request, around);
  } catch (error) {
    console.warn('The game did not start:', error);
    if (request.isWanted()) around.showAlert('global.error');
    return null;
  }
};

const askedPragmatic = asked('/casino/pragmatic/launchUrl.json', ({ game, demo }, { siteLobbyAddress }) => ({
  gameId: game.gameId,
  isDemo: demo,
  lobbyUrl: siteLobbyAddress,
  rcCloseUrl: siteLobbyAddress,
  cashierUrl: '',
}));

/** Requests the address from the platform, unless the operator has set the provider's host. */
export const pragmaticGame: Launch = async (request, around) => {
  const { game, demo } = request;
  const { language, pageAddress, parameters, token, isMobileDevice } = around;
  const host = parameters.getIcParameterValue('PragmaticBaseUrl');
  if (host == null) return askedPragmatic(request, around);
  const back = encodeURIComponent(pageAddress);
  if (demo) {
    const address = siteFrom(parameters.getIcParameterValue('PragmaticBaseUrlDemo')) + game.gameId;
    return `${address}&lang=${language}&cur=EUR&websiteUrl=${back}&lobbyURL=${back}`;
  }
  const ways = isMobileDevice ? '' : `&cashierUrl=${pageAddress}&lobbyUrl=${pageAddress}`;
  const key = `token=${token}&symbol=${game.gameId}&technology=H5&platform=WEB,MOBILE&language=${language}${ways}`;
  const style = parameters.getIcParameterValue('PragmaticUsername');
  const address = `https://${host}/gs2c/playGame.do?key=${encodeURIComponent(key)}`;
  return style ? `${address}&stylename=${style}` : address;
};

interface BelatraAnswer {
  readonly data?: { readonly launch_options?: { readonly game_url?: string } };
}

export const belatraGame = given<BelatraAnswer>(
  ({ game, demo }, { api, cashierAddress, language, lobbyUrl, parameters, token, user }) => {
    if (!demo && !user) throw new Error('Nobody is logged in');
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

export const endorphinaGame = given<Texts>(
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

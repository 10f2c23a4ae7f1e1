import { type Values, fillAddress } from './game-address';
import type { Launch, LaunchRequest, LaunchContext } from './launch';

const LANGUAGE = 'EN';
/** The provider's own operator id and token for demos. */
const DEMO_OPERATOR = 4542;
const DEMO_TOKEN = 'QVR7391-5';

const VARIANTS: Readonly<Record<string, string>> = {
  roulette: 'roul3d',
  baccarat: 'bac3d',
  blackjack: 'bj3d',
};
const APPLICATIONS = ['roulette', 'baccarat', 'blackjack', 'casinoholdem'];

const getVariant = (name: string) => VARIANTS[name];
const getApplication = (name: string) => APPLICATIONS.find((one) => name.toLowerCase().includes(one)) ?? null;

type GameDetails = Pick<LaunchContext, 'token' | 'pageAddress'> & {
  readonly gameId: string;
  readonly shortId: string | undefined;
};

/** A setting that contains an address, and the values for its placeholders. */
interface AddressTemplate {
  readonly setting: string;
  readonly values: (details: GameDetails) => Values;
}

/** Studios whose slots are integrated through this provider. */
const STUDIOS: Readonly<Record<string, { readonly demo: AddressTemplate; readonly real: AddressTemplate }>> =
  {
    SPINOMENAL: {
      demo: {
        setting: 'vivoGamesSpinomenalUrl',
        values: ({ gameId }) => ({ funMode: true, token: null, GameID: gameId }),
      },
      real: {
        setting: 'vivoGamesSpinomenalUrl',
        values: ({ gameId, token }) => ({ funMode: false, token, GameID: gameId }),
      },
    },
    BETSOFT: {
      demo: {
        setting: 'vivoGamesBetsoftDemoUrl',
        values: ({ shortId }) => ({ gameId: shortId, lang: LANGUAGE }),
      },
      real: {
        setting: 'vivoGamesBetsoftUrl',
        values: ({ shortId, token }) => ({ Token: token, GameID: shortId, lang: LANGUAGE }),
      },
    },
    'TOM HORN': {
      demo: {
        setting: 'vivoGamesTomHornDemoUrl',
        values: ({ shortId }) => ({ lang: LANGUAGE, gameID: shortId }),
      },
      real: {
        setting: 'vivoGamesTomHornUrl',
        values: ({ shortId, token }) => ({ lobby: false, Token: token, lang: LANGUAGE, GameID: shortId }),
      },
    },
    PLATIPUS: {
      demo: {
        setting: 'vivoGamesPlatipusDemoUrl',
        values: ({ shortId, pageAddress }) => ({
          gameconfig: shortId,
          lang: LANGUAGE,
          lobby: encodeURIComponent(pageAddress),
        }),
      },
      real: {
        setting: 'vivoGamesPlatipusUrl',
        values: ({ shortId, token }) => ({ token, lang: LANGUAGE, gameconfig: shortId }),
      },
    },
  };

export const vivoGame: Launch = async (request, context) => {
  const { gameId, gameProducer } = request.game;
  if (!request.demo && !context.token) throw new Error('The user is not logged in');
  const studio = Object.hasOwn(STUDIOS, gameProducer ?? '') && STUDIOS[gameProducer!];
  if (!studio) return liveTableAddress(request, context);
  const { setting, values } = request.demo ? studio.demo : studio.real;
  const details = { ...context, gameId, shortId: gameId.split('_')[1] };
  return fillAddress(context.parameters.getIcParameterValue(setting), values(details));
};

function liveTableAddress({ game, demo }: LaunchRequest, { parameters, token }: LaunchContext): string {
  const valueOf = (name: string) => parameters.getIcParameterValue(name);
  const name = game.externalGameID ?? '';
  const application = getApplication(name);
  return fillAddress(valueOf('vivoGamesGameUrl'), {
    token: demo ? valueOf('vivoLiveGamesDemoToken') || DEMO_TOKEN : token,
    operatorId: demo ? DEMO_OPERATOR : valueOf('vivoGamesOperatorId'),
    tableid: game.gameId.split('_').at(-1),
    limitId: game.selectedLimitId,
    variant: getVariant(name),
    language: LANGUAGE,
    isswitchlobby: false,
    Application: demo ? application : `${application}&modeselection=3D&securedomain=true`,
  });
}

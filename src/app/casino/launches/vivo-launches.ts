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

export const vivoGame: Launch = async (request, context) => {
  const { game, demo } = request;
  const { pageAddress, parameters, token } = context;
  if (!demo && !token) throw new Error('The user is not logged in');
  const fill = (setting: string, values: Values) =>
    fillAddress(parameters.getIcParameterValue(setting), values);
  const shortId = game.gameId.split('_')[1];
  const lang = LANGUAGE;
  // Slots of studios that are integrated through this provider. Each address has its own names for the values.
  switch (game.gameProducer) {
    case 'SPINOMENAL':
      return fill('vivoGamesSpinomenalUrl', {
        funMode: demo,
        token: demo ? null : token,
        GameID: game.gameId,
      });
    case 'BETSOFT':
      return demo
        ? fill('vivoGamesBetsoftDemoUrl', { gameId: shortId, lang })
        : fill('vivoGamesBetsoftUrl', { Token: token, GameID: shortId, lang });
    case 'TOM HORN':
      return demo
        ? fill('vivoGamesTomHornDemoUrl', { gameID: shortId, lang })
        : fill('vivoGamesTomHornUrl', { lobby: false, Token: token, GameID: shortId, lang });
    case 'PLATIPUS':
      return demo
        ? fill('vivoGamesPlatipusDemoUrl', {
            gameconfig: shortId,
            lobby: encodeURIComponent(pageAddress),
            lang,
          })
        : fill('vivoGamesPlatipusUrl', { token, gameconfig: shortId, lang });
    default:
      return liveTableAddress(request, context);
  }
};

function liveTableAddress({ game, demo }: LaunchRequest, { parameters, token }: LaunchContext): string {
  const valueOf = (name: string) => parameters.getIcParameterValue(name);
  const name = game.externalGameID ?? '';
  const application = APPLICATIONS.find((one) => name.toLowerCase().includes(one)) ?? null;
  return fillAddress(valueOf('vivoGamesGameUrl'), {
    token: demo ? valueOf('vivoLiveGamesDemoToken') || DEMO_TOKEN : token,
    operatorId: demo ? DEMO_OPERATOR : valueOf('vivoGamesOperatorId'),
    tableid: game.gameId.split('_').at(-1),
    limitId: game.selectedLimitId,
    variant: VARIANTS[name],
    language: LANGUAGE,
    isswitchlobby: false,
    Application: demo ? application : `${application}&modeselection=3D&securedomain=true`,
  });
}

import { fillAddress } from './game-address';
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

/** Studios whose slots are integrated through this provider, with the settings that contain their addresses. */
const STUDIOS = new Map([
  ['SPINOMENAL', { demo: 'vivoGamesSpinomenalUrl', real: 'vivoGamesSpinomenalUrl' }],
  ['BETSOFT', { demo: 'vivoGamesBetsoftDemoUrl', real: 'vivoGamesBetsoftUrl' }],
  ['TOM HORN', { demo: 'vivoGamesTomHornDemoUrl', real: 'vivoGamesTomHornUrl' }],
  ['PLATIPUS', { demo: 'vivoGamesPlatipusDemoUrl', real: 'vivoGamesPlatipusUrl' }],
]);

export const vivoGame: Launch = async (request, context) => {
  const { game, demo } = request;
  if (!demo && !context.token) throw new Error('The user is not logged in');
  const studio = STUDIOS.get(game.gameProducer ?? '');
  if (!studio) return liveTableAddress(request, context);
  const token = demo ? null : context.token;
  const gameId = game.gameProducer === 'SPINOMENAL' ? game.gameId : game.gameId.split('_')[1];
  // Each studio has its own names for the same values.
  return fillAddress(context.parameters.getIcParameterValue(demo ? studio.demo : studio.real), {
    token,
    Token: token,
    gameId,
    gameID: gameId,
    GameID: gameId,
    gameconfig: gameId,
    lang: LANGUAGE,
    funMode: demo,
    lobby: demo ? encodeURIComponent(context.pageAddress) : false,
  });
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

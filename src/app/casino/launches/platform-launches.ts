import type { Fields } from '../../core/requests/uri-parameters';
import { answerOf } from '../../core/session/answer-of';
import type { Launch, LaunchRequest, LaunchSurroundings } from './launch';

type Values = (request: LaunchRequest, around: LaunchSurroundings) => Fields;

/** The platform gives the address of these games: what it is sent, and the field of its answer that holds it. */
const asked =
  (path: string, values: Values, field = 'string'): Launch =>
  async (request, around) => {
    const answer = await answerOf(
      around.api.postForm<Readonly<Record<string, string>>>(path, values(request, around)),
    );
    const address = answer[field];
    if (!address) throw new Error(`${path} gave no address`);
    return address;
  };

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
}));

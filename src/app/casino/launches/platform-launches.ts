import { firstValueFrom } from 'rxjs';
import type { Fields } from '../../core/requests/uri-parameters';
import type { Launch, LaunchRequest, LaunchSurroundings } from './launch';

type Values = (request: LaunchRequest, around: LaunchSurroundings) => Fields;

/** These games have their address from the platform: what is sent, and the field of the answer that holds it. */
const asked =
  (path: string, field: string, values: Values): Launch =>
  async (request, around) => {
    const answer = around.api.postForm<Readonly<Record<string, string>>>(path, values(request, around));
    const address = (await firstValueFrom(answer))[field];
    if (!address) throw new Error(`${path} gave no address`);
    return address;
  };

export const tangenteGame = asked('/casino/tangenteGame.json', 'string', ({ game, demo }, { valueOf }) => ({
  operatorId: valueOf('tangenteGameOperatorId'),
  gameId: game.gameId,
  platform: 'GPL_MOBILE',
  demo,
}));

export const beefeeGame = asked('/casino/beefeeGameUrl.json', 'string', ({ game, demo }) => ({
  gameId: game.gameId,
  platform: 'MOBILE',
  demo,
}));

export const evoplayGame = asked('/casino/evoplay/gameUrl.json', 'string', ({ game, demo }, around) => ({
  gameId: game.gameId,
  demo,
  lobbyUrl: around.pageAddress,
}));

export const synotIntGame = asked('/casino/synot-int/gameStart.json', 'string', ({ game, demo }) => ({
  gameId: game.gameId,
  demo,
}));

export const _7mojosGame = asked('/casino/7mojos/launchUrl.json', 'string', ({ game, demo }, around) => ({
  gameToken: game.gameId,
  isDemo: demo,
  lobbyUrl: around.pageAddress,
}));

export const greentubeGame = asked(
  '/casino/greentube/launchUrl.json',
  'string',
  ({ game, demo }, around) => ({
    gameId: game.gameId,
    isDemo: demo,
    lobbyUrl: around.lobbyAddress,
    platform: around.isMobile ? 'mobile-device' : 'desktop',
  }),
);

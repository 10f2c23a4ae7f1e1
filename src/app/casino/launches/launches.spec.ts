import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { setUpSession } from '../../../testing/session-fixture';
import { VudoApi } from '../../core/requests/vudo-api';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { LaunchRequest, LaunchSurroundings } from './launch';
import { LAUNCHES } from './launches';

/** What the platform is asked by each provider's launch, for a demo on a phone. */
const ASKED: Record<keyof typeof LAUNCHES, string> = {
  TANGENTE: 'tangenteGame.json operatorId=korvan&gameId=g7&platform=GPL_MOBILE&demo=true',
  BEEFEE: 'beefeeGameUrl.json gameId=g7&platform=MOBILE&demo=true',
  EVOPLAY: 'evoplay/gameUrl.json gameId=g7&demo=true&lobbyUrl=https://site/game',
  SYNOT_INTR: 'synot-int/gameStart.json gameId=g7&demo=true',
  '7MOJOS': '7mojos/launchUrl.json gameToken=g7&isDemo=true&lobbyUrl=https://site/game',
  GRN_TB: 'greentube/launchUrl.json gameId=g7&isDemo=true&lobbyUrl=https://site/lobby&platform=mobile-device',
};

async function launch(provider: keyof typeof LAUNCHES) {
  const start = await LAUNCHES[provider]();
  const { platform, settings } = setUpSession();
  settings.icParams = { tangenteGameOperatorId: 'korvan' };
  const around: Partial<LaunchSurroundings> = {
    api: TestBed.inject(VudoApi),
    parameters: TestBed.inject(ParameterUtils),
    application: 'MOBILE',
    pageAddress: 'https://site/game',
    lobbyRouteAddress: 'https://site/lobby',
  };
  const request = { game: { gameId: 'g7' }, demo: true } as LaunchRequest;
  return { platform, launched: start(request, around as LaunchSurroundings) };
}

it.each(Object.entries(ASKED) as [keyof typeof ASKED, string][])(
  'a game of %s starts at the address that the platform gives it',
  async (provider, asked) => {
    const { platform, launched } = await launch(provider);
    const sent = platform.expectOne(({ url }) => url.startsWith('/vudo/casino/'));
    const body = decodeURIComponent(String(sent.request.serializeBody()));
    expect(`${sent.request.url.replace('/vudo/casino/', '')} ${body}`).toBe(asked);
    sent.flush({ string: 'https://games/g7' });
    expect(await launched).toBe('https://games/g7');
  },
);

it('a launch without an address fails, and shows no empty frame', async () => {
  const { platform, launched } = await launch('BEEFEE');
  platform.expectOne(({ url }) => url.endsWith('beefeeGameUrl.json')).flush({ string: '' });
  await expect(launched).rejects.toThrow('gave no address');
});

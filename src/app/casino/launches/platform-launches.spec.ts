import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { LaunchSurroundings } from './launch';
import { LAUNCHES } from './launches';

it('asks the platform for the address of a game as its provider wants it', async () => {
  const postForm = vi.fn(() => of({ string: 'https://games/7' }));
  const around = {
    api: { postForm },
    isMobile: true,
    lobbyAddress: '/en/casino',
  } as unknown as LaunchSurroundings;
  const request = { game: { gameId: '7' } as never, demo: true, lobbyImplementation: null, lobbyCode: null };
  const launch = await LAUNCHES.GRN_TB();
  expect(await launch(request, around)).toBe('https://games/7');
  expect(postForm).toHaveBeenCalledWith('/casino/greentube/launchUrl.json', {
    gameId: '7',
    isDemo: true,
    lobbyUrl: '/en/casino',
    platform: 'mobile-device',
  });
});

import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { setUpSession } from '../../../testing/session-fixture';
import type { CasinoGame } from '../games/casino-game';
import { SlotegratorService } from './slotegrator-service';

const limits = [{ currency: 'EUR' }, { currency: 'RSD' }];

it.each([
  ['its own limits', { isOpen: true, lobbyData: 'L', limits }, { lobby: true }],
  ['no limits in the currency', { isOpen: true, limits: limits.slice(0, 1) }, { lobby: false }],
  ['no response', null, { lobby: false }],
  ['a closed table', { isOpen: false, limits }, 'NOT_AVAILABLE'],
])('prepares a game with %s', async (_, answer, result) => {
  const { platform, settings } = setUpSession();
  settings.parameterValueMap = { B_VALUTA: { value: 'din' } } as never;
  const game = { gameId: 'g7' } as CasinoGame;
  const login = TestBed.inject(SlotegratorService).handleSlotegratorGameLogin(game, true);
  platform.expectOne(({ url }) => url.endsWith('/slotegrator/lobby.json')).flush(answer);
  if (typeof result === 'string') await expect(login).rejects.toEqual({ errorCode: result });
  else expect(await login).toEqual(result);
  expect(game).toHaveProperty('slotegratorLimits', answer?.limits?.[1]);
});

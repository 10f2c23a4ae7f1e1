import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame } from '../games/casino-game';
import { AvailableDemos } from './available-demos';

it.each([
  [true, ['EGT 101', 'PRAG 8', 'FAZI 1', 'NS7 1']],
  [false, ['EGT 101', 'EGT 103', 'PRAG 7', 'PRAG 8', 'FAZI 1', 'NS7 1']],
])('has the demos that the operator leaves to a player (%s) or visitor', (isAuthenticated, offered) => {
  const setting = 'EGT:true:101,102;PRAG:false:7;FAZI:false';
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthStateService, useValue: { isAuthenticated: () => isAuthenticated } },
      { provide: ParameterUtils, useValue: { getIcParameterValue: () => setting } },
    ],
  });
  const demos = TestBed.inject(AvailableDemos);
  demos.setupAvailableDemoMap();
  const games = ['EGT 101', 'EGT 103', 'PRAG 7', 'PRAG 8', 'FAZI 1', 'NS7 1'];
  const hasDemo = (game: string) => {
    const [provider, gid] = game.split(' ');
    return demos.gameHasDemo({ provider, gid: Number(gid) } as CasinoGame);
  };
  expect(games.filter(hasDemo)).toEqual(offered);
});

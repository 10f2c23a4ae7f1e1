import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserAccountPauseService } from '../../account/limits/user-account-pause-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { CasinoService } from '../external-sites/casino-service';
import type { CasinoGame, OpenGameRequest } from './casino-game';
import { GameplayService } from './gameplay-service';

const FINISHED = { status: null, isPaused: false };
let user: { status: number | null; isPaused: boolean } | null;
let events: string[];
let gameplay: GameplayService;

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  events = [];
  const pause = () => ({ isPaused: !!user?.isPaused, message: user?.isPaused ? 'until Sunday' : null });
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthStateService, useValue: { isAuthenticated: () => !!user } },
      { provide: UserInfoService, useValue: { getUserRegistrationStatus: async () => user!.status } },
      { provide: UserAccountPauseService, useValue: { isAccountPaused: async () => pause() } },
      { provide: CasinoService, useValue: {} },
    ],
  });
  gameplay = TestBed.inject(GameplayService);
  gameplay.openGameSubject().subscribe(({ demo }) => events.push(`opens ${demo ? 'for fun' : 'for real'}`));
  gameplay.loginObservable().subscribe(() => events.push('login'));
  gameplay.alertObservable().subscribe((message) => events.push(message));
  gameplay.gameKickOutObservable().subscribe(({ reason }) => events.push(`out ${reason}`));
});

it.each([
  ['a guest, for real money', null, false, 'login'],
  ['a guest, as a demo', null, true, 'opens for fun'],
  ['a user, for real money', FINISHED, false, 'opens for real'],
  ['a user with an unfinished registration', { ...FINISHED, status: 1 }, false, 'out 0'],
  ['a user without a record', { ...FINISHED, status: -1 }, false, 'out 1'],
  ['a user with an unfinished registration, as a demo', { ...FINISHED, status: 1 }, true, 'opens for fun'],
  ['a self-excluded user', { ...FINISHED, isPaused: true }, false, 'until Sunday'],
  ['a self-excluded user, as a demo', { ...FINISHED, isPaused: true }, true, 'opens for fun'],
])('opens a game or reports what is missing: %s', async (_, who, demo, event) => {
  user = who;
  await gameplay.startProvider(demo, true, { demo } as OpenGameRequest);
  expect(events).toEqual([event]);
  expect(!!gameplay.lobbyUrl).toBe(event.startsWith('opens'));
});

it.each([
  ['a user plays for real money', FINISHED, true, 'nothing', 'opens for real'],
  ['a guest plays the demo', null, true, 'login', 'opens for fun'],
  ['a guest is asked to log in if there is no demo', null, false, 'login', 'login'],
  ['nothing happens if there is no demo and no login is wanted', null, false, 'nothing', undefined],
] as const)('starts a game for the current user: %s', async (_, who, demoAvailable, withoutDemo, event) => {
  user = who;
  await gameplay.startGame({ demoAvailable } as CasinoGame, withoutDemo);
  expect(events[0]).toBe(event);
});

import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserAccountPauseService } from '../../account/limits/user-account-pause-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { CasinoService } from '../outside-sites/casino-service';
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
  ['a guest, for real', null, false, 'login'],
  ['a guest, for fun', null, true, 'opens for fun'],
  ['a user, for real', FINISHED, false, 'opens for real'],
  ['a user who has not finished his registration', { ...FINISHED, status: 1 }, false, 'out 0'],
  ['a user without a record', { ...FINISHED, status: -1 }, false, 'out 1'],
  ['the same, for fun', { ...FINISHED, status: 1 }, true, 'opens for fun'],
  ['a user who has excluded himself', { ...FINISHED, isPaused: true }, false, 'until Sunday'],
  ['the same, for fun', { ...FINISHED, isPaused: true }, true, 'opens for fun'],
])('a game is started by %s', async (_, who, demo, event) => {
  user = who;
  await gameplay.startProvider(demo, true, { demo } as OpenGameRequest);
  expect(events).toEqual([event]);
  expect(!!gameplay.lobbyUrl).toBe(event.startsWith('opens'));
});

it.each([
  ['a user plays for money', FINISHED, true, 'nothing', 'opens for real'],
  ['a guest tries it', null, true, 'login', 'opens for fun'],
  ['a guest is asked to log in where there is nothing to try', null, false, 'login', 'login'],
  ['or nothing happens', null, false, 'nothing', undefined],
] as const)(
  'a game is started for whoever is there: %s',
  async (_, who, demoAvailable, withoutDemo, event) => {
    user = who;
    await gameplay.startGame({ demoAvailable } as CasinoGame, withoutDemo);
    expect(events[0]).toBe(event);
  },
);

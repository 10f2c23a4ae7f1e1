import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { UserService } from '../../account/user/user-service';
import type { CasinoGame } from '../games/casino-game';
import { GameLauncher } from '../launches/game-launcher';
import { OlderCasinoService } from './older-casino-service';

const GAME = { gameId: 'VG_77' } as CasinoGame;
const TABLES = { ...GAME, gameProducer: 'TOM HORN' };

it.each([
  [
    'FAZI',
    GAME,
    'fazi?token=p1&integrationType=2&moneyType=1&gameName=VG_77&integrationPlayerID=a1&platform=mobile&languageCode=srb&lobbyUrl=%2Fhome&currency=EUR',
  ],
  ['VIVO_GAMES', TABLES, 'horn?lobby=false&Token=p1&lang=EN&OperatorID=9&GameID=77'],
  ['VIVO_GAMES', GAME, null],
  ['KALAMBA', GAME, 'kalamba?gameCode=VG_77&moneyMode=real&userUuid=u1&sessionId=t1&locale=sr'],
  ['NS7', GAME, null],
])('returns the address of a game of %s', async (provider, game, address) => {
  const settings: Record<string, string> = {
    faziBaseLinkUrl: 'fazi',
    kalambaBaseUrl: 'kalamba',
    vivoGamesTomHornUrl: 'horn',
    vivoGamesOperatorId: '9',
  };
  const context = {
    parameters: { getIcParameterValue: (name: string) => settings[name] },
    language: 'sr',
    currency: 'din',
    pageAddress: '/home',
    token: 't1',
    user: { uuid: 'u1' },
  };
  const users = {
    getSessonId: () => of({ string: 'p1' }),
    getUserAccountInfo: () => of({ userUuid: 'a1', ccy: 'EUR' }),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: GameLauncher, useValue: { createContext: async () => context } },
      { provide: UserService, useValue: users },
    ],
  });
  expect(await TestBed.inject(OlderCasinoService).addressOf(false, provider, game)).toBe(address);
});

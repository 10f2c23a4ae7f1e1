import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { ProvidersService } from '../games/providers-service';
import { EvenPokerService } from './even-poker-service';
import { PokerService } from './poker-service';

it.each<[string, (poker: PokerService, even: EvenPokerService) => Observable<unknown>]>([
  ['GET /pokerBalance.json', (poker) => poker.getPokerBalance()],
  ['POST /moveToPoker.json?amount=10.5', (poker) => poker.moveToPoker(10.5)],
  ['POST /moveFromPoker.json?amount=50', (poker) => poker.moveFromPoker(50)],
  ['GET /pinpoker/details.json', (poker) => poker.getPinPokerDetails()],
  [
    'POST /updateTempExternalPassword.json?pasword=a%26deletepass%3Dtrue',
    (poker) => poker.setExternalPassword('a&deletepass=true', false),
  ],
  [
    'POST /updateTempExternalPassword.json?pasword=a&deletepass=true',
    (poker) => poker.setExternalPassword('a', true),
  ],
  ['GET /evenPoker/getLobbyState.json?platform=MOB', (_, even) => even.getLobbyState('MOB')],
  ['GET /evenPoker/gameUrlWithoutNickname.json?platform=MOB', (_, even) => even.getUrlWithoutNickname('MOB')],
  ['GET /evenPoker/getActiveTournaments.json', (_, even) => even.getActiveTournaments()],
])('sends %s', (request, ask) => {
  setUpSession();
  expect(describeRequest(ask(TestBed.inject(PokerService), TestBed.inject(EvenPokerService)))).toBe(request);
});

it.each([
  ['true', { PINPOKER: {}, EVENBET: {} }, true],
  ['true', {}, false],
  ['true', null, false],
  ['TRUE', { PINPOKER: {}, EVENBET: {} }, false],
  [undefined, { PINPOKER: {}, EVENBET: {} }, false],
])('with the switch %j and the providers %j, the poker rooms are enabled: %s', (value, providers, isOpen) => {
  const { settings, platform } = setUpSession();
  settings.icParams = value ? { enablePinPoker: value, enableEvenPoker: value } : {};
  TestBed.inject(ProvidersService).pollEnabledProviders();
  const read = platform.expectOne(({ url }) => url.endsWith('/getEnabledProviders.json'));
  if (providers) read.flush(providers);
  expect(TestBed.inject(PokerService).isPinPokerEnabled()).toBe(isOpen);
  expect(TestBed.inject(EvenPokerService).isEvenPokerEnabled()).toBe(isOpen);
});

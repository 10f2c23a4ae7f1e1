import { TestBed } from '@angular/core/testing';
import { HttpTestingController } from '@angular/common/http/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { describeRequest, setUpSession, settled } from '../../../testing/session-fixture';
import { LobbyService } from '../lobbies/lobby-service';
import { OlderLobbyService } from './older-lobby-service';

let older: OlderLobbyService;
beforeEach(() => {
  setUpSession();
  older = TestBed.inject(OlderLobbyService);
});

it('loading one home page keeps the others', async () => {
  const answer = async (path: string, home: object) => {
    TestBed.inject(HttpTestingController)
      .expectOne(({ urlWithParams }) => urlWithParams.includes(`/${path}.json?deviceType=mobile`))
      .flush(home);
    await settled();
  };
  const [live, casino] = [{ homeTabLabel: 'Live' }, { homeTabLabel: 'Casino' }];
  void older.pollLiveCasinoHomeRoomsConfiguration();
  await answer('getLiveCasinoHomeRoomsConfigForMobileAppResourceId', live);
  void older.pollCasinoHomeRoomsConfiguration();
  await answer('getCasinoHomeRoomsConfigForMobileAppResourceId', casino);
  const lobbies = TestBed.inject(LobbyService);
  expect(await firstValueFrom(lobbies.getLiveCasinoHomeRoomsConfiguration())).toEqual(live);
  expect(await firstValueFrom(lobbies.getCasinoHomeRoomsConfiguration())).toEqual(casino);
  expect(older.casinoHomeRoomsConf).toEqual(casino);
});

it("requests a room by the operator's text", () => {
  expect(describeRequest(older.processHomeCasinoRoom('fruits#casino#12#Voćkice#true', {}))).toBe(
    'POST /getCasinoRoomForAppHome.json?deviceType=mobile {"casinoRoomCode":"fruits","lobbyCode":"casino","maxNumberOfGames":"12","label":"Voćkice","showJackpot":true}',
  );
});

it('names the lobbies by a label code, by a text key, or "Lobbies"', async () => {
  expect(describeRequest(older.proccesFooterLobbyLabel('a/b', 'key'))).toBe(
    'GET /getTranslationForCasinoHomeLabelCode/a%2Fb.json',
  );
  expect(await firstValueFrom(older.proccesFooterLobbyLabel('', 'key'))).toBe('key');
  expect(await firstValueFrom(older.proccesFooterLobbyLabel(null, ''))).toBe('Lobbies');
});

import { Service, inject } from '@angular/core';
import { type Observable, firstValueFrom, map, merge, of } from 'rxjs';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import { LatestResponse } from '../../core/session/latest-response';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { ViewTypeService } from '../../core/view-type/view-type-service';
import type { CasinoGame, FavoriteCasinoGames } from '../games/casino-game';
import type { ILobby, LobbiesInfo } from './lobby';
import { type LobbiesHomeRoomsConfig, type LobbyHome, type LobbyHomes, lobbyHomes } from './lobby-home';

export type LobbyDeviceType = 'desktop' | 'mobile';

/** Returns the type of device for which the lobbies are requested. */
export function lobbyDevice(viewType: ViewTypeService): LobbyDeviceType {
  return viewType.getViewTypeValueForFeature('lobby') === 'DESKTOP' ? 'desktop' : 'mobile';
}

/** Data that the casino's screens share: the lobbies, their home pages and all games. */
@Service()
export class LobbyService {
  private readonly api = inject(VudoApi);
  private readonly lobbies = new LatestResponse<LobbiesInfo>('the lobbies');
  private readonly homes = new LatestResponse<LobbyHomes>("the lobbies' home pages");
  private readonly games = new LatestResponse<readonly CasinoGame[]>('the games of all lobbies', {
    onlyIfSubscribed: true,
  });

  pollILobbiesInfo(deviceType: LobbyDeviceType): void {
    this.lobbies.poll(this.api.get('/getLobbiesInfo.json', { deviceType }));
  }

  pollLobbiesHomeRoomsConfiguration(deviceType: LobbyDeviceType, limitRoundList = 5): void {
    const response = this.api.get<LobbiesHomeRoomsConfig>('/getLobbiesHomeRoomsConfig.json', {
      deviceType,
      limitRoundList,
    });
    this.homes.poll(response.pipe(map((config) => lobbyHomes(config, deviceType))));
  }

  /** Publishes a home page that was loaded separately, and keeps the others. */
  async publishHome(kind: keyof LobbyHomes, home: LobbyHome): Promise<void> {
    const known = await firstValueFrom(merge(this.homes.asObservable(), of(null)));
    this.homes.publish({ ...(known ?? lobbyHomes({}, 'mobile')), [kind]: home });
  }

  pollAllLobbyGames(deviceType: LobbyDeviceType = 'mobile'): void {
    this.games.poll(this.api.get('/getAllLobbyGames.json', { deviceType }));
  }

  /** Emits `null` if there is no lobby with this code. */
  getLobbyForLobbyCode(code: string, deviceType: LobbyDeviceType): Observable<ILobby | null> {
    const fields = { deviceType, ignoreRoomGroupingByTag: false };
    return this.api.get<ILobby>(pathOf`/getLobbyForLobbyCode/${code}.json`, fields).pipe(nullIfNoContent);
  }

  /** Saves the whole list. Format: "golden_seven$FAZI@keno$NS7". */
  saveFavoriteCasinoGame(games: FavoriteCasinoGames): Observable<VudoResponse> {
    const casinoGames = Object.entries(games).map(([gameId, provider]) => `${gameId}$${provider}`);
    return this.api.post('/user/favoriteCasinoGames.html', {}, { casinoGames: casinoGames.join('@') });
  }

  getGameByGid(gid: number): Observable<CasinoGame | null> {
    return this.api.get<CasinoGame>('/casino2/getGameByGid.json', { gid }).pipe(nullIfNoContent);
  }

  getFavoriteCasinoGameForUser(): Observable<FavoriteCasinoGames | null> {
    return this.api.get<FavoriteCasinoGames>('/user/favoriteCasinoGames.html').pipe(nullIfNoContent);
  }

  getCasinoGameByIdAndProvider(gameId: string, provider: string): Observable<CasinoGame | null> {
    return this.api
      .get<CasinoGame>('/casino2/getCasinoGameById.json', { gameId, provider })
      .pipe(nullIfNoContent);
  }

  getILobbiesInfo(): Observable<LobbiesInfo> {
    return this.lobbies.asObservable();
  }

  getCasinoHomeRoomsConfiguration(): Observable<LobbyHome> {
    return this.homeOf('classic');
  }

  getLiveCasinoHomeRoomsConfiguration(): Observable<LobbyHome> {
    return this.homeOf('live');
  }

  getVirtualLobbyHomeRoomsConfiguration(): Observable<LobbyHome> {
    return this.homeOf('virtual');
  }

  getUniversalLobbyHomeRoomsConfiguration(): Observable<LobbyHome> {
    return this.homeOf('universal');
  }

  allLobbyGamesObservable(): Observable<readonly CasinoGame[]> {
    return this.games.asObservable();
  }

  private homeOf(kind: keyof LobbyHomes): Observable<LobbyHome> {
    return this.homes.asObservable().pipe(map((homes) => homes[kind]));
  }
}

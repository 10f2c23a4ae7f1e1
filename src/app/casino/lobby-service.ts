import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { type Observable, filter, map } from 'rxjs';
import { PolledAnswer } from '../core/session/polled-answer';
import { DomainService } from '../core/settings/domain-service';
import type { CasinoGame, FavoriteCasinoGames } from './casino-game';
import type { LobbiesInfo } from './lobby';
import { type LobbiesHomeRoomsConfig, type LobbyHomes, lobbyHomes } from './lobby-home';

export type LobbyDeviceType = 'desktop' | 'mobile';

/** What the casino's screens share: the lobbies, their home pages and all games. */
@Service()
export class LobbyService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly lobbies = new PolledAnswer<LobbiesInfo>('the lobbies');
  private readonly homes = new PolledAnswer<LobbyHomes>("the lobbies' home pages");
  private readonly games = new PolledAnswer<readonly CasinoGame[]>('the games of all lobbies');

  pollILobbiesInfo(deviceType: LobbyDeviceType): void {
    this.lobbies.poll(this.read('/getLobbiesInfo.json', { deviceType }));
  }

  pollLobbiesHomeRoomsConfiguration(deviceType: LobbyDeviceType, limitRoundList = 5): void {
    const answer = this.read<LobbiesHomeRoomsConfig | null>('/getLobbiesHomeRoomsConfig.json', {
      deviceType,
      limitRoundList,
    });
    this.homes.poll(
      answer.pipe(
        filter((config) => config !== null),
        map((config) => lobbyHomes(config, deviceType)),
      ),
    );
  }

  pollAllLobbyGames(deviceType: LobbyDeviceType = 'mobile'): void {
    this.games.poll(this.read('/getAllLobbyGames.json', { deviceType }));
  }

  getFavoriteCasinoGameForUser(): Observable<FavoriteCasinoGames | null> {
    return this.read('/user/favoriteCasinoGames.html');
  }

  getILobbiesInfo(): Observable<LobbiesInfo> {
    return this.lobbies.asObservable();
  }

  getCasinoHomeRoomsConfiguration(): Observable<LobbyHomes['classic']> {
    return this.homeOf('classic');
  }

  getLiveCasinoHomeRoomsConfiguration(): Observable<LobbyHomes['live']> {
    return this.homeOf('live');
  }

  getVirtualLobbyHomeRoomsConfiguration(): Observable<LobbyHomes['virtual']> {
    return this.homeOf('virtual');
  }

  getUniversalLobbyHomeRoomsConfiguration(): Observable<LobbyHomes['universal']> {
    return this.homeOf('universal');
  }

  allLobbyGamesObservable(): Observable<readonly CasinoGame[]> {
    return this.games.asObservable();
  }

  private homeOf(kind: keyof LobbyHomes): Observable<LobbyHomes[typeof kind]> {
    return this.homes.asObservable().pipe(map((homes) => homes[kind]));
  }

  private read<T>(path: string, params?: Record<string, string | number>): Observable<T> {
    return this.http.get<T>(this.domain.getAddress() + path, { params });
  }
}

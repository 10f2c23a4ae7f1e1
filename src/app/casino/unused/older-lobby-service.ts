import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, map, of } from 'rxjs';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOrNull } from '../../core/session/response-of';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import type { LobbyHomeConfiguration, LobbyHomes } from '../lobbies/lobby-home';
import { LobbyService } from '../lobbies/lobby-service';

/** Request for a row of games on the app's home page. */
export interface HomeCasinoRoomRequest {
  casinoRoomCode?: string;
  lobbyCode?: string;
  maxNumberOfGames?: string;
  label?: string;
  showJackpot?: boolean;
}

const LIFETIME = 15_000;
const MOBILE = { deviceType: 'mobile' };

/** Data that the app used to request piece by piece: home pages, single rooms and their labels. */
@Service()
export class OlderLobbyService {
  casinoHomeRoomsConf: LobbyHomeConfiguration | null = null;

  private readonly api = inject(VudoApi);
  private readonly cache = inject(CacheRegistrationService);
  private readonly lobbies = inject(LobbyService);
  private readonly translate = inject(TranslateService);

  async pollCasinoHomeRoomsConfiguration(): Promise<void> {
    const home = await this.pollHome('classic', '/getCasinoHomeRoomsConfigForMobileAppResourceId.json');
    this.casinoHomeRoomsConf = home ?? this.casinoHomeRoomsConf;
  }

  async pollLiveCasinoHomeRoomsConfiguration(): Promise<void> {
    await this.pollHome('live', '/getLiveCasinoHomeRoomsConfigForMobileAppResourceId.json');
  }

  async pollVirtualLobbyHomeRoomsConfiguration(): Promise<void> {
    await this.pollHome('virtual', '/getVirtualLobbyHomeRoomsConfigForMobileAppResourceId.json');
  }

  getTranslationForCasinoHomeLabelCode(code: string): Observable<{ readonly string: string }> {
    const path = pathOf`/getTranslationForCasinoHomeLabelCode/${code}.json`;
    this.cache.addToCache(this.api.addressOf(path), LIFETIME);
    return this.api.get(path);
  }

  getCasinoRoomForAppHome(request: HomeCasinoRoomRequest): Observable<object> {
    return this.api.post('/getCasinoRoomForAppHome.json', request, MOBILE);
  }

  /** Format: "room#lobby#12#Label#true", as set by the operator. */
  processHomeCasinoRoom(text: string, request: HomeCasinoRoomRequest): Observable<object> {
    const [casinoRoomCode, lobbyCode, maxNumberOfGames, label, jackpot] = text.split('#');
    const showJackpot = jackpot === 'true';
    Object.assign(request, { casinoRoomCode, lobbyCode, maxNumberOfGames, label, showJackpot });
    return this.getCasinoRoomForAppHome(request);
  }

  proccesFooterLobbyLabel(labelCode: string | null, translationKey: string | null): Observable<string> {
    if (labelCode)
      return this.getTranslationForCasinoHomeLabelCode(labelCode).pipe(map(({ string }) => string));
    // texts: *
    return of(translationKey ? this.translate.instant(translationKey) : 'Lobbies');
  }

  private async pollHome(kind: keyof LobbyHomes, path: string): Promise<LobbyHomeConfiguration | null> {
    const home = await responseOrNull(this.api.get<LobbyHomeConfiguration>(path, MOBILE));
    if (home) await this.lobbies.publishHome(kind, home);
    return home;
  }
}

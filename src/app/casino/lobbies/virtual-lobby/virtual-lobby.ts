import { Component, computed, inject, input } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { freshImages } from '../../../core/images/fresh-images';
import { ImageService } from '../../../core/images/image-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { HomeBanner } from '../../../prematch-screens/home/home-banner/home-banner';
import { Failure } from '../../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { LazyComponent } from '../../../shared-ui/lazy-component/lazy-component';
import { hasScheduledJackpot } from '../../jackpots/has-scheduled-jackpot';
import { GameGrid } from '../game-grid/game-grid';
import { HomeRoom } from '../home-room/home-room';
import { LobbyHandlerService } from '../lobby-handler-service';
import { LobbyHelperService } from '../lobby-helper-service';
import { LobbyNavigation } from '../lobby-navigation';
import { LobbySearch } from '../lobby-search/lobby-search';
import { LobbyService, lobbyDevice } from '../lobby-service';
import { LobbyTag } from '../lobby-tag/lobby-tag';
import { copyOfGames } from '../room-games';
import { RoomsNavigation } from '../rooms-navigation/rooms-navigation';

/** A lobby: its home page, one of its rooms, or the rooms of a tag. */
@Component({
  selector: 'qz-lobby-virtual',
  imports: [
    Failure,
    GameGrid,
    HomeBanner,
    HomeRoom,
    LoadingSpinner,
    LobbySearch,
    LobbyTag,
    SkinElements,
    LazyComponent,
    RoomsNavigation,
    TranslatePipe,
  ],
  templateUrl: './virtual-lobby.html',
  styleUrls: ['../games-grid.css', './virtual-lobby.css'],
})
export class VirtualLobby {
  readonly lobbyCode = input.required<string>();

  protected readonly navigation = inject(LobbyNavigation);
  private readonly lobbies = inject(LobbyService);
  private readonly helper = inject(LobbyHelperService);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly state = toSignal(inject(LobbyHandlerService).getLobbyStateObservable());

  protected readonly showsJackpot = hasScheduledJackpot(inject(ParameterUtils));
  protected readonly jackpots = async () => (await import('bundles/every-visit')).JackpotSlider;
  protected readonly isDesktop = computed(() => this.viewType() === 'DESKTOP');
  protected readonly banner = toSignal(inject(ImageService).getVirtualImages());
  protected readonly hasBanner = computed(() => !!freshImages(this.banner(), Date.now()).length);
  protected readonly home = toSignal(this.lobbies.getVirtualLobbyHomeRoomsConfiguration());
  protected readonly topRoom = computed(() =>
    this.isDesktop() ? this.home()?.casinoHomeRooms.find(({ isTopWidget }) => isTopWidget) : undefined,
  );
  protected readonly lobby = rxResource({
    params: () => ({ code: this.lobbyCode(), isDesktop: this.isDesktop() }),
    stream: ({ params: { code, isDesktop } }) =>
      this.lobbies.getLobbyForLobbyCode(code, isDesktop ? 'desktop' : 'mobile'),
  });

  protected readonly room = computed(() => this.state()?.roomCode ?? null);
  protected readonly tag = computed(() => (this.room() ? null : (this.state()?.tag ?? null)));
  /** On phones, only the home page shows the jackpot. In a room, the games come first. */
  protected readonly isHome = computed(() => !this.room() && !this.tag());
  private readonly allGames = computed(() => copyOfGames(this.lobby.value()));
  protected readonly games = computed(() =>
    this.room() ? this.helper.getGamesByGameRoom(this.allGames(), this.lobby.value(), this.room()) : [],
  );

  constructor() {
    // If the lobby is the first page, load its home page now. The feeds load it only after the first page is
    // shown.
    if (this.home() === undefined)
      this.lobbies.pollLobbiesHomeRoomsConfiguration(lobbyDevice(inject(ViewTypeService)));
  }
}

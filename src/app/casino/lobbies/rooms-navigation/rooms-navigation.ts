import {
  Component,
  DestroyRef,
  type ElementRef,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { fillRoute } from '../../../routing/fill-route';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { SideScroll } from '../../../shared-ui/side-scroll/side-scroll';
import type { CasinoRoom, ILobby, RoomTag } from '../lobby';
import { LobbyHandlerService } from '../lobby-handler-service';
import { LobbyHelperService } from '../lobby-helper-service';
import { LobbyNavigation } from '../lobby-navigation';
import { MY_FAVORITE_GAMES } from '../room-games';

/** Row of buttons for the rooms of a lobby and its search. */
@Component({
  selector: 'qz-lobby-rooms-navigation',
  imports: [SideScroll, TranslatePipe],
  templateUrl: './rooms-navigation.html',
  styleUrl: './rooms-navigation.css',
  host: { class: 'qz-stays', '[hidden]': 'hasSingleRoom()' },
})
export class RoomsNavigation {
  readonly lobby = input.required<ILobby>();
  readonly homeLabel = input<string | null>();

  protected readonly navigation = inject(LobbyNavigation);
  private readonly auth = inject(AuthStateService);
  private readonly handler = inject(LobbyHandlerService);
  private readonly helper = inject(LobbyHelperService);
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  private readonly viewType = inject(ViewTypeService);
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  protected readonly state = toSignal(this.handler.getLobbyStateObservable());
  protected readonly searchSelected = signal(false);
  /** Tags and rooms are shown in one common order. */
  protected readonly roomsAndTags = computed(() =>
    [
      ...(this.lobby().roomTags ?? []),
      ...(this.lobby().casinoRooms ?? []).filter((room) => !room.isWidget),
    ].sort((one, other) => one.sortValue - other.sortValue),
  );
  /** `true` if there is nothing to choose from. */
  protected readonly hasSingleRoom = computed(
    () => (this.lobby().roomTags?.length ?? 0) + (this.lobby().casinoRooms?.length ?? 0) === 1,
  );
  protected readonly hasFavorites = computed(
    () =>
      this.auth.isAuthenticated() &&
      this.helper.getLengthOfMyFavoriteGames(this.lobby().lobbyCasinoGames ?? []) > 0,
  );
  protected readonly favorites = MY_FAVORITE_GAMES;

  constructor() {
    this.handler.setLobbySearchObservable('');
    inject(DestroyRef).onDestroy(() => this.handler.setLobbySearchObservable(''));
  }

  protected isTag(entry: CasinoRoom | RoomTag): entry is RoomTag {
    return 'casinoRooms' in entry;
  }

  protected openFavorites(): void {
    this.navigation.selectRoom(MY_FAVORITE_GAMES, this.translate.instant('global.favorites'));
  }

  protected toggleSearch(): void {
    if (this.viewType.isViewTypeMobile()) {
      const route = fillRoute(AppNavigationRoutes.LOBBY_SEARCH, { lobbyCode: this.lobby().code });
      return void this.nav.navigateForward(`/${route}`);
    }
    this.searchSelected.update((isOpen) => !isOpen);
    if (this.searchSelected()) setTimeout(() => this.field()?.nativeElement.focus());
    else this.search('');
  }

  protected search(text: string): void {
    this.handler.setLobbySearchObservable(text);
  }
}

import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { debounceTime, distinctUntilChanged, first } from 'rxjs';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { GameGrid } from '../game-grid/game-grid';
import type { ILobby, LobbyCasinoGame } from '../lobby';
import { LobbyHandlerService } from '../lobby-handler-service';
import { LobbyHelperService } from '../lobby-helper-service';
import { LobbyService } from '../lobby-service';
import { casinoGameSorter, copyOfGames } from '../room-games';

const SEARCH_DEBOUNCE = 200;

/** Finds games by name, id or provider, in one lobby or in all of them. */
@Component({
  selector: 'qz-lobby-search',
  imports: [GameGrid, LoadingSpinner, TranslatePipe],
  templateUrl: './lobby-search.html',
  styleUrl: '../games-grid.css',
})
export class LobbySearch {
  readonly lobby = input<ILobby>();

  private readonly handler = inject(LobbyHandlerService);
  private readonly helper = inject(LobbyHelperService);
  private readonly viewType = inject(ViewTypeService);
  private readonly allGames = toSignal(inject(LobbyService).allLobbyGamesObservable().pipe(first()));
  /** `undefined` until the games are loaded. */
  protected readonly source = computed((): readonly LobbyCasinoGame[] | undefined => {
    const lobby = this.lobby();
    return lobby ? copyOfGames(lobby) : this.allGames()?.map((casinoGame) => ({ casinoGame }));
  });

  protected readonly searchQuery = toSignal(
    this.handler.getLobbySearchObservable().pipe(debounceTime(SEARCH_DEBOUNCE), distinctUntilChanged()),
    { initialValue: '' },
  );
  protected readonly found = computed(() => {
    const query = this.searchQuery().toLowerCase();
    if (!query) return [];
    const matches = ({ casinoGame: { gameName, gameId, provider } }: LobbyCasinoGame) =>
      [gameName, gameId, provider].some((text) => text?.toLowerCase().includes(query));
    return (this.source() ?? []).filter(matches).sort(casinoGameSorter);
  });
  protected readonly availableGames = computed(() =>
    this.found().filter(({ casinoGame }) => this.helper.existCasinoGame(casinoGame)),
  );

  constructor() {
    effect(() => {
      if (this.searchQuery() && untracked(() => this.viewType.isViewTypeDesktop()))
        this.handler.setScrollPageToTop();
    });
  }
}

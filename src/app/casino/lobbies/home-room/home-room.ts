import { NgTemplateOutlet } from '@angular/common';
import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { renderInBatches } from '../../../shared-ui/render-in-batches';
import { SideScroll } from '../../../shared-ui/side-scroll/side-scroll';
import { GameTile } from '../game-tile/game-tile';
import type { LobbyCasinoGame } from '../lobby';
import type { CasinoHomeRoom } from '../lobby-home';
import { LobbyHelperService } from '../lobby-helper-service';
import { LobbyNavigation } from '../lobby-navigation';
import { LobbyTag } from '../lobby-tag/lobby-tag';
import { copyOfGames, entryKey } from '../room-games';

/** Number of games beside the banner, unless the operator sets it. */
const DEFAULT_WIDGET_SIZE = 2;

/** A room on the home page of a lobby: shows its first games, some of them larger. */
@Component({
  selector: 'qz-casino-home-room',
  imports: [GameTile, LobbyTag, NgTemplateOutlet, SideScroll, TranslatePipe],
  templateUrl: './home-room.html',
  styleUrl: './home-room.css',
})
export class HomeRoom {
  readonly casinoHomeRoom = input.required<CasinoHomeRoom>();
  /** For the column beside the banner: two games per row, without scrolling. */
  readonly isWidget = input(false, { transform: booleanAttribute });

  protected readonly navigation = inject(LobbyNavigation);
  private readonly helper = inject(LobbyHelperService);

  protected readonly tags = computed(() => {
    const { showRoomTags, iRoomTags } = this.casinoHomeRoom();
    return showRoomTags ? (iRoomTags ?? []) : [];
  });
  private readonly allGames = computed(() => copyOfGames(this.casinoHomeRoom().iLobby));

  /** Positions refer to all games of the room, so hidden ones are removed last. */
  private readonly tiles = computed(() => {
    const { iLobby, casinoRoomCode, maxNumberOfGames, enlargeGames, gameSizes } = this.casinoHomeRoom();
    return this.helper
      .getGamesByGameRoom(this.allGames(), iLobby, casinoRoomCode)
      .slice(0, maxNumberOfGames ?? (this.isWidget() ? DEFAULT_WIDGET_SIZE : undefined))
      .map((game, i) => {
        const size = gameSizes?.find(({ index }) => index === i + 1);
        const enlargeGame = !!enlargeGames?.includes(i + 1);
        const minSpan = enlargeGame ? 2 : 1;
        return {
          game,
          enlargeGame,
          columns: Math.max(minSpan, size?.columns ?? 1),
          rows: Math.max(minSpan, size?.rows ?? 1),
        };
      })
      .filter(({ game }) => this.helper.existCasinoGame(game.casinoGame));
  });
  protected readonly keyOf = ({ game }: { game: LobbyCasinoGame }) => entryKey(game);
  protected readonly games = renderInBatches(this.tiles, this.keyOf);
}

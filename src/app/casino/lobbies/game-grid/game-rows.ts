import { Component, input } from '@angular/core';
import { renderInBatches } from '../../../shared-ui/render-in-batches';
import { GameTile } from '../game-tile/game-tile';
import type { LobbyCasinoGame } from '../lobby';
import { entryKey } from '../room-games';

/** Some rows of the game grid. The space of every game is reserved from the start; the tiles are drawn a few per frame. */
@Component({
  selector: 'qz-game-rows',
  imports: [GameTile],
  template: `
    @for (game of games(); track keyOf(game)) {
      <div>
        @if (drawn().includes(game)) {
          <qz-lobby-game [game]="game" [lobbyImplementation]="lobbyImplementation()" />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(var(--columns), minmax(0, 1fr));
      grid-auto-rows: var(--row);
      gap: var(--qz-space-2);
      padding-bottom: var(--qz-space-2);
    }
  `,
})
export class GameRows {
  readonly games = input.required<readonly LobbyCasinoGame[]>();
  readonly lobbyImplementation = input<string | null>();

  protected readonly keyOf = entryKey;
  protected readonly drawn = renderInBatches(this.games, entryKey);
}

import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthStateService } from '../../../core/session/auth-state-service';
import type { LobbyCasinoGame } from '../lobby';
import { LobbyHelperService } from '../lobby-helper-service';

/** Button that adds a game to the user's favorites or removes it. Hidden for guests. */
@Component({
  selector: 'qz-game-star',
  imports: [TranslatePipe],
  template: `
    @if (auth.isAuthenticated()) {
      <button
        type="button"
        class="figure-star"
        [class]="isFavorite() ? 'icon-star figure-star-selected' : 'icon-star-light'"
        [attr.aria-label]="'casino.favorite_game' | translate"
        [attr.aria-pressed]="isFavorite()"
        (click)="helper.saveFavoriteCasinoGame(game())"
      ></button>
    }
  `,
  styles: `
    button {
      width: var(--qz-touch);
      height: var(--qz-touch);
      padding: 0;
      border: 0;
      background: none;
      color: inherit;
      font-size: 22px;
      cursor: pointer;
    }

    .figure-star-selected {
      color: var(--qz-accent);
    }
  `,
})
export class GameStar {
  readonly game = input.required<LobbyCasinoGame>();

  protected readonly auth = inject(AuthStateService);
  protected readonly helper = inject(LobbyHelperService);
  protected readonly isFavorite = computed(() => {
    const { gameId, provider } = this.game().casinoGame;
    return this.helper.isFavorite(gameId, provider);
  });
}

import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { GameplayService } from '../../games/gameplay-service';
import { LiveTablePanel } from '../../live-tables/live-table-panel/live-table-panel';
import { hasTableLimits } from '../../live-tables/vivo-tables';
import { GamePictures } from '../game-pictures';
import { GameStar } from '../game-star/game-star';
import type { LobbyCasinoGame } from '../lobby';
import { LobbyGameStarter } from '../lobby-game-starter';
import { LobbyHelperService } from '../lobby-helper-service';
import { GameMarks } from './game-marks';

/**
 * A game's picture with its icons. On a phone, a tap opens a dialog with the buttons to play it. On a desktop,
 * these buttons appear over the picture on hover. Virtual games start at once.
 */
@Component({
  selector: 'qz-lobby-game',
  imports: [GameMarks, GameStar, LiveTablePanel, TranslatePipe],
  templateUrl: './game-tile.html',
  styleUrl: './game-tile.css',
  host: {
    class: 'casino--game--inner',
    '[class]': 'scaleGameClass()',
    '(pointerenter)': 'toggleOptionsOnHover($event, isDesktop())',
    '(pointerleave)': 'toggleOptionsOnHover($event, false)',
    '(focusout)': 'hideOptionsOnBlur($event)',
  },
})
export class GameTile {
  readonly game = input.required<LobbyCasinoGame>();
  /** For a "live" lobby, the game's dialog also shows the number of the table. */
  readonly lobbyImplementation = input<string | null>();
  /** Size of the tile, as set by its room. */
  readonly scaleFactor = input<number>();
  readonly enlargeGame = input(false);

  protected readonly games = inject(LobbyGameStarter);
  private readonly dialogs = inject(UserDialogs);
  private readonly gameplay = inject(GameplayService);
  private readonly helper = inject(LobbyHelperService);
  private readonly pictures = inject(GamePictures);
  private readonly translate = inject(TranslateService);
  private readonly viewType = inject(ViewTypeService).viewType;

  protected readonly isDesktop = computed(() => this.viewType() === 'DESKTOP');
  protected readonly showGameOptions = signal(false);
  protected readonly casinoGame = computed(() => this.game().casinoGame);
  protected readonly isVirtual = computed(() =>
    this.helper.isGamesOfTypeVirtualForDisplay(this.casinoGame()),
  );
  protected readonly address = computed(() => this.pictures.addressOf(this.casinoGame()));
  /** Class for the size of the tile, used by operators' skins. */
  protected readonly scaleGameClass = computed(() => {
    const scale = this.scaleFactor() || 1;
    let size = '';
    if (this.enlargeGame()) size = '-double';
    else if (scale < 1) size = '-smaller';
    else if (scale > 1) size = '-bigger';
    return `casino-game-qq-inner${size}`;
  });
  /** The name is shown until the picture is loaded. */
  protected readonly pictureState = linkedSignal((): 'loading' | 'loaded' | 'missing' =>
    this.address() ? 'loading' : 'missing',
  );
  protected readonly isFavorite = computed(() =>
    this.helper.isFavorite(this.casinoGame().gameId, this.casinoGame().provider),
  );
  /** Label for screen readers, which can't read the picture. */
  protected readonly name = computed(() => {
    const { gameName, gameProducer } = this.casinoGame();
    const favorite = this.isFavorite() && this.translate.instant('casino.favorite_game');
    return [gameName, gameProducer, favorite].filter(Boolean).join(', ');
  });

  /**
   * Ignores touches, because a finger leaves the tile on every tap, before the click. The buttons must stay open
   * for the next tap.
   */
  protected toggleOptionsOnHover({ pointerType }: PointerEvent, isWithin: boolean): void {
    if (pointerType !== 'touch') this.showGameOptions.set(isWithin);
  }

  protected open(tile: HTMLElement): void {
    if (this.isVirtual()) void this.gameplay.startGame(this.casinoGame(), 'login');
    else if (this.isDesktop()) {
      this.showGameOptions.set(true);
      // The buttons close when the tile loses focus, but some browsers don't focus a button when it is tapped.
      tile.focus({ preventScroll: true });
    } else void this.openModalDialog();
  }

  /** At a table with limits, the user chooses the stake limit first. */
  protected playForReal(): void {
    if (hasTableLimits(this.casinoGame())) void this.openModalDialog();
    else this.games.play(this.casinoGame(), false);
  }

  protected hideOptionsOnBlur({ currentTarget, relatedTarget }: FocusEvent): void {
    const isWithin = (currentTarget as Element).contains(relatedTarget as Element | null);
    if (!isWithin && !(currentTarget as Element).matches(':hover')) this.showGameOptions.set(false);
  }

  private async openModalDialog(): Promise<void> {
    await this.dialogs.open('gamePlayModal', async () => {
      const { GamePlayModal } = await import('bundles/casino');
      const componentProps = { game: this.game(), lobbyImplementation: this.lobbyImplementation() };
      return { component: GamePlayModal, componentProps, cssClass: 'popup-modal' };
    });
  }
}

import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import type { VivoTableLimit } from '../../games/casino-game';
import { LiveTablePanel } from '../../live-tables/live-table-panel/live-table-panel';
import { VivoTables, hasTableLimits } from '../../live-tables/vivo-tables';
import { GamePictures } from '../game-pictures';
import { GameMarks } from '../game-tile/game-marks';
import { GameStar } from '../game-star/game-star';
import type { LobbyCasinoGame } from '../lobby';
import { LobbyGameStarter } from '../lobby-game-starter';

/** Dialog for one game, with the buttons to play it. */
@Component({
  selector: 'qz-lobby-game-play',
  imports: [Failure, GameMarks, GameStar, LiveTablePanel, ModalHeader, TranslatePipe],
  templateUrl: './game-play-modal.html',
  styleUrl: './game-play-modal.css',
  host: { class: 'casino-popup--wrapper' },
})
export class GamePlayModal {
  readonly game = input.required<LobbyCasinoGame>();
  readonly lobbyImplementation = input<string | null>();

  private readonly dialogs = inject(UserDialogs);
  private readonly games = inject(LobbyGameStarter);
  private readonly nav = inject(NavController);
  private readonly pictures = inject(GamePictures);
  private readonly tables = inject(VivoTables);
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());

  protected readonly casinoGame = computed(() => this.game().casinoGame);
  protected readonly address = computed(() => this.pictures.addressOf(this.casinoGame()));
  protected readonly title = computed(() => {
    const { gameName, gameId } = this.casinoGame();
    return this.lobbyImplementation() === 'live'
      ? `${gameName}, table ${gameId.split('_').at(-1)}`
      : gameName;
  });
  protected readonly showFinishRegistrationButton = computed(() => this.user()?.registrationStatus != null);

  /** Stake limits of the game's table, from which the user chooses. `null` until they are loaded. */
  protected readonly limits = signal<readonly VivoTableLimit[] | null>(null);
  protected readonly showsLimits = signal(false);

  constructor() {
    effect(() => void this.loadLimits());
  }

  protected async loadLimits(): Promise<void> {
    const game = this.casinoGame();
    if (hasTableLimits(game)) this.limits.set(await this.tables.limitsOf(game));
  }

  protected playForReal(): void {
    if (hasTableLimits(this.casinoGame())) this.showsLimits.update((shown) => !shown);
    else this.play(false);
  }

  protected play(demo: boolean, limit?: VivoTableLimit): void {
    const selectedLimitId = (limit ?? this.casinoGame().limits?.[0])?.limitID;
    this.close();
    this.games.play({ ...this.casinoGame(), selectedLimitId }, demo);
  }

  protected goToFinishRegistration(): void {
    this.close();
    void this.nav.navigateRoot(`/${AppNavigationRoutes.FINISH_REGISTRATION}`);
  }

  protected close(): void {
    void this.dialogs.close('gamePlayModal');
  }
}

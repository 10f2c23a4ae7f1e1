import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import type { VivoTableLimit } from '../../games/casino-game';
import { GamePictures } from '../game-pictures';
import { GameMarks } from '../game-tile/game-marks';
import { GameStar } from '../game-star/game-star';
import { LiveTablePanel } from '../live-table-panel/live-table-panel';
import type { LobbyCasinoGame } from '../lobby';
import { LobbyGames } from '../lobby-games';

/** One game, and how it can be played. */
@Component({
  selector: 'qz-lobby-game-play',
  imports: [GameMarks, GameStar, LiveTablePanel, ModalHeader, TranslatePipe],
  templateUrl: './game-play-modal.html',
  styleUrl: './game-play-modal.css',
})
export class GamePlayModal {
  readonly game = input.required<LobbyCasinoGame>();
  readonly lobbyImplementation = input<string | null>();

  private readonly dialogs = inject(UserDialogs);
  private readonly games = inject(LobbyGames);
  private readonly nav = inject(NavController);
  private readonly pictures = inject(GamePictures);
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());

  protected readonly casinoGame = computed(() => this.game().casinoGame);
  protected readonly address = computed(() => this.pictures.addressOf(this.casinoGame()));
  protected readonly title = computed(() => {
    const { gameName, gameId } = this.casinoGame();
    return this.lobbyImplementation() === 'live'
      ? `${gameName}, table ${gameId.split('_').at(-1)}`
      : gameName;
  });
  protected readonly mustFinishRegistration = computed(() => this.user()?.registrationStatus != null);

  protected play(demo: boolean, limit?: VivoTableLimit): void {
    const selectedLimitId = (limit ?? this.casinoGame().limits?.[0])?.limitID;
    this.close();
    this.games.play({ ...this.casinoGame(), selectedLimitId }, demo);
  }

  protected finishRegistration(): void {
    this.close();
    void this.nav.navigateRoot(`/${AppNavigationRoutes.FINISH_REGISTRATION}`);
  }

  protected close(): void {
    void this.dialogs.close('gamePlayModal');
  }
}

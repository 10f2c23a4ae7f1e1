import { Service, inject } from '@angular/core';
import { answerOrNull } from '../../core/session/answer-of';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { MenuGames } from '../../toolbar/menu-games';
import { GameplayService } from './gameplay-service';
import { LobbyService } from '../lobbies/lobby-service';
import { ProvidersService } from './providers-service';

/** Starts the games that stand in toolbars and menus by themselves. */
@Service()
export class MenuGamesService implements MenuGames {
  private readonly parameters = inject(ParameterUtils);
  private readonly providers = inject(ProvidersService);
  private readonly lobbies = inject(LobbyService);
  private readonly gameplay = inject(GameplayService);
  private readonly authState = inject(AuthStateService);

  isEvenPokerEnabled(): boolean {
    return this.parameters.isIcParameterOn('enableEvenPoker') && this.providers.isEnableProvider('EVENBET');
  }

  /** A guest plays for nothing, where the game lets him. */
  async start(gameId: string, provider: string): Promise<void> {
    const casinoGame = await answerOrNull(this.lobbies.getCasinoGameByIdAndProvider(gameId, provider));
    if (!casinoGame) return;
    const demo = !this.authState.isAuthenticated();
    if (demo && casinoGame.demoAvailable !== true) return;
    await this.gameplay.startProvider(demo, true, { casinoGame, demo });
  }
}

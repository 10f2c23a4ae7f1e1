import { Service, inject } from '@angular/core';
import { responseOrNull } from '../../core/session/response-of';
import type { MenuGames } from '../../toolbar/menu-games';
import { GameplayService } from './gameplay-service';
import { LobbyService } from '../lobbies/lobby-service';
import { EvenPokerService } from '../poker/even-poker-service';

/** Starts games that have their own entry in toolbars and menus. */
@Service()
export class MenuGamesService implements MenuGames {
  private readonly evenPokerService = inject(EvenPokerService);
  private readonly lobbies = inject(LobbyService);
  private readonly gameplay = inject(GameplayService);

  isEvenPokerEnabled(): boolean {
    return this.evenPokerService.isEvenPokerEnabled();
  }

  async start(gameId: string, provider: string): Promise<void> {
    const casinoGame = await responseOrNull(this.lobbies.getCasinoGameByIdAndProvider(gameId, provider));
    if (casinoGame) await this.gameplay.startGame(casinoGame, 'nothing');
  }
}

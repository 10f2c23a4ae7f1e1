import { Service, inject } from '@angular/core';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import type { CasinoGame } from '../games/casino-game';
import { GameplayService } from '../games/gameplay-service';
import { GamePictures } from './game-pictures';

/** Starts a game from a lobby, and reports it to the marketing tags. */
@Service()
export class LobbyGameStarter {
  private readonly gameplay = inject(GameplayService);
  private readonly pictures = inject(GamePictures);
  private readonly scripts = inject(ScriptLoaderService);

  play(casinoGame: CasinoGame, demo: boolean): void {
    const picture = this.pictures.addressOf(casinoGame);
    if (demo) void this.scripts.loadSportradarCasinoGamePreview(casinoGame, picture);
    else void this.scripts.loadSportradarCasinoGameSelected(casinoGame, picture);
    void this.gameplay.startProvider(demo, true, { casinoGame, demo });
  }
}

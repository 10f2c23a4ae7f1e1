import { Service, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ImageService } from '../../core/images/image-service';
import type { CasinoGame } from '../games/casino-game';
import { gameKey } from './room-games';

/** Addresses of the game pictures. */
@Service()
export class GamePictures {
  private readonly images = inject(ImageService);
  private readonly set = toSignal(this.images.getCasinoGameImages());
  private readonly byGame = computed(() => {
    const entries = this.set()?.ImageWithTranslations ?? [];
    return new Map(entries.map(({ casinoGame, iImage }) => [gameKey(casinoGame as CasinoGame), iImage]));
  });

  /** Returns `undefined` if the game has no picture, or until the pictures are loaded. */
  addressOf(game: CasinoGame): string | undefined {
    const image = this.byGame().get(gameKey(game));
    return image && this.images.getImageSrc(image.id, image.fileType);
  }
}

import { Component, DestroyRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { interval } from 'rxjs';
import type { CasinoGame } from '../../casino/games/casino-game';
import { GameplayService } from '../../casino/games/gameplay-service';
import { type ImageEntry, ImageService, type ImageSet } from '../../core/images/image-service';
import { PictureLinks } from '../../offer-view/picture-links';

const ROTATION_INTERVAL = 5000;

/** Rotates the operator's banners in one place. */
@Component({
  selector: 'qz-banner-frame',
  imports: [TranslatePipe],
  template: `
    @if (currentBannerImgSrc(); as address) {
      <button type="button" [disabled]="!isClickable()" (click)="open()">
        <img [src]="address" [alt]="'banner.name' | translate" />
      </button>
    }
  `,
  styleUrl: './banner-frame.css',
})
export class BannerFrame implements OnInit {
  /** Read once, so that the banner doesn't change under the pointer when the list is reloaded. */
  readonly bannersData = input<ImageSet | null>();

  protected readonly currentBannerImgSrc = computed(() => {
    const image = this.current()?.iImage;
    return image && this.images.getImageSrc(image.id, image.fileType);
  });
  protected readonly isClickable = computed(() => {
    const banner = this.current();
    return !!banner && (!!gameOf(banner) || !!banner.iImage.externalLink);
  });

  private readonly banners = signal<readonly ImageEntry[]>([]);
  private readonly bannersCurrentIndex = signal(0);
  private readonly current = computed(() => this.banners()[this.bannersCurrentIndex()]);
  private readonly images = inject(ImageService);
  private readonly gameplay = inject(GameplayService);
  private readonly links = inject(PictureLinks);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    const banners = this.bannersData()?.ImageWithTranslations ?? [];
    this.banners.set(banners);
    if (banners.length < 2) return;
    this.showNext();
    interval(ROTATION_INTERVAL)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.showNext());
  }

  protected open(): void {
    const banner = this.current();
    const casinoGame = banner && gameOf(banner);
    if (casinoGame) void this.gameplay.startGame(casinoGame, 'login');
    else if (banner?.iImage.externalLink)
      this.links.openLink(banner.iImage.externalLink, banner.iImage.target);
  }

  private showNext(): void {
    this.bannersCurrentIndex.update((index) => (index + 1) % this.banners().length);
  }
}

function gameOf({ casinoGame }: ImageEntry): CasinoGame | null {
  const game = casinoGame as CasinoGame | null | undefined;
  return game?.gameId && game.provider ? game : null;
}

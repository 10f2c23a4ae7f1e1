import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { map, switchMap } from 'rxjs';
import { ImageService, type ImageSet } from '../../core/images/image-service';
import { BannerFrame } from '../banner-frame/banner-frame';

/** The three banner places of the left or the right column. */
@Component({
  selector: 'qz-side-banners',
  imports: [BannerFrame],
  template: `
    @for (banner of banners(); track $index + picturesOf(banner)) {
      <qz-banner-frame [bannersData]="banner" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: var(--qz-space-2);
      padding: var(--qz-space-2);
    }

    :host:not(:has(img)) {
      display: none;
    }
  `,
})
export class SideBanners {
  readonly side = input.required<'left' | 'right'>();

  private readonly images = inject(ImageService);
  protected readonly banners = toSignal(
    toObservable(this.side).pipe(switchMap((side) => (side === 'left' ? this.left() : this.right()))),
  );

  /** Key for the `@for`: a frame is only replaced if its pictures change, for example with the language. */
  protected picturesOf(banner: ImageSet | null): string {
    return (banner?.ImageWithTranslations ?? []).map(({ iImage }) => ` ${iImage.id}`).join('');
  }

  private left() {
    return this.images
      .getLeftBannerImages()
      .pipe(map(({ leftBanner1, leftBanner2, leftBanner3 }) => [leftBanner1, leftBanner2, leftBanner3]));
  }

  private right() {
    return this.images
      .getRightBannerImages()
      .pipe(
        map(({ rightBanner1, rightBanner2, rightBanner3 }) => [rightBanner1, rightBanner2, rightBanner3]),
      );
  }
}

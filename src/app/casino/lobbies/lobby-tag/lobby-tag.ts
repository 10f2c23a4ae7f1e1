import { Component, computed, inject, input, output } from '@angular/core';
import { ImageService } from '../../../core/images/image-service';
import type { CasinoRoom } from '../lobby';

/** Picture button that opens a room. */
@Component({
  selector: 'qz-casino-lobby-tag',
  template: `
    <button type="button" [attr.aria-label]="casinoRoom().label" (click)="opened.emit()">
      @if (address(); as source) {
        <img alt="" loading="lazy" [src]="source" />
      } @else {
        {{ casinoRoom().label }}
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      display: block;
      width: 100%;
      aspect-ratio: 3 / 2;
      padding: 0;
      border: 0;
      border-radius: var(--qz-radius);
      background: var(--qz-base);
      color: var(--qz-on-base);
      font: inherit;
      font-weight: 600;
      overflow: hidden;
      cursor: pointer;
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class LobbyTag {
  readonly casinoRoom = input.required<CasinoRoom>();
  readonly opened = output<void>();

  private readonly images = inject(ImageService);

  protected readonly address = computed(() => {
    const { imageId, imageFileType } = this.casinoRoom();
    return imageId ? this.images.getImageSrc(imageId, imageFileType ?? '') : null;
  });
}

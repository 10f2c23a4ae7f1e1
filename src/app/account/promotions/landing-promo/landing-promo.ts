import { Component, DestroyRef, type OnInit, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { interval } from 'rxjs';
import type { ImageEntry } from '../../../core/images/image-records';
import { Modals } from '../../../core/overlays/modals';
import { PictureLinks } from '../../../offer-view/picture-links';

/** Shows the operator's images one after the other. The user can close it after the first one. */
@Component({
  selector: 'qz-landing-promo',
  imports: [TranslatePipe],
  template: `
    @if (canClose()) {
      <button
        type="button"
        class="close icon-close"
        [attr.aria-label]="'global.close' | translate"
        (click)="close()"
      ></button>
    } @else {
      <div class="progress" [style.animation-duration.ms]="timeout()"></div>
    }
    <button type="button" class="picture" (click)="imageClicked()">
      <img [src]="imageUrls()[current()]" [alt]="'banner.name' | translate" />
    </button>
  `,
  styleUrl: './landing-promo.css',
})
export class LandingPromo implements OnInit {
  readonly images = input.required<readonly ImageEntry[]>();
  /** In the same order as `images`. */
  readonly imageUrls = input.required<readonly string[]>();
  /** How long each image is shown, in milliseconds. */
  readonly timeout = input.required<number>();

  protected readonly current = signal(0);
  protected readonly canClose = signal(false);

  private readonly destroyRef = inject(DestroyRef);
  private readonly modals = inject(Modals);
  private readonly imageLinks = inject(PictureLinks);

  ngOnInit(): void {
    interval(this.timeout())
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        this.current.update((index) => (index + 1) % this.imageUrls().length);
        this.canClose.set(true);
      });
  }

  protected async close(): Promise<void> {
    await this.modals.dismiss();
  }

  protected async imageClicked(): Promise<void> {
    const image = this.images()[this.current()];
    if (!image || !this.imageLinks.hasLink(image)) return;
    await this.close();
    await this.imageLinks.open(image);
  }
}

import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Subscription } from 'rxjs';
import { playStream } from '../stream-player';

/** Shows the stream of a match. */
@Component({
  selector: 'qz-stream-video',
  imports: [TranslatePipe],
  templateUrl: './stream-video.html',
  styleUrl: './stream-video.css',
})
export class StreamVideo {
  readonly matchCode = input.required<number | string>();
  readonly url = input<string | null>();
  /** Shows the browser's controls. Otherwise the user can only switch the sound on and off. */
  readonly hls = input(false);

  protected readonly isMuted = signal(true);
  protected readonly hasFailed = signal(false);

  private readonly video = viewChild.required<ElementRef<HTMLVideoElement>>('video');
  private playing = Subscription.EMPTY;

  constructor() {
    afterNextRender(() => {
      const url = this.url();
      if (!url) return;
      this.playing = playStream(this.video().nativeElement, url).subscribe({
        error: () => this.hasFailed.set(true),
      });
    });
    inject(DestroyRef).onDestroy(() => this.release());
  }

  /** Stops the stream and its downloads. */
  release(): void {
    this.playing.unsubscribe();
  }
}

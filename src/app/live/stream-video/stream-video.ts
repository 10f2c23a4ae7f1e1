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
import type Hls from 'hls.js';
import { Subscription } from 'rxjs';
import { clientPart } from '../../core/start/client-parts';

/** Plays the stream of a match. Only browsers that can't read its playlists by themselves fetch a player. */
@Component({
  selector: 'qz-stream-video',
  imports: [TranslatePipe],
  templateUrl: './stream-video.html',
  styleUrl: './stream-video.css',
})
export class StreamVideo {
  readonly matchCode = input.required<number | string>();
  readonly url = input<string | null>();
  /** With the browser's own controls; otherwise the viewer only has the sound to switch. */
  readonly hls = input(false);

  protected readonly isMuted = signal(true);
  protected readonly hasFailed = signal(false);

  private readonly video = viewChild.required<ElementRef<HTMLVideoElement>>('video');
  private loading = Subscription.EMPTY;
  private player: Hls | null = null;
  private playsItself = false;

  constructor() {
    afterNextRender(() => this.start());
    inject(DestroyRef).onDestroy(() => this.release());
  }

  /** Ends the stream: nothing is loaded any more. */
  release(): void {
    this.loading.unsubscribe();
    this.player?.destroy();
    this.player = null;
    const video = this.video().nativeElement;
    this.playsItself = false;
    video.replaceChildren();
    video.removeAttribute('src');
    video.load();
  }

  /** The browser also complains of a playlist that it can't read and the player then reads. */
  protected reportFailure(): void {
    if (this.playsItself) this.hasFailed.set(true);
  }

  private start(): void {
    const url = this.url();
    const video = this.video().nativeElement;
    this.playsItself = !!video.canPlayType('application/vnd.apple.mpegurl');
    if (!url || this.playsItself) return;
    this.loading = clientPart(() => import('hls.js')).subscribe(({ default: Player }) => {
      if (!Player.isSupported()) return;
      const player = new Player();
      this.player = player;
      player.on(Player.Events.MANIFEST_PARSED, () => {
        video.muted = true;
        // A browser that allows no playback before a touch leaves it to the controls.
        video.play().catch(() => undefined);
      });
      player.on(Player.Events.ERROR, (_, { fatal }) => {
        if (!fatal) return;
        player.destroy();
        this.hasFailed.set(true);
      });
      player.loadSource(url);
      player.attachMedia(video);
    });
  }
}

/*
 * Requests a token for the fixture after the first render and then plays the stream in one of two
 * ways. In a browser, the service puts the player into this component's container. Otherwise the
 * address of the stand-alone page is set, and the template replaces the container with an iframe.
 * Failures on the way are reported to the parent through one output.
 */
import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilsService } from '../../../core/device/utils-service';
import { DomainService } from '../../../core/settings/domain-service';
import { FrameSourcePipe } from '../../../shared-ui/frame/frame-source-pipe';
import { StatsPerformStreamService, type StreamSettings } from '../stats-perform-stream-service';

/** Container of the vendor's own player. In the app, it is an iframe with a page of the mobile site. */
@Component({
  selector: 'qz-stats-perform-stream',
  imports: [FrameSourcePipe, TranslatePipe],
  template: `
    @if (statsPerformNativeUrl(); as url) {
      <iframe [src]="url | frameSource" [title]="'live.media.filter.video' | translate"></iframe>
    } @else {
      <div #container id="statsPerformStreamContainer"></div>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border-radius: var(--qz-radius);
      background: #000;
    }

    iframe {
      display: block;
      width: 100%;
      height: 100%;
      min-height: 32vh;
      border: 0;
    }

    div {
      aspect-ratio: 16 / 9;
    }
  `,
})
export class StatsPerformStream {
  readonly fixtureId = input.required<string>();
  /**
   * "unavailable" if the platform has responded that there is no stream, "unanswered" if a request has failed.
   */
  readonly failed = output<'unavailable' | 'unanswered'>();

  /**
   * While this is null the template shows the container, which must exist before the player can be
   * loaded into it.
   */
  protected readonly statsPerformNativeUrl = signal<string | null>(null);
  private readonly streams = inject(StatsPerformStreamService);
  private readonly device = inject(UtilsService);
  private readonly domain = inject(DomainService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly container = viewChild<ElementRef<HTMLElement>>('container');

  constructor() {
    // The container can be queried only once the view has been rendered. The callback runs once,
    // so a later change of fixtureId doesn't start another stream.
    afterNextRender(() => {
      const fixtureId = this.fixtureId();
      this.streams
        .getStatsPerformStreamData(fixtureId)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe({
          // The token response lacks the fixture's id, which the player needs too, so it is added
          // here.
          next: (response) =>
            response.data ? this.play({ ...response.data, fixtureId }) : this.failed.emit('unavailable'),
          error: () => this.failed.emit('unanswered'),
        });
    });
  }

  private play(settings: StreamSettings): void {
    const container = this.container()?.nativeElement;
    if (!this.device.isNative() && container) {
      this.streams.loadStatsPerformScript(settings, container);
      // Closes exactly the container that was filled. A lookup by id at this point could find the
      // element of another page.
      this.destroyRef.onDestroy(() => this.streams.closeStatsPerformStream(container));
      return;
    }
    // Also reached in a browser if the container is missing.
    this.streams
      .getStatsPerformUrlForNative(settings)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // The page's path starts with a slash, so one at the end of the site's address is removed
        // to avoid a double slash.
        next: (page) =>
          this.statsPerformNativeUrl.set(this.domain.getVudo2Address().replace(/\/$/, '') + page),
        error: () => this.failed.emit('unanswered'),
      });
  }
}

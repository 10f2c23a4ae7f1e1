import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, catchError, concat, map, of, switchMap } from 'rxjs';
import { UtilsService } from '../../core/device/utils-service';
import { DomainService } from '../../core/settings/domain-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { BetRadarLmtService } from '../../offer-data/streams/bet-radar-lmt-service';
import { LiveStreamService } from '../../offer-data/streams/live-stream-service';
import { StatsPerformStreamService } from '../stats-perform/stats-perform-stream-service';
import { playStream } from '../stream-player';

const BOX_STYLE =
  'display: block; width: 100%; height: 32vh; min-height: 170px; max-height: 300px; border: 0;';

/**
 * Finds what the partner's widget can show of a running match: its stream, else its tracker, else a placeholder.
 * Emits an element that the subscriber must add to the page at once. Its content stops when the subscription
 * ends.
 */
@Service()
export class WidgetMedia {
  private readonly streams = inject(LiveStreamService);
  private readonly statsPerform = inject(StatsPerformStreamService);
  private readonly trackers = inject(BetRadarLmtService);
  private readonly device = inject(UtilsService);
  private readonly domain = inject(DomainService);
  private readonly translate = inject(TranslateService);

  /** Emits the placeholder if there is no match, or if its stream or tracker fails. */
  createFor(match: LiveHeader | undefined): Observable<HTMLElement> {
    return this.selectMedia(match).pipe(catchError(() => of(this.placeholder())));
  }

  private selectMedia(match: LiveHeader | undefined): Observable<HTMLElement> {
    if (match && this.streams.isStreamEnabled(match)) {
      const isVendorStream = this.streams.getStreamPriorityForMatch(match) === 'SP';
      return isVendorStream ? this.vendorStream(match.statsPerformId!) : this.video(match);
    }
    const hasTracker = match && this.trackers.lmtEnabled(match.brMatchId, match.sport);
    return hasTracker ? this.tracker(match) : of(this.placeholder());
  }

  private video(match: LiveHeader): Observable<HTMLElement> {
    return this.streams.openMatchStream(match).pipe(
      switchMap((address) => {
        if (!address) return of(this.placeholder());
        const video = element('video', { id: `kero-video-${match.matchCode}`, class: 'video-js' }, BOX_STYLE);
        Object.assign(video, { playsInline: true, controls: true, autoplay: true, muted: true });
        return concat(of(video), playStream(video, address));
      }),
    );
  }

  /** Uses its own id, because the match page may contain another tracker of the same match. */
  private tracker({ brMatchId, sport }: LiveHeader): Observable<HTMLElement> {
    const id = `${brMatchId}-kero`;
    const wrapper = element('div', {}, 'width: 100%; max-width: 430px; margin: auto');
    wrapper.append(
      element('div', { id: `sr-scoreboard-${id}`, class: `lmt-container-1 lmt-container-${id}` }),
    );
    return emitAndStart(wrapper, () => {
      const widget = this.trackers.addWidget(sport, id, 'match', 'MOBILE', { matchId: brMatchId });
      return () => this.trackers.removeWidget(widget, sport, id, 'match');
    });
  }

  private vendorStream(fixtureId: string): Observable<HTMLElement> {
    return this.statsPerform.getStatsPerformStreamData(fixtureId).pipe(
      switchMap((response) => {
        if (!response.data) return of(this.placeholder());
        const settings = { ...response.data, fixtureId };
        if (this.device.isNative()) {
          return this.statsPerform
            .getStatsPerformUrlForNative(settings)
            .pipe(map((page) => this.frame(page)));
        }
        const container = element('div', { id: 'statsPerformStreamContainer' }, BOX_STYLE);
        return emitAndStart(container, () => {
          this.statsPerform.loadStatsPerformScript(settings, container);
          return () => this.statsPerform.closeStatsPerformStream(container);
        });
      }),
    );
  }

  private frame(page: string): HTMLElement {
    const src = this.domain.getVudo2Address().replace(/\/$/, '') + page;
    return element('iframe', { src, title: this.translate.instant('live.media.filter.video') }, BOX_STYLE);
  }

  private placeholder(): HTMLElement {
    const name = this.translate.instant('live.match.stream.unavailable');
    const placeholderStyle = `${BOX_STYLE} background: url(assets/img/no-stream-available.png) center no-repeat`;
    return element('div', { role: 'img', 'aria-label': name }, placeholderStyle);
  }
}

/**
 * Emits the element and then starts its content, which needs the element to be in the page. `start` returns the
 * function that stops it.
 */
function emitAndStart(content: HTMLElement, start: () => () => void): Observable<HTMLElement> {
  return new Observable((subscriber) => {
    subscriber.next(content);
    return start();
  });
}

/** Sets values from outside only as attributes, never as markup. */
function element<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  attributes: Readonly<Record<string, string>>,
  style = '',
): HTMLElementTagNameMap[K] {
  const created = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) created.setAttribute(name, value);
  created.style.cssText = style;
  return created;
}

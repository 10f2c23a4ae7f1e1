import { Injector, Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, map } from 'rxjs';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { withDecoder } from '../../core/push/with-decoder';
import { pathOf } from '../../core/requests/path-of';
import { RestApi } from '../../core/requests/rest-api';
import { LatestResponse } from '../../core/session/latest-response';
import { type OdFeedStatus, isBettingDisabled } from './od-feed-status';

/** Tells for which odds feeds betting is disabled. */
@Service()
export class OdFeedService {
  private readonly rest = inject(RestApi);
  private readonly injector = inject(Injector);
  private readonly feeds = new BehaviorSubject<ReadonlyMap<string, OdFeedStatus>>(new Map());
  /** The states pushed since the last request was sent: its response may be older. */
  private readonly pushed = new Map<string, OdFeedStatus>();
  private readonly polled = new LatestResponse<Record<string, OdFeedStatus>>('the status of the odds feeds');

  constructor() {
    this.polled
      .asObservable()
      .subscribe((feeds) => this.feeds.next(new Map([...Object.entries(feeds), ...this.pushed])));
  }

  /** Called once on startup. Follows the pushed changes from then on. */
  init(changes: Observable<PushFrame>): void {
    changes.pipe(withDecoder(this.injector)).subscribe(([frame, messages]) => {
      const message = messages.decodeMessage<{ body?: string }>(frame.body, isCompressed(frame));
      const feed = message?.body && messages.decodeMessage<OdFeedStatus>(message.body, false);
      if (!feed) return;
      this.pushed.set(feed.code, feed);
      this.feeds.next(new Map([...this.feeds.value, ...this.pushed]));
    });
  }

  reload(language: string): void {
    this.pushed.clear();
    this.polled.poll(this.rest.get(pathOf`/offer/${language}/feed`));
  }

  /** Evaluated whenever the feeds are published, but not when `disableBetDelay` ends in between. */
  odFeedDisabledForCode(code: string): Observable<boolean> {
    return this.feeds.pipe(map((feeds) => isBettingDisabled(feeds.get(code), Date.now())));
  }
}

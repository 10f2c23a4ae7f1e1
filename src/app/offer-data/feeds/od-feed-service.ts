import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, map } from 'rxjs';
import { MessageUtilService } from '../../core/push/message-util-service';
import { isCompressed } from '../../core/push/push-frame';
import { WebsocketService } from '../../core/push/websocket-service';
import { pathOf } from '../../core/requests/path-of';
import { RestApi } from '../../core/requests/rest-api';
import { PolledAnswer } from '../../core/session/polled-answer';
import { type OdFeedStatus, isBettingDisabled } from './od-feed-status';

/** Tells on which feeds of odds betting is switched off. */
@Service()
export class OdFeedService {
  private readonly rest = inject(RestApi);
  private readonly push = inject(WebsocketService);
  private readonly messages = inject(MessageUtilService);
  private readonly feeds = new BehaviorSubject<ReadonlyMap<string, OdFeedStatus>>(new Map());
  private readonly polled = new PolledAnswer<Record<string, OdFeedStatus>>('the feeds of odds');

  constructor() {
    this.polled.asObservable().subscribe((feeds) => this.feeds.next(new Map(Object.entries(feeds))));
  }

  /** Called once; pushed changes are followed from then on. */
  init(): void {
    this.push.getOdFeedMessageReceived().subscribe((frame) => {
      const message = this.messages.decodeMessage<{ body?: string }>(frame.body, isCompressed(frame));
      const feed = message?.body && this.messages.decodeMessage<OdFeedStatus>(message.body, false);
      if (feed) this.feeds.next(new Map(this.feeds.value).set(feed.code, feed));
    });
  }

  reload(language: string): void {
    this.polled.poll(this.rest.get(pathOf`/offer/${language}/feed`));
  }

  /** Judged whenever the feeds are published, not when a delay runs out in between. */
  odFeedDisabledForCode(code: string): Observable<boolean> {
    return this.feeds.pipe(map((feeds) => isBettingDisabled(feeds.get(code), Date.now())));
  }
}

import { Service, inject } from '@angular/core';
import { BehaviorSubject, EMPTY, type Observable, Subject, catchError, map, switchMap } from 'rxjs';
import { MessageUtilService } from '../../core/push/message-util-service';
import { isCompressed } from '../../core/push/push-frame';
import { WebsocketService } from '../../core/push/websocket-service';
import { pathOf } from '../../core/requests/path-of';
import { RestApi } from '../../core/requests/rest-api';
import { type OdFeedStatus, isBettingDisabled } from './od-feed-status';

/** Tells on which feeds of odds betting is switched off. */
@Service()
export class OdFeedService {
  private readonly rest = inject(RestApi);
  private readonly push = inject(WebsocketService);
  private readonly messages = inject(MessageUtilService);
  private readonly feeds = new BehaviorSubject<ReadonlyMap<string, OdFeedStatus>>(new Map());
  private readonly wanted = new Subject<string>();

  constructor() {
    this.wanted.pipe(switchMap((language) => this.request(language))).subscribe((feeds) => {
      this.feeds.next(new Map(Object.entries(feeds)));
    });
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
    this.wanted.next(language);
  }

  /** Judged whenever the feeds are published, not when a delay runs out in between. */
  odFeedDisabledForCode(code: string): Observable<boolean> {
    return this.feeds.pipe(map((feeds) => isBettingDisabled(feeds.get(code), Date.now())));
  }

  private request(language: string): Observable<Record<string, OdFeedStatus>> {
    return this.rest.get<Record<string, OdFeedStatus>>(pathOf`/offer/${language}/feed`).pipe(
      catchError((error) => {
        console.error('The feeds of odds could not be read:', error);
        return EMPTY;
      }),
    );
  }
}

import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, ReplaySubject, debounceTime, filter, timer } from 'rxjs';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { EventStreams, REOPEN_DELAY, SILENCE, isClosed, parseEvent } from './event-streams';

/** An update of a pre-match match. Its other fields are passed on as they are. */
export interface MatchUpdate {
  readonly [key: string]: unknown;
  readonly matchId: number;
  readonly tmstmp: number;
}

const WATCH_FIRST = 1000;
const WATCH_EVERY = 5000;
/** How long a late subscriber still receives an update, in milliseconds. */
const KEPT = 60000;
const QUIET = 500;

/** Receives the changes of the pre-match offer, in editions that push them. */
@Service()
export class OfferEventsService {
  private readonly streams = inject(EventStreams);
  private readonly parameters = inject(ParameterUtils);
  private readonly address = this.parameters.getIcParameterValue('vudo2offerAppUrl') ?? '';
  private readonly updates = new ReplaySubject<MatchUpdate>(Infinity, KEPT);
  private stream: EventSource | null = null;
  private lastPing: number | undefined;
  private retry: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    timer(WATCH_FIRST, WATCH_EVERY)
      .pipe(
        filter(() => this.lastPing !== undefined && Date.now() - this.lastPing > SILENCE),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.initializeLiveEventsConnection());
  }

  initializeLiveEventsConnection(): void {
    if (!this.streams.isSupported()) return;
    clearTimeout(this.retry);
    this.stream?.close();
    const annex = encodeURIComponent(this.parameters.getParameterValue<string>('BOOK_ANNEX_CODE') ?? '');
    const stream = this.streams.open(`${this.address}/offer/subscribe/${annex}`);
    this.stream = stream;
    stream.onerror = () => isClosed(stream) && this.reopenSoon();
    stream.addEventListener('CLOSE', () => this.reopenSoon());
    stream.addEventListener('PING', () => (this.lastPing = Date.now()));
    for (const name of ['PART', 'PREMATCH']) stream.addEventListener(name, (event) => this.take(event));
  }

  /** Emits the latest update of a match after the given time, once a burst of updates is over. */
  getMatchUpdate(matchId: number, tmstmp: number): Observable<MatchUpdate> {
    return this.updates.pipe(
      filter((update) => update.matchId === matchId && update.tmstmp > tmstmp),
      debounceTime(QUIET),
    );
  }

  private take(event: MessageEvent<string>): void {
    const message = parseEvent<{ headers?: Record<string, MatchUpdate> }>(event);
    if (!message) return;
    Object.values(message.headers ?? {}).forEach((update) => this.updates.next(update));
    this.lastPing = Date.now();
  }

  private reopenSoon(): void {
    clearTimeout(this.retry);
    this.retry = setTimeout(() => this.initializeLiveEventsConnection(), REOPEN_DELAY);
  }
}

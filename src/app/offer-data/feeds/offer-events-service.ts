/*
 * Keeps a server-sent event stream open and turns its messages into updates per match. Messages go
 * through `applyUpdates` into a replay subject, from which `getMatchUpdate` serves its
 * subscribers. A closed stream is reopened by a one-time timer, a silent one by a periodic check.
 * Both use `initializeLiveEventsConnection`, which also has to be called once to start.
 */
import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, ReplaySubject, debounceTime, filter, timer } from 'rxjs';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { EventStreams, RECONNECT_DELAY, SILENCE_TIMEOUT, isClosed, parseEvent } from './event-streams';

/** An update of a pre-match match. Its other fields are passed on as they are. */
export interface MatchUpdate {
  readonly [key: string]: unknown;
  readonly matchId: number;
  readonly tmstmp: number;
}

const FIRST_CHECK_DELAY = 1000;
const CHECK_INTERVAL = 5000;
/** How long a late subscriber still receives an update, in milliseconds. */
const UPDATE_LIFETIME = 60000;
const DEBOUNCE_TIME = 500;

/** Receives the changes of the pre-match offer, in editions that push them. */
@Service()
export class OfferEventsService {
  private readonly streams = inject(EventStreams);
  private readonly parameters = inject(ParameterUtils);
  private readonly address = this.parameters.getIcParameterValue('vudo2offerAppUrl') ?? '';
  private readonly updates = new ReplaySubject<MatchUpdate>(Infinity, UPDATE_LIFETIME);
  private stream: EventSource | null = null;
  /**
   * Undefined until the first ping or parsable update, and until then the silence check does
   * nothing. Reconnecting doesn't reset it, so a stream that stays silent is replaced at every
   * check.
   */
  private lastPing: number | undefined;
  private reconnectTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    timer(FIRST_CHECK_DELAY, CHECK_INTERVAL)
      .pipe(
        filter(() => this.lastPing !== undefined && Date.now() - this.lastPing > SILENCE_TIMEOUT),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.initializeLiveEventsConnection());
  }

  initializeLiveEventsConnection(): void {
    if (!this.streams.isSupported()) return;
    // A reconnect that is still pending would otherwise replace the new stream shortly after.
    clearTimeout(this.reconnectTimer);
    this.stream?.close();
    const annex = encodeURIComponent(this.parameters.getParameterValue<string>('BOOK_ANNEX_CODE') ?? '');
    const stream = this.streams.open(`${this.address}/offer/subscribe/${annex}`);
    this.stream = stream;
    // Checks the stream that the handler belongs to, as `this.stream` may already be another one.
    stream.onerror = () => isClosed(stream) && this.scheduleReconnect();
    stream.addEventListener('CLOSE', () => this.scheduleReconnect());
    stream.addEventListener('PING', () => (this.lastPing = Date.now()));
    for (const name of ['PART', 'PREMATCH'])
      stream.addEventListener(name, (event) => this.applyUpdates(event));
  }

  /** Emits the latest update of a match after the given time, once a burst of updates is over. */
  getMatchUpdate(matchId: number, tmstmp: number): Observable<MatchUpdate> {
    // Filtering comes first, so updates of other matches don't restart the wait. Replayed updates
    // are debounced too: a late subscriber gets the last matching one after 500 ms.
    return this.updates.pipe(
      filter((update) => update.matchId === matchId && update.tmstmp > tmstmp),
      debounceTime(DEBOUNCE_TIME),
    );
  }

  private applyUpdates(event: MessageEvent<string>): void {
    const message = parseEvent<{ headers?: Record<string, MatchUpdate> }>(event);
    if (!message) return;
    Object.values(message.headers ?? {}).forEach((update) => this.updates.next(update));
    this.lastPing = Date.now();
  }

  private scheduleReconnect(): void {
    // "CLOSE" and an error may both occur for one stream; they share a single timer.
    clearTimeout(this.reconnectTimer);
    this.reconnectTimer = setTimeout(() => this.initializeLiveEventsConnection(), RECONNECT_DELAY);
  }
}

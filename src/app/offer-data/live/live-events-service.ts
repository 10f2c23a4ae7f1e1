import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, timer } from 'rxjs';
import { onlineAgain } from '../../core/device/online-again';
import { onceDrawn } from '../../core/start/once-drawn';
import {
  EventStreams,
  type OneTimeStream,
  REOPEN_DELAY,
  SILENCE,
  type StreamEvent,
  isClosed,
  parseEvent,
} from '../feeds/event-streams';
import { LiveOfferService } from './live-offer-service';
import type { LiveDeltaMessage, LiveInitMessage } from './live-records';
import { MessageDispatcherService } from './message-dispatcher-service';

const WATCH_FIRST = 2000;
const WATCH_EVERY = 5000;
/**
 * Timeouts for a silent init stream in milliseconds: the first one, and the longest. Each attempt doubles the
 * timeout.
 */
const INIT_SILENCE = 30000;
const LONGEST_INIT_SILENCE = 120000;

/**
 * Connection to the live event server. An init stream sends the whole offer and ends with a marker, then a
 * subscription sends the changes. A watchdog reopens streams that have become silent.
 */
@Service()
export class LiveEventsService {
  private readonly streams = inject(EventStreams);
  private readonly offer = inject(LiveOfferService);
  private readonly dispatcher = inject(MessageDispatcherService);
  private initStream: OneTimeStream | null = null;
  private initHeard = 0;
  private initPatience = INIT_SILENCE;
  private subscription: EventSource | null = null;
  private lastInitId = '';
  private lastPingTmstmp: number | undefined;
  private initRetry: ReturnType<typeof setTimeout> | undefined;
  private retry: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    timer(WATCH_FIRST, WATCH_EVERY)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.watch());
    // The browser reports a stream as open long after the device has gone offline.
    fromEvent(window, 'offline')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.dispatcher.sendErrorMessage());
    onlineAgain().subscribe(() => {
      if (this.initStream) this.initializeLiveEventsConnection();
      else if (this.subscription) this.subscribeOnEvents();
    });
  }

  /** Starts a new init and closes a running one, which would overwrite the offer with older data. */
  initializeLiveEventsConnection(): void {
    if (!this.streams.isSupported()) return this.dispatcher.sendErrorMessage();
    clearTimeout(this.initRetry);
    this.initStream?.close();
    const stream = this.offer.getLiveInitEvent();
    this.initStream = stream;
    this.initHeard = Date.now();
    let isPart = false;
    let held: StreamEvent[] | null = null;
    const take = (event: StreamEvent) => {
      if (stream !== this.initStream) return;
      if (held) return void held.push(event);
      if (event.data.startsWith('END')) return this.endInit(event.data.split(' ')[1] ?? '');
      const message = parseEvent<LiveInitMessage>(event);
      if (!message) return;
      this.dispatcher.sendInit(message, isPart);
      if (isPart) return;
      isPart = true;
      // Let the page render the first message before the others are processed: it holds the beginning of the
      // lists.
      held = [];
      onceDrawn(() => {
        const events = held ?? [];
        held = null;
        events.forEach((next) => setTimeout(take, 0, next));
      });
    };
    stream.onmessage = (event) => {
      this.initHeard = Date.now();
      // Many parts arrive at once. With a task for each, the page can render and react to taps in between.
      setTimeout(take, 0, event);
    };
    stream.onerror = () => {
      clearTimeout(this.initRetry);
      this.initRetry = setTimeout(() => this.initializeLiveEventsConnection(), REOPEN_DELAY);
    };
  }

  private endInit(initId: string): void {
    this.dispatcher.sendReloadSportRequest();
    this.lastInitId = initId;
    this.subscribeOnEvents();
    this.dispatcher.sendInitEnd(true);
    this.initStream?.close();
    this.initStream = null;
    this.initPatience = INIT_SILENCE;
  }

  private subscribeOnEvents(): void {
    clearTimeout(this.retry);
    this.subscription?.close();
    const stream = this.offer.subscribeOnEvent(this.lastInitId);
    this.subscription = stream;
    stream.onopen = () => this.dispatcher.deleteErrorMessage();
    stream.onerror = () => {
      if (!isClosed(stream)) return;
      this.dispatcher.sendErrorMessage();
      clearTimeout(this.retry);
      this.retry = setTimeout(() => this.subscribeOnEvents(), REOPEN_DELAY);
    };
    this.on<LiveInitMessage>(stream, 'PART', (message) => this.dispatcher.sendInit(message, true));
    this.on<LiveDeltaMessage>(stream, 'LIVE', (message) => this.dispatcher.sendDelta(message));
    stream.addEventListener('PING', () => this.heard());
    // The old subscription stays open until the new init has ended. If it is reopened meanwhile, the server may
    // send "CLOSE" again, which must not start another init.
    stream.addEventListener('CLOSE', () => {
      if (!this.initStream) this.initializeLiveEventsConnection();
    });
  }

  private on<T>(stream: EventSource, name: string, apply: (message: T) => void): void {
    stream.addEventListener(name, (event) => {
      const message = parseEvent<T>(event);
      if (!message) return;
      apply(message);
      this.heard();
    });
  }

  private heard(): void {
    this.lastPingTmstmp = Date.now();
  }

  private watch(): void {
    const now = Date.now();
    if (this.initStream && now - this.initHeard > this.initPatience) {
      // On a slow connection, a whole offer in one message may need longer.
      this.initPatience = Math.min(this.initPatience * 2, LONGEST_INIT_SILENCE);
      this.initializeLiveEventsConnection();
    }
    if (this.lastPingTmstmp === undefined || now - this.lastPingTmstmp <= SILENCE) return;
    this.dispatcher.sendErrorMessage();
    this.subscribeOnEvents();
  }
}

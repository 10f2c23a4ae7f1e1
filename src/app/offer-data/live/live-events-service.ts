import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, timer } from 'rxjs';
import { onlineAgain } from '../../core/device/online-again';
import { afterNextPaint } from '../../core/start/after-next-paint';
import {
  EventStreams,
  type OneTimeStream,
  RECONNECT_DELAY,
  SILENCE_TIMEOUT,
  type StreamEvent,
  isClosed,
  parseEvent,
} from '../feeds/event-streams';
import { LiveOfferService } from './live-offer-service';
import type { LiveDeltaMessage, LiveInitMessage } from './live-records';
import { MessageDispatcherService } from './message-dispatcher-service';

const FIRST_CHECK_DELAY = 2000;
const CHECK_INTERVAL = 5000;
/**
 * Timeouts for a silent init stream in milliseconds: the first one, and the longest. Each attempt doubles the
 * timeout.
 */
const INIT_TIMEOUT = 30000;
const MAX_INIT_TIMEOUT = 120000;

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
  private lastInitMessageTime = 0;
  private initTimeout = INIT_TIMEOUT;
  private subscription: EventSource | null = null;
  private lastInitId = '';
  private lastPingTmstmp: number | undefined;
  private initRetryTimer: ReturnType<typeof setTimeout> | undefined;
  private subscriptionRetryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    timer(FIRST_CHECK_DELAY, CHECK_INTERVAL)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.checkStreams());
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
    clearTimeout(this.initRetryTimer);
    this.initStream?.close();
    const stream = this.offer.getLiveInitEvent();
    this.initStream = stream;
    this.lastInitMessageTime = Date.now();
    let isPart = false;
    const queue = new TaskQueue();
    const addTask = (task: () => void) => queue.add(() => stream === this.initStream && task());
    const applyEvent = (event: StreamEvent) => {
      if (event.data.startsWith('END')) return this.endInit(event.data.split(' ')[1] ?? '');
      const message = parseEvent<LiveInitMessage>(event);
      if (!message) return;
      this.dispatcher.sendInit(message, isPart);
      // The first message holds the beginning of the lists, so let the page render it before the others.
      if (!isPart) queue.pauseUntilPainted();
      isPart = true;
    };
    stream.onmessage = (event) => {
      this.lastInitMessageTime = Date.now();
      addTask(() => applyEvent(event));
    };
    // A task too, because the server may close the stream right after the end marker, which is then still queued.
    stream.onerror = () =>
      addTask(() => {
        this.initRetryTimer = setTimeout(() => this.initializeLiveEventsConnection(), RECONNECT_DELAY);
      });
  }

  private endInit(initId: string): void {
    this.dispatcher.sendReloadSportRequest();
    this.lastInitId = initId;
    this.subscribeOnEvents();
    this.dispatcher.sendInitEnd(true);
    this.initStream?.close();
    this.initStream = null;
    this.initTimeout = INIT_TIMEOUT;
  }

  private subscribeOnEvents(): void {
    clearTimeout(this.subscriptionRetryTimer);
    this.subscription?.close();
    const stream = this.offer.subscribeOnEvent(this.lastInitId);
    this.subscription = stream;
    stream.onopen = () => this.dispatcher.deleteErrorMessage();
    stream.onerror = () => {
      if (!isClosed(stream)) return;
      this.dispatcher.sendErrorMessage();
      clearTimeout(this.subscriptionRetryTimer);
      this.subscriptionRetryTimer = setTimeout(() => this.subscribeOnEvents(), RECONNECT_DELAY);
    };
    this.addMessageListener<LiveInitMessage>(stream, 'PART', (message) =>
      this.dispatcher.sendInit(message, true),
    );
    this.addMessageListener<LiveDeltaMessage>(stream, 'LIVE', (message) =>
      this.dispatcher.sendDelta(message),
    );
    stream.addEventListener('PING', () => this.updateLastPing());
    // The old subscription stays open until the new init has ended. If it is reopened meanwhile, the server may
    // send "CLOSE" again, which must not start another init.
    stream.addEventListener('CLOSE', () => {
      if (!this.initStream) this.initializeLiveEventsConnection();
    });
  }

  private addMessageListener<T>(stream: EventSource, name: string, apply: (message: T) => void): void {
    stream.addEventListener(name, (event) => {
      const message = parseEvent<T>(event);
      if (!message) return;
      apply(message);
      this.updateLastPing();
    });
  }

  private updateLastPing(): void {
    this.lastPingTmstmp = Date.now();
  }

  private checkStreams(): void {
    const now = Date.now();
    if (this.initStream && now - this.lastInitMessageTime > this.initTimeout) {
      // On a slow connection, a whole offer in one message may need longer.
      this.initTimeout = Math.min(this.initTimeout * 2, MAX_INIT_TIMEOUT);
      this.initializeLiveEventsConnection();
    }
    if (this.lastPingTmstmp === undefined || now - this.lastPingTmstmp <= SILENCE_TIMEOUT) return;
    this.dispatcher.sendErrorMessage();
    this.subscribeOnEvents();
  }
}

/** Runs each task in a timer task of its own, so that the page can render and react to taps in between. */
class TaskQueue {
  private readonly tasks: (() => void)[] = [];
  private isPaused = false;

  add(task: () => void): void {
    this.tasks.push(task);
    setTimeout(() => this.runNext());
  }

  pauseUntilPainted(): void {
    this.isPaused = true;
    afterNextPaint(() => {
      this.isPaused = false;
      this.tasks.forEach(() => setTimeout(() => this.runNext()));
    });
  }

  private runNext(): void {
    if (!this.isPaused) this.tasks.shift()?.();
  }
}

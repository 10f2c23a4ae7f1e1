import { EventStream } from './event-stream.ts';
import type { Exchange } from './router.ts';

const PING_EVERY = 4000;

/** Open streams of an event server. Its timers only run while there are listeners. */
export class EventServer<Listener> {
  private readonly streams = new Map<EventStream, Listener>();
  private readonly onInterval: () => void;
  private readonly interval: number;
  private timers: readonly NodeJS.Timeout[] = [];

  /** Calls `onInterval` every `interval` ms. */
  constructor(interval: number, onInterval: () => void) {
    this.interval = interval;
    this.onInterval = onInterval;
  }

  listeners(): readonly (readonly [EventStream, Listener])[] {
    return [...this.streams];
  }

  open(exchange: Exchange, listener: Listener): EventStream {
    const stream = new EventStream(exchange, () => {
      this.streams.delete(stream);
      if (!this.streams.size) this.stop();
    });
    this.streams.set(stream, listener);
    if (this.streams.size === 1) {
      const ping = () => this.streams.forEach((_, open) => open.send(String(Date.now()), 'PING'));
      this.timers = [setInterval(this.onInterval, this.interval), setInterval(ping, PING_EVERY)];
    }
    stream.send(String(Date.now()), 'PING');
    return stream;
  }

  private stop(): void {
    this.timers.forEach(clearInterval);
    this.timers = [];
  }
}

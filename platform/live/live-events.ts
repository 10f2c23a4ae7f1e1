import { EventServer } from '../http/event-server.ts';
import { EventStream } from '../http/event-stream.ts';
import type { Router } from '../http/router.ts';
import { catchUpMessages, changeMessage, initMessages } from './live-messages.ts';
import type { LiveOffer } from './live-offer.ts';

const STEP_INTERVAL = 500;
/**
 * Clients close the init stream after the END marker. If one doesn't, the server waits this long before it
 * closes the stream, because the client then reconnects and loads the whole offer again.
 */
const INIT_STREAM_TIMEOUT = 60_000;

/** Event server for live matches. One stream sends the whole offer, a second one the changes that follow. */
export class LiveEvents {
  readonly streams = new EventServer<string>(STEP_INTERVAL, () => this.step());
  private readonly live: LiveOffer;

  constructor(live: LiveOffer) {
    this.live = live;
  }

  register(root: Router, address: string): void {
    const api = root.withPrefix(address);
    api.get('/live/events/:language', (exchange) => {
      const timer = setTimeout(() => stream.end(), INIT_STREAM_TIMEOUT);
      const stream = new EventStream(exchange, () => clearTimeout(timer));
      this.step();
      for (const message of initMessages(this.live, exchange.params['language']!)) stream.send(message);
      stream.send(`END ${this.live.stamp()}`);
    });
    api.get('/live/subscribe/:language', (exchange) => {
      const language = exchange.params['language']!;
      const since = Number(exchange.query.get('lastInitId'));
      this.step();
      const stream = this.streams.open(exchange, language);
      const isRecent = since >= this.live.changesSince;
      // Older changes are no longer known, so the client has to load the whole offer again.
      if (!isRecent) return stream.send('{}', 'CLOSE');
      catchUpMessages(this.live, language, since).forEach((message) => stream.send(message, 'PART'));
      return stream.send('{"liveHeaders":[]}', 'LIVE');
    });
  }

  /** Advances the matches and sends the changes to all clients. */
  step(): void {
    const changes = this.live.step();
    const byLanguage = Map.groupBy(this.streams.listeners(), ([, language]) => language);
    for (const [language, listeners] of byLanguage) {
      const message = changeMessage(changes, language);
      if (message) listeners.forEach(([stream]) => stream.send(message, 'LIVE'));
    }
  }

  /** Resets the matches and makes all clients load the offer again. */
  reset(): void {
    this.live.reset();
    this.broadcast('{}', 'CLOSE');
  }

  /** Sends the same event to all clients. */
  broadcast(data: string, event: string): void {
    this.streams.listeners().forEach(([stream]) => stream.send(data, event));
  }
}

import { EventServer } from '../http/event-server.ts';
import { EventStream } from '../http/event-stream.ts';
import type { Router } from '../http/router.ts';
import { catchUpMessages, changeMessage, initMessages } from './live-messages.ts';
import type { LiveOffer } from './live-offer.ts';

const STEP = 500;
/** A client closes its stream at the end marker; one that does not would ask for the whole offer again and again. */
const LONGEST_INIT = 60_000;

/** The live event server: first the whole offer on one stream, then its changes on another. */
export class LiveEvents {
  readonly streams = new EventServer<string>(STEP, () => this.step());
  private readonly live: LiveOffer;

  constructor(live: LiveOffer) {
    this.live = live;
  }

  register(root: Router, address: string): void {
    const api = root.below(address);
    api.get('/live/events/:language', (exchange) => {
      const timer = setTimeout(() => stream.end(), LONGEST_INIT);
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
      // Nobody remembers what a client knew that comes from before: it must begin anew.
      if (!(since >= this.live.since)) return stream.send('{}', 'CLOSE');
      catchUpMessages(this.live, language, since).forEach((message) => stream.send(message, 'PART'));
      return stream.send('{"liveHeaders":[]}', 'LIVE');
    });
  }

  /** Moves the matches on and tells everybody what has changed. */
  step(): void {
    const changes = this.live.step();
    const messages = new Map<string, string | null>();
    for (const [stream, language] of this.streams.listeners()) {
      if (!messages.has(language)) messages.set(language, changeMessage(changes, language));
      const message = messages.get(language);
      if (message) stream.send(message, 'LIVE');
    }
  }

  /** Whoever listens must read the offer anew. */
  reset(): void {
    this.live.reset();
    this.say('{}', 'CLOSE');
  }

  /** Says the same to all, whatever it is. */
  say(data: string, event: string): void {
    this.streams.listeners().forEach(([stream]) => stream.send(data, event));
  }
}

/*
 * Sends listeners the matches whose odds were revised since the last round. A new listener first
 * gets the recent revisions alone, and later `step` sends one shared message to all listeners.
 * Both ways go through `revisedAfter` and `message`, and `lastSentAt` marks where the next round
 * begins.
 */
import { EventServer } from '../http/event-server.ts';
import type { Router } from '../http/router.ts';
import type { Fixture } from './fixture.ts';
import { matchRecord } from './match-record.ts';
import type { Offer } from './offer.ts';

const UPDATE_INTERVAL = 1000;
/** How far back the first message to a new listener goes. */
const LOOK_BACK = 30_000;

/** Event server for odds before the match: reports the matches whose odds have changed. */
export class OfferEvents {
  readonly streams = new EventServer<string>(UPDATE_INTERVAL, () => this.step());
  private readonly offer: Offer;
  private readonly language: string;
  private lastSentAt = 0;

  constructor(offer: Offer, language: string) {
    this.offer = offer;
    this.language = language;
  }

  register(root: Router, address: string): void {
    root.withPrefix(address).get('/offer/subscribe/:annex', (exchange) => {
      // Has to happen before the new stream is opened, while the list of listeners can still be
      // empty. Otherwise the next round would also report what was revised while nobody was
      // listening.
      if (!this.streams.listeners().length) this.lastSentAt = this.offer.now();
      const stream = this.streams.open(exchange, exchange.params['annex']!);
      stream.send(this.message(this.revisedAfter(this.offer.now() - LOOK_BACK)), 'PART');
    });
  }

  step(): void {
    // Read before `lastSentAt` moves on, because the comparison needs the time of the previous
    // round.
    const revised = this.revisedAfter(this.lastSentAt);
    this.lastSentAt = this.offer.now();
    if (!revised.length) return;
    const message = this.message(revised);
    this.streams.listeners().forEach(([stream]) => stream.send(message, 'PREMATCH'));
  }

  private revisedAfter(time: number): readonly Fixture[] {
    return this.offer.open().filter((match) => this.offer.revisedAt(match) > time);
  }

  private message(matches: readonly Fixture[]): string {
    const headers = matches.map((match) => [
      match.id,
      {
        ...matchRecord(this.offer, match, this.language, 'list'),
        matchId: match.id,
        tmstmp: this.offer.revisedAt(match),
      },
    ]);
    return JSON.stringify({ headers: Object.fromEntries(headers) });
  }
}

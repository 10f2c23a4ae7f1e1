/*
 * Starts a real platform and tests its event streams over HTTP. A `Stream` reads in the background
 * and collects events, while `next` polls that list until a wanted event is there. Tests change
 * matches, feeds and streams through `steer`, then wait for the effect on a stream. All tests
 * share one server, so each one ends by closing its streams and resetting the platform.
 */
import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, afterEach, before, test } from 'node:test';
import { scoreOf } from '../offer/play/course.ts';
import { createPlatform } from '../create-platform.ts';

const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/none' });
/**
 * Set in `before`, so streams and `steer` only work inside tests and hooks.
 */
let address: string;
const open: Stream[] = [];

before(async () => {
  // Port 0 lets the system pick a free port, which is read from the server afterwards.
  await new Promise<void>((resolve) => server.listen(0, resolve));
  address = `http://localhost:${(server.address() as AddressInfo).port}`;
});
afterEach(async () => {
  // `splice(0)` also empties the list, so the next test starts without old streams.
  open.splice(0).forEach((stream) => stream.close());
  await steer('reset');
});
after(() => {
  // `close` alone would wait for streams that are still open.
  server.closeAllConnections();
  server.close();
});

interface Event {
  /**
   * Empty if the event has no `event:` line.
   */
  readonly name: string;
  readonly data: string;
}

/** Collects the events of a stream. */
class Stream {
  readonly events: Event[] = [];
  /**
   * Becomes true however reading stops: by the server, by `close` or by an error.
   */
  isEnded = false;
  private readonly ending = new AbortController();

  constructor(path: string) {
    open.push(this);
    // Not awaited, because a stream can stay open for the whole test. Aborting rejects the read,
    // so errors are swallowed, and a failed request only shows in `isEnded` or as a timeout in
    // `next`.
    this.read(path)
      .catch(() => undefined)
      .finally(() => (this.isEnded = true));
  }

  close(): void {
    this.ending.abort();
  }

  async next(wanted: (event: Event) => unknown): Promise<Event> {
    // 300 tries, 10 ms apart, give up after about 3 seconds.
    for (let tries = 0; tries < 300; tries++) {
      // Searches from the oldest event, so one that arrived before the call counts too.
      const event = this.events.find(wanted);
      if (event) return event;
      await new Promise((resolve) => setTimeout(resolve, 10));
    }
    throw new Error(`Not among the ${this.events.length} events received`);
  }

  private async read(path: string): Promise<void> {
    const { body } = await fetch(address + path, { signal: this.ending.signal });
    let text = '';
    for await (const chunk of body!.pipeThrough(new TextDecoderStream())) {
      // A chunk can end in the middle of an event. From `data: a\n\nda`, the block `data: a` is
      // complete, and `da` waits in `text` for the next chunk.
      const blocks = (text + chunk).split('\n\n');
      text = blocks.pop()!;
      for (const block of blocks) {
        // Expects one data line after an optional name. Any other block gives null, and
        // destructuring it ends the reading.
        const [, name = '', data] = /^(?:event: (.*)\n)?data: (.*)$/.exec(block)!;
        this.events.push({ name, data: data! });
      }
    }
  }
}

async function steer<T>(path: string, body: unknown = {}): Promise<T> {
  const response = await fetch(`${address}/steering/${path}`, { method: 'POST', body: JSON.stringify(body) });
  assert.equal(response.status, 200, path);
  return response.json() as Promise<T>;
}

/** Loads the whole offer and then subscribes to its changes. */
async function subscribed(): Promise<Stream> {
  const { data } = await new Stream('/live-server/live/events/en').next((event) =>
    event.data.startsWith('END '),
  );
  // The init stream ends with `END` and a stamp. Sending that stamp back asks for the changes
  // since then.
  const stream = new Stream(`/live-server/live/subscribe/en?lastInitId=${data.split(' ')[1]}`);
  // The server sends `LIVE` after the catch-up messages, so the client is up to date from here on.
  await stream.next(({ name }) => name === 'LIVE');
  assert.ok(!stream.events.some(({ name }) => name === 'CLOSE'));
  return stream;
}

interface Listed {
  readonly code: number;
  readonly sport: string;
  readonly phase: string;
  readonly score: readonly number[];
}
const anyMatch = async (sport: string) =>
  (await steer<Listed[]>('live/matches')).find((match) => match.sport === sport)!;

test('tells a client with outdated data to load the offer again', async () => {
  const stream = new Stream('/live-server/live/subscribe/en?lastInitId=17');
  await stream.next(({ name }) => name === 'CLOSE');
});

test('sends a score set by a test to the clients, and repeats older records', async () => {
  const stream = await subscribed();
  const { code } = await anyMatch('S');
  await steer('live/clock', { stopped: true });
  const changed = await steer<Listed>(`live/matches/${code}`, {
    phase: 'SECOND_HALF',
    minute: 10,
    score: [2, 2],
  });
  assert.deepEqual([changed.phase, changed.score], ['SECOND_HALF', [2, 2]]);
  const resultOf = ({ data }: Event) =>
    data.startsWith('{')
      ? JSON.parse(data).liveResults?.find?.(({ mc }: { mc: number }) => mc === code)
      : undefined;
  // Ten minutes into the second half, after 45 minutes in the first, the match clock shows 55.
  const received = resultOf(await stream.next((event) => resultOf(event)?.cm === 55));
  assert.deepEqual([received.hs.CURRENT_SCORE, received.as.CURRENT_SCORE], [2, 2]);

  // Without this, `next` would find the record that was received before.
  stream.events.length = 0;
  await steer(`live/matches/${code}/repeat`);
  const repeated = resultOf(await stream.next(resultOf));
  assert.ok(repeated.lct < received.lct);

  await steer(`live/matches/${code}/odds`, { tipType: 1, specialValue: 'NULL', value: 42 });
  await stream.next(({ data }) => data.includes('"1":{"bpc":1,"ov":42}'));
  await steer(`live/matches/${code}`, { state: { ls: 'STOPPED' } });
  await stream.next(({ data }) => data.includes('"ls":"STOPPED"'));
  await steer(`live/matches/${code}/end`);
  await stream.next(({ data }) => data.includes('"ls":"FINISHED"'));
  assert.deepEqual(scoreOf('S', platform.live.endOf(platform.offer.byCode(code)!)), [2, 2]);
});

test('lets tests stall, drop and close streams', async () => {
  const [stalled, dropped] = [await subscribed(), await subscribed()];
  // Four streams were opened, but the two init streams aren't part of `LiveEvents.streams`.
  assert.deepEqual(await steer('live/streams/close'), { streams: 2 });
  await Promise.all([stalled, dropped].map((stream) => stream.next(({ name }) => name === 'CLOSE')));

  await steer('live/streams/stall');
  const { code } = await anyMatch('S');
  await steer(`live/matches/${code}/break`);
  // Opened after the stall, so it still receives events. The break has to be sent again because
  // the first one came before this stream.
  const healthy = await subscribed();
  await steer(`live/matches/${code}/break`);
  const isBroken = ({ data }: Event) => data === '{"liveResults": [';
  await healthy.next(isBroken);
  assert.deepEqual([stalled.events.some(isBroken), stalled.isEnded], [false, false]);

  await steer('live/streams/drop');
  // Waits up to 1000 × 10 ms, about 10 seconds, for the server to end the stream.
  for (let tries = 0; !healthy.isEnded; tries++) {
    assert.ok(tries < 1000);
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
});

test('reports new odds before the match, and feeds that are down', async () => {
  const stream = new Stream('/offer-server/offer/subscribe/1');
  await stream.next(({ name }) => name === 'PART');
  const match = platform.offer.open().find(({ sport }) => sport === 'S')!;
  await steer(`offer/matches/${match.id}/odds`, { tipType: 1, specialValue: 'NULL', value: 42 });
  const { data } = await stream.next(
    ({ name, data }) => name === 'PREMATCH' && data.includes(`"${match.id}"`),
  );
  const update = JSON.parse(data).headers[match.id];
  assert.deepEqual([update.matchId, update.betMap[1].NULL.ov], [match.id, 42]);
  assert.ok(Date.now() - update.tmstmp < 5000);

  await steer('live/feeds/BR', { status: 'D' });
  const feeds = await (await fetch(`${address}/restapi/offer/en/feed`)).json();
  assert.equal(feeds.BR.status, 'D');
});

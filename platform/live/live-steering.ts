/*
 * Gives tests HTTP routes to change running matches, odds, feeds and the clock, and to disturb
 * event streams. Routes for one match share a helper that finds the match, acts on it, has
 * `liveEvents` take a step and answers with a summary. Board times come from `live.now()`, so
 * changes also work while the clock is stopped. Stream faults are registered twice, for the live
 * streams and for those of the offer.
 */
import type { EventServer } from '../http/event-server.ts';
import { type Exchange, type Router, reply } from '../http/router.ts';
import type { FeedStatus } from '../offer/feeds.ts';
import type { ManualOdd } from '../offer/offer.ts';
import { END } from '../offer/play/board.ts';
import { scoreOf } from '../offer/play/course.ts';
import { providersOf } from '../offer/providers.ts';
import type { Platform } from '../platform.ts';
import type { LiveMatch } from './live-match.ts';
import { type HeaderRecord, headerRecord } from './live-records.ts';
import { type BoardChange, changedBoard } from './changed-board.ts';

/** Faults that tests can cause in event streams. */
type StreamFault = 'stall' | 'drop' | 'close';

/** Requests for tests, to control running matches, event streams and odds. */
export function registerLiveSteering({
  steering,
  live,
  liveEvents,
  offer,
  offerEvents,
  feeds,
  push,
}: Platform): void {
  const api = steering.withPrefix('/live');

  // The action has to come before the step and the summary, so that both see its change. A code
  // that isn't a number matches no match and also gets the 404.
  const addMatchRoute = (path: string, act: (live: LiveMatch, exchange: Exchange) => void) =>
    api.post(`/matches/:code${path}`, (exchange) => {
      const found = live.byCode(Number(exchange.params['code']));
      if (!found) return reply(404, { message: 'No such match is live' });
      act(found, exchange);
      liveEvents.step();
      return describe(found);
    });
  const describe = (found: LiveMatch) => {
    const { id, code, sport, home, away } = found.match;
    const board = found.boardAt(live.now());
    return {
      id,
      code,
      sport,
      home,
      away,
      externalId: providersOf(found.match).externalId,
      phase: board.phase,
      score: scoreOf(sport, board),
      bets: found.bets.size,
      openBets: [...found.bets.values()].filter(({ d }) => !d).length,
    };
  };

  api.post('/matches', () => {
    liveEvents.step();
    return live.all().map(describe);
  });
  addMatchRoute('', (found, { json }) => {
    const { state, ...change } = json<BoardChange & { readonly state?: Partial<HeaderRecord> }>();
    // Merges with the fields that earlier requests fixed, so `{ state: { ba: false } }` keeps a
    // previously fixed `ls`.
    found.fixedState = { ...found.fixedState, ...state };
    const time = live.now() - found.match.kickOff;
    // A request with nothing but `state` must not replay the course, so the board is changed only
    // when other fields remain.
    if (Object.keys(change).length) {
      live.changeBoard(found, changedBoard(found.match.sport, found.boardAt(live.now()), change, time));
    }
  });
  // Ends the match now by replaying its course from a board in the phase `END`. `changeBoard` also
  // stores the new course, which `live.boardOf` and `live.endOf` then use.
  addMatchRoute('/end', (found) => {
    const board = found.boardAt(live.now());
    live.changeBoard(
      found,
      changedBoard(found.match.sport, board, { phase: END }, live.now() - found.match.kickOff),
    );
  });
  addMatchRoute('/odds', (found, { json }) => {
    found.setOdd(json<ManualOdd>());
  });
  addMatchRoute('/repeat', (found) => {
    const { previous } = found;
    // Sends the records from before the last change, so that tests can check that clients ignore
    // outdated ones. The previous header holds only the changing fields, so it's spread over a
    // full header and replaces the current state there.
    liveEvents.broadcast(
      JSON.stringify({
        ...(previous.header && { liveHeaders: [{ ...headerRecord(found, 'en'), ...previous.header }] }),
        ...(previous.result && { liveResults: [previous.result] }),
        liveBets: [...previous.bets.values()],
      }),
      'LIVE',
    );
  });
  // Sends invalid records, followed by a valid one.
  addMatchRoute('/break', ({ result }) => {
    liveEvents.broadcast('{"liveResults": [', 'LIVE');
    // Unlike the message before, this one parses, but has null entries and a bet without odds. The
    // valid result needs a new stamp, because clients ignore records older than theirs.
    liveEvents.broadcast(
      JSON.stringify({
        liveBets: [null, { mc: result.mc, om: null }],
        liveResults: [null, { ...result, lct: live.stamp() }],
      }),
      'LIVE',
    );
  });
  // Stopping a stopped clock keeps its time. Once restarted, the clock jumps to the time of the
  // offer: after a stop of ten minutes, the matches are ten minutes further on.
  api.post('/clock', ({ json }) => {
    live.stopClock(json<{ readonly stopped: boolean }>().stopped);
    return { now: live.now() };
  });

  api.post('/feeds/:code', ({ params, json }) => {
    const status = feeds.change(params['code']!, json<Partial<FeedStatus>>());
    if (!status) return reply(404, { message: 'There is no such feed' });
    push.publish('VUDO_ALL', '', 'FEED_STATUS_CHANGE', { body: JSON.stringify(status) });
    return status;
  });

  registerStreamFaults(api, liveEvents.streams);
  registerStreamFaults(steering.withPrefix('/offer'), offerEvents.streams);
  // Takes the match id, whereas the live routes take the match code, and also reaches matches that
  // aren't running.
  steering.post('/offer/matches/:id/odds', ({ params, json }) => {
    const found = offer.byId(Number(params['id']));
    if (!found) return reply(404, { message: 'The offer has no such match' });
    offer.setOdd(found, json<ManualOdd>());
    offerEvents.step();
    return { revised: offer.revisedAt(found) };
  });
}

function registerStreamFaults(api: Router, streams: EventServer<string>): void {
  api.post('/streams/:fault', ({ params }) => {
    const faults: Readonly<Record<StreamFault, (stream: ReturnType<typeof streams.open>) => void>> = {
      stall: (stream) => (stream.isStalled = true),
      drop: (stream) => stream.drop(),
      close: (stream) => stream.send('{}', 'CLOSE'),
    };
    const fault = faults[params['fault'] as StreamFault];
    if (!fault) return reply(404, { message: `Choose one of ${Object.keys(faults).join(', ')}` });
    // Affects the streams that are open now and returns their number. Streams opened later work
    // normally.
    const open = streams.listeners();
    open.forEach(([stream]) => fault(stream));
    return { streams: open.length };
  });
}

/*
 * Tests `LiveEventsService` with fake streams, fake timers and a dispatcher that only records its
 * calls. The expected course has two phases: an init stream delivers the offer in parts until an
 * "END" marker with an id, then a subscription opened with that id delivers changes. `opened`
 * holds the streams in order of opening and `dispatched` the recorded calls, so most tests compare
 * these two lists. Each test starts with one init stream already open.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { FakeEventStreams, type FakeStream } from '../../../testing/fake-event-streams';
import { AppSettings } from '../../core/settings/app-settings';
import { EventStreams } from '../feeds/event-streams';
import { LiveEventsService } from './live-events-service';
import { MessageDispatcherService } from './message-dispatcher-service';

describe('LiveEventsService', () => {
  let opened: FakeStream[];
  let dispatched: unknown[][];
  let service: LiveEventsService;
  const last = () => opened.at(-1)!;
  const addresses = () => opened.map(({ address }) => address);
  const sendInitEvent = (data: string | object) => {
    last().sendMessage(data);
    // Wait for a frame, in which the page renders the first message.
    vi.advanceTimersByTime(20);
  };

  beforeEach(() => {
    vi.useFakeTimers();
    dispatched = [];
    const streams = new FakeEventStreams();
    opened = streams.opened;
    // Stores two arguments whatever the method receives, so a call with one argument ends in
    // `undefined`, as in the "end" entry below.
    const record = (name: string) => (message: unknown, isPart?: boolean) =>
      dispatched.push([name, message, isPart]);
    const dispatcher = {
      sendInit: record('init'),
      sendDelta: record('delta'),
      sendInitEnd: record('end'),
      sendReloadSportRequest: () => dispatched.push(['sports']),
      sendErrorMessage: () => dispatched.push(['lost']),
      deleteErrorMessage: () => dispatched.push(['back']),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: EventStreams, useValue: streams },
        { provide: MessageDispatcherService, useValue: dispatcher },
        { provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } },
      ],
    });
    TestBed.inject(AppSettings).icParams = { vudo2liveAppUrl: '/live-server' };
    service = TestBed.inject(LiveEventsService);
    service.initializeLiveEventsConnection();
  });

  afterEach(() => {
    TestBed.resetTestingModule();
    vi.useRealTimers();
  });

  it('starts a new offer with the first valid message, and subscribes after the end marker', () => {
    sendInitEvent('{broken');
    // Valid JSON, but not an object, so like the broken message it must neither be dispatched nor
    // count as the first part.
    sendInitEvent('17');
    sendInitEvent({ a: 1 });
    sendInitEvent({ b: 2 });
    sendInitEvent('END 17');
    // The flag is false for the part that starts a new offer and true for the parts that add to
    // it.
    expect(dispatched).toEqual([
      ['init', { a: 1 }, false],
      ['init', { b: 2 }, true],
      ['sports'],
      ['end', true, undefined],
    ]);
    expect(addresses()).toEqual([
      '/live-server/live/events/sr',
      '/live-server/live/subscribe/sr?lastInitId=17',
    ]);
    // State 2 is closed: the init stream must not stay open beside the subscription.
    expect(opened[0]!.readyState).toBe(2);
  });

  it('lets the page render the first message before it processes the others in order', () => {
    for (const data of [{ a: 1 }, { b: 2 }, 'END 17']) last().sendMessage(data);
    // One millisecond is less than a frame, so just the first message has been processed; the
    // others are still waiting.
    vi.advanceTimersByTime(1);
    expect(dispatched).toEqual([['init', { a: 1 }, false]]);
    vi.advanceTimersByTime(20);
    expect(dispatched.map(([what]) => what)).toEqual(['init', 'init', 'sports', 'end']);
  });

  // In the first case the marker has arrived but may still be waiting when the stream fails; its
  // id must not be lost. Without a marker the offer is incomplete, and the init has to start
  // again.
  it.each([
    ['right after the end marker', [{ a: 1 }, 'END 1'], '/live/subscribe/sr?lastInitId=1'],
    ['too early', [{ a: 1 }], '/live/events/sr'],
  ])('when the server closes the init stream %s, opens $2 next', (_, messages, next) => {
    for (const data of messages) last().sendMessage(data);
    last().failConnection();
    vi.advanceTimersByTime(2500);
    expect(addresses()).toEqual(['/live-server/live/events/sr', `/live-server${next}`]);
  });

  it('closes the running init stream when a new one starts', () => {
    service.initializeLiveEventsConnection();
    expect(opened[0]!.readyState).toBe(2);
  });

  it('reopens a silent subscription every 5 s until it sends an event', () => {
    sendInitEvent('END 1');
    last().sendMessage('', 'PING');
    vi.advanceTimersByTime(9000);
    expect(opened).toHaveLength(2);
    // 22 seconds after the ping, three reopenings have been added to the init stream and the first
    // subscription, each reported as "lost".
    vi.advanceTimersByTime(13000);
    expect(opened.length).toBe(5);
    expect(dispatched.filter(([what]) => what === 'lost')).toHaveLength(3);
    // An event on the newest stream ends the series: 9 more seconds stay below the limit for
    // silence.
    last().sendMessage({ liveBets: [] }, 'LIVE');
    vi.advanceTimersByTime(9000);
    expect(opened.length).toBe(5);
  });

  it('reopens a refused subscription once, with the same init id', () => {
    sendInitEvent('END 1');
    const refused = last();
    refused.failConnection();
    // The second failure must not schedule another stream. The three are the init stream, the
    // refused subscription and its replacement.
    refused.failConnection();
    vi.advanceTimersByTime(2000);
    expect(opened).toHaveLength(3);
    expect(last().address).toContain('lastInitId=1');
  });

  it('on "CLOSE" starts only one init, and keeps the old subscription until it has ended', () => {
    sendInitEvent('END 1');
    const subscription = last();
    subscription.sendMessage('', 'CLOSE');
    subscription.sendMessage('', 'CLOSE');
    // Init stream, subscription and one new init stream; the second "CLOSE" adds none.
    expect(opened).toHaveLength(3);
    // The old subscription still delivers changes while the new init is loading, so the page has
    // no gap. It is closed once "END 2" has been processed.
    subscription.sendMessage({ liveBets: [] }, 'LIVE');
    expect(dispatched.at(-1)![0]).toBe('delta');
    expect(subscription.readyState).toBe(1);
    sendInitEvent('END 2');
    expect(subscription.readyState).toBe(2);
  });

  it('reopens a silent init stream after a timeout that doubles each time, up to two minutes', () => {
    vi.advanceTimersByTime(33000);
    expect(addresses()).toEqual(['/live-server/live/events/sr', '/live-server/live/events/sr']);
    // The second timeout is about twice the first: nothing happens up to 88 seconds, and the third
    // stream is there by 98.
    vi.advanceTimersByTime(55000);
    expect(opened).toHaveLength(2);
    vi.advanceTimersByTime(10000);
    expect(opened).toHaveLength(3);
    // At two minutes each, 20 minutes bring about ten more streams. If the timeout kept doubling,
    // there would be just a few.
    vi.advanceTimersByTime(20 * 60_000);
    expect(opened.length).toBeGreaterThan(11);
  });
});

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
  let told: unknown[][];
  let service: LiveEventsService;
  const last = () => opened.at(-1)!;
  const addresses = () => opened.map(({ address }) => address);
  const sayInit = (data: string | object) => {
    last().say(data);
    // Wait for a frame, in which the page renders the first message.
    vi.advanceTimersByTime(20);
  };

  beforeEach(() => {
    vi.useFakeTimers();
    told = [];
    const streams = new FakeEventStreams();
    opened = streams.opened;
    const tell = (name: string) => (message: unknown, isPart?: boolean) => told.push([name, message, isPart]);
    const dispatcher = {
      sendInit: tell('init'),
      sendDelta: tell('delta'),
      sendInitEnd: tell('end'),
      sendReloadSportRequest: () => told.push(['sports']),
      sendErrorMessage: () => told.push(['lost']),
      deleteErrorMessage: () => told.push(['back']),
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
    sayInit('{broken');
    sayInit('17');
    sayInit({ a: 1 });
    sayInit({ b: 2 });
    sayInit('END 17');
    expect(told).toEqual([
      ['init', { a: 1 }, false],
      ['init', { b: 2 }, true],
      ['sports'],
      ['end', true, undefined],
    ]);
    expect(addresses()).toEqual([
      '/live-server/live/events/sr',
      '/live-server/live/subscribe/sr?lastInitId=17',
    ]);
    expect(opened[0]!.readyState).toBe(2);
  });

  it('lets the page render the first message before it processes the others in order', () => {
    for (const data of [{ a: 1 }, { b: 2 }, 'END 17']) last().say(data);
    vi.advanceTimersByTime(1);
    expect(told).toEqual([['init', { a: 1 }, false]]);
    vi.advanceTimersByTime(20);
    expect(told.map(([what]) => what)).toEqual(['init', 'init', 'sports', 'end']);
  });

  it('closes the running init stream when a new one starts', () => {
    service.initializeLiveEventsConnection();
    expect(opened[0]!.readyState).toBe(2);
  });

  it('reopens a silent subscription every 5 s until it sends an event', () => {
    sayInit('END 1');
    last().say('', 'PING');
    vi.advanceTimersByTime(9000);
    expect(opened).toHaveLength(2);
    vi.advanceTimersByTime(13000);
    expect(opened.length).toBe(5);
    expect(told.filter(([what]) => what === 'lost')).toHaveLength(3);
    last().say({ liveBets: [] }, 'LIVE');
    vi.advanceTimersByTime(9000);
    expect(opened.length).toBe(5);
  });

  it('reopens a refused subscription once, with the same init id', () => {
    sayInit('END 1');
    const refused = last();
    refused.refuse();
    refused.refuse();
    vi.advanceTimersByTime(2000);
    expect(opened).toHaveLength(3);
    expect(last().address).toContain('lastInitId=1');
  });

  it('on "CLOSE" starts only one init, and keeps the old subscription until it has ended', () => {
    sayInit('END 1');
    const subscription = last();
    subscription.say('', 'CLOSE');
    subscription.say('', 'CLOSE');
    expect(opened).toHaveLength(3);
    subscription.say({ liveBets: [] }, 'LIVE');
    expect(told.at(-1)![0]).toBe('delta');
    expect(subscription.readyState).toBe(1);
    sayInit('END 2');
    expect(subscription.readyState).toBe(2);
  });

  it('reopens a silent init stream after a timeout that doubles each time, up to two minutes', () => {
    vi.advanceTimersByTime(33000);
    expect(addresses()).toEqual(['/live-server/live/events/sr', '/live-server/live/events/sr']);
    vi.advanceTimersByTime(55000);
    expect(opened).toHaveLength(2);
    vi.advanceTimersByTime(10000);
    expect(opened).toHaveLength(3);
    vi.advanceTimersByTime(20 * 60_000);
    expect(opened.length).toBeGreaterThan(11);
  });
});

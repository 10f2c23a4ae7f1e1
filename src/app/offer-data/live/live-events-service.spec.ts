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
    // A frame, in which the page draws what the first message brought.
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

  it('takes the first message that parses as the whole offer, and goes on from the end marker', () => {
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

  it('lets the page draw the first message before it reads the others, in their order', () => {
    for (const data of [{ a: 1 }, { b: 2 }, 'END 17']) last().say(data);
    vi.advanceTimersByTime(1);
    expect(told).toEqual([['init', { a: 1 }, false]]);
    vi.advanceTimersByTime(20);
    expect(told.map(([what]) => what)).toEqual(['init', 'init', 'sports', 'end']);
  });

  it('leaves an init behind when a new one starts', () => {
    service.initializeLiveEventsConnection();
    expect(opened[0]!.readyState).toBe(2);
  });

  it('opens a silent subscription anew every 5 s until it speaks', () => {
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

  it('comes back after a refusal with the same init, once', () => {
    sayInit('END 1');
    const refused = last();
    refused.refuse();
    refused.refuse();
    vi.advanceTimersByTime(2000);
    expect(opened).toHaveLength(3);
    expect(last().address).toContain('lastInitId=1');
  });

  it('keeps the old subscription until the one init that a "CLOSE" asks for has ended', () => {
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

  it('does not wait for ever for an init that says nothing, but longer each time, up to two minutes', () => {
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

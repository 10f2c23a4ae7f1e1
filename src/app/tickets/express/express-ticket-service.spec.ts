import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { setUpSession } from '../../../testing/session-fixture';
import { PlatformClock } from '../../core/requests/platform-clock';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { ExpressTicket } from './express-ticket';
import { ExpressTicketService } from './express-ticket-service';

const MINUTE = 60_000;

describe('ExpressTicketService', () => {
  let tickets: ExpressTicketService;
  let running: { id: number; liveStatus: string }[];
  let isLiveOfferComplete: boolean;

  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'] });
    localStorage.clear();
    [running, isLiveOfferComplete] = [[], true];
    const live = {
      getLiveHeadersRunning: () => running,
      isLiveOfferComplete: () => isLiveOfferComplete,
    };
    TestBed.configureTestingModule({
      providers: [{ provide: LiveMessageProcessorService, useValue: live }],
    });
    setUpSession().settings.icParams = { enableExpressTicketWithLiveTip: 'true' };
    tickets = TestBed.inject(ExpressTicketService);
    return () => vi.useRealTimers();
  });

  const add = (code: string, { inMinutes = 1, user = 'anonymous', live = [] as number[] } = {}) => {
    const kickOff = Date.now() + inMinutes * MINUTE;
    tickets.addAndSaveExpressTicket(new ExpressTicket(code, code, new Date(), kickOff, user, live));
  };
  const codes = (user?: string) => tickets.getExpressTickets(user).map(({ code }) => code);

  it('keeps the last ten tickets of all users, newest first', () => {
    for (let number = 1; number <= 11; number++) add(`T${number}`, { user: number % 5 ? 'boris' : 'ana' });
    expect(codes()).toEqual(['T11', 'T10', 'T9', 'T8', 'T7', 'T6', 'T5', 'T4', 'T3', 'T2']);
    expect(codes('ana')).toEqual(['T10', 'T5']);
    expect(codes()).toHaveLength(10);
  });

  it('removes a ticket when its first match starts, or when none of its live matches is running any more', () => {
    add('soon');
    add('live', { inMinutes: -5, live: [7, 8] });
    expect(codes()).toEqual(['soon']);

    running = [{ id: 8, liveStatus: 'RUNNING' }];
    add('live', { inMinutes: -5, live: [7, 8] });
    vi.setSystemTime(Date.now() + 2 * MINUTE);
    expect(codes()).toEqual(['live']);
    [running, isLiveOfferComplete] = [[], false];
    expect(codes()).toEqual(['live']);
    isLiveOfferComplete = true;
    expect(codes()).toEqual([]);
  });

  it('keeps the ticket of an upcoming match if the device’s clock is a day ahead', () => {
    const day = 24 * 60;
    TestBed.inject(PlatformClock).update(Date.now() - day * MINUTE);
    add('begun', { inMinutes: -1 - day });
    add('soon', { inMinutes: 1 - day });
    expect(codes()).toEqual(['soon']);
  });

  it('starts a new list if the stored one cannot be read', () => {
    localStorage.setItem('expressTickets', '{"a":');
    add('new');
    expect(codes()).toEqual(['new']);
  });
});

import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { slipOf } from '../../../testing/slip-fixture';
import { VibrationService } from '../../core/device/vibration-service';
import { AppSettings } from '../../core/settings/app-settings';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../../offer-data/feeds/od-feed-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { Ticket } from '../slip/ticket';
import type { Tip } from '../slip/tip';
import { TicketService } from '../ticket-service';
import { TicketContent } from './ticket-content';
import { roundedDecimals } from './ticket-match-row/rounded-decimals';

describe('TicketContent', () => {
  let ticket: Ticket;
  const liveOdds = signal(new Map<string, Map<string, object>>());
  const isFeedStopped = new BehaviorSubject(false);
  const liveStatus = signal('RUNNING');
  const refusedMatches = new Subject<number>();
  const oddCorrectionOnTicket = vi.fn();
  const removeMessageByIndex = vi.fn();
  const moveMatch = vi.fn();

  beforeEach(() => {
    liveStatus.set('RUNNING');
    isFeedStopped.next(false);
    const tickets = {
      getTicket: () => ticket,
      getScrollToTicketMatchSubjectObservable: () => refusedMatches,
      isSystemSelected: () => ticket.systemSelected,
      hasEmptyHits: () => ticket.getSystemsAsArray().some(({ hits }) => !hits.length),
      isHitSelected: (id: string, hit: number) => !!ticket.systems.get(id)?.hits.includes(hit),
      oddCorrectionOnTicket,
      removeMessageByIndex,
      moveMatch,
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: TicketService, useValue: tickets },
        {
          provide: LiveMessageProcessorService,
          useValue: {
            getLiveHeader: () => ({ liveStatus: liveStatus() }),
            getLiveBetMap: liveOdds,
            getInitEndMessageProceededObservable: () => new BehaviorSubject(true),
          },
        },
        { provide: OdFeedService, useValue: { odFeedDisabledForCode: () => isFeedStopped } },
        { provide: VibrationService, useValue: {} },
        {
          provide: BetPickService,
          useValue: { getBetPickGroupByKey: () => ({ displaySpecifiers: '{total}' }) },
        },
      ],
    });
    TestBed.inject(AppSettings).icParams = {};
  });

  const open = async () => {
    const fixture = TestBed.createComponent(TicketContent);
    await fixture.whenStable();
    const element: HTMLElement = fixture.nativeElement;
    const has = (css: string) => !!element.querySelector(css);
    const locked = async () => {
      await fixture.whenStable();
      return Array.from(element.querySelectorAll('.ticket-match'), (row) => row.classList.contains('locked'));
    };
    return { element, has, locked };
  };
  const counted = (stake: number, matches: Parameters<typeof slipOf>[1], fields: Partial<Ticket>) =>
    Object.assign(
      slipOf(stake, matches),
      { noOfCombinations: 1, minOdd: 2, maxOdd: 2, minWin: 1, maxWin: 1 },
      fields,
    );

  it.each([
    ['no matches', counted(100, [], {}), ['.empty']],
    ['one tip', counted(100, [{ matches: [2] }], {}), []],
    ['two matches', counted(100, [{ matches: [2, 3] }], {}), ['.details', '.system']],
    [
      'a system',
      counted(100, [{ id: '1', hits: [1], matches: [2, 3] }], { systemSelected: true, noOfCombinations: 2 }),
      ['.details', '.system', '.hits .checked', '.ticket--match-system-mark'],
    ],
  ])('shows the right details and buttons for a slip with %s', async (_, slip, parts) => {
    ticket = slip;
    const { has } = await open();
    const all = ['.empty', '.details', '.system', '.hits .checked', '.ticket--match-system-mark'];
    expect(all.filter(has)).toEqual(parts);
  });

  it('shows no totals of a system until its hits are chosen', async () => {
    const figures = { systemSelected: true, noOfCombinations: 10, maxOdd: 54, maxWin: 540 };
    ticket = counted(100, [{ id: '1', hits: [], matches: [2, 3] }], figures);
    const { element } = await open();
    expect(element.querySelectorAll('.details strong').length).toBe(0);
    ticket.systems.get('1')!.hits = [1];
    expect((await open()).element.querySelectorAll('.details strong').length).toBe(3);
  });

  const live = (liveBetPickCode: number, more: Partial<Tip> = {}) => ({
    odd: 2,
    isLive: true,
    liveBetPickCode,
    ...more,
  });
  const offer = (betPickCode: number, more = {}) =>
    [`${betPickCode}`, new Map([['NULL', { betPickCode, value: 2, liveBetStatus: 'U', ...more }]])] as const;

  it('locks a tip while it cannot be played', async () => {
    ticket = counted(100, [{ matches: [[live(1), live(2), live(3, { newOdd: 0 }), live(4)]] }], {});
    liveOdds.set(new Map([1, 2, 3].map((code) => offer(code))));
    const { locked } = await open();
    expect(await locked()).toEqual([false, false, true, true]);

    liveOdds.set(new Map([offer(1, { disabled: true }), offer(2, { value: 1 }), offer(4)]));
    expect(await locked()).toEqual([true, true, true, false]);

    liveStatus.set('STOPPED');
    expect(await locked()).toEqual([true, true, true, true]);
    liveStatus.set('RUNNING');
    isFeedStopped.next(true);
    expect(await locked()).toEqual([true, true, true, true]);
  });

  it('scrolls to the match that was refused', async () => {
    ticket = counted(100, [{ matches: [2, 3] }], {});
    const { element } = await open();
    const [, second] = element.querySelectorAll('qz-ticket-match');
    second!.scrollIntoView = vi.fn();
    refusedMatches.next(102);
    expect(second!.scrollIntoView).toHaveBeenCalled();
  });

  describe('changed odds', () => {
    const changed = (odd: string) => {
      const messageParams = { 0: '1', 1: '101', 2: '2', 3: odd, 4: '17' };
      return { message: `Changed to ${odd}`, messageCode: 1003, messageParams };
    };

    it.each([
      ['by the platform', undefined, ['Closed', 'Changed to 2.1'], 2.1],
      ['later by the live offer', 2.5, ['Closed', 'ticket.odd_changed'], 2.5],
    ])('applies an odd that was reported %s when the user accepts it', async (_, newOdd, texts, odd) => {
      ticket = counted(100, [{ matches: [[live(17, { newOdd })]] }], {});
      liveOdds.set(new Map([offer(17)]));
      const match = ticket.getMatchesAsArray()[0]!;
      match.addMessage({ message: 'Closed', messageCode: 1001 });
      match.addMessage(changed('2.1'));
      const { element } = await open();
      const shown = element.querySelectorAll('.ticket-messages span');
      expect(Array.from(shown, ({ textContent }) => textContent)).toEqual(texts);
      const buttons = element.querySelectorAll<HTMLElement>('.ticket-messages button');
      expect(buttons.length).toBe(1);
      buttons[0]!.click();
      expect(oddCorrectionOnTicket).toHaveBeenLastCalledWith(101, 17, odd);
      expect(removeMessageByIndex).toHaveBeenLastCalledWith(101, 1);
    });

    it('shows no message if the odd was accepted or is closed', async () => {
      ticket = counted(100, [{ matches: [[live(1, { newOdd: 2 }), live(2, { newOdd: 2.5 })]] }], {});
      liveOdds.set(new Map([offer(1)]));
      expect((await open()).has('.ticket-messages')).toBe(false);
    });
  });

  it.each([
    ['fix', ['1', 'fix', 101]],
    ['1', ['fix', '1', 101]],
    ['2', ['fix', '2', 101]],
  ])('moves a match from system %s to the fixed part, or from there to system 1', async (id, move) => {
    ticket = counted(100, [{ id, hits: [1], matches: [2, 3] }], { systemSelected: true });
    const { element } = await open();
    element.querySelector<HTMLElement>('.ticket--match-system-mark')!.click();
    expect(moveMatch).toHaveBeenLastCalledWith(...move);
  });

  it.each([
    ['2.50', '2.5'],
    ['+1.50 : -0.25', '1.5 : -0.3'],
    ['9.95', '10.0'],
    ['2,50', '2,50'],
    ['15', '15'],
  ])('rounds %s to %s', (text, rounded) => expect(roundedDecimals(text)).toBe(rounded));
});

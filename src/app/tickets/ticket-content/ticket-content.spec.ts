import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { matchWith, slipOf } from '../../../testing/slip-fixture';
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
  const betChanges = new Subject<object>();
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
            getBetChangedObservable: () => betChanges,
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
    ['nothing on it', counted(100, [], {}), ['.empty']],
    ['one tip', counted(100, [{ matches: [2] }], {}), []],
    ['two matches', counted(100, [{ matches: [2, 3] }], {}), ['.details', '.system']],
    [
      'a system',
      counted(100, [{ id: '1', hits: [1], matches: [2, 3] }], { systemSelected: true, noOfCombinations: 2 }),
      ['.details', '.system', '.hits .checked', '.ticket--match-system-mark'],
    ],
  ])('shows of a slip with %s what there is to say and to choose', async (_, slip, parts) => {
    ticket = slip;
    const { has } = await open();
    const all = ['.empty', '.details', '.system', '.hits .checked', '.ticket--match-system-mark'];
    expect(all.filter(has)).toEqual(parts);
  });

  it('gives no figures of a system whose hits are still to be chosen', async () => {
    const figures = { systemSelected: true, noOfCombinations: 10, maxOdd: 54, maxWin: 540 };
    ticket = counted(100, [{ id: '1', hits: [], matches: [2, 3] }], figures);
    const { element } = await open();
    expect(element.querySelectorAll('.details strong').length).toBe(0);
    ticket.systems.get('1')!.hits = [1];
    expect((await open()).element.querySelectorAll('.details strong').length).toBe(3);
  });

  it('locks a tip that cannot be played, for as long as it cannot', async () => {
    const live = (code: number, more: Partial<Tip> = {}) => ({
      odd: 2,
      isLive: true,
      tipTypeCode: code,
      ...more,
    });
    ticket = counted(
      100,
      [{ matches: [[live(1), live(2), live(3, { newOdd: 0 }), live(4, { specialValue: '2.5' })]] }],
      {},
    );
    const { locked } = await open();
    expect(await locked()).toEqual([false, false, true, false]);

    const change = (tt: string, disabled: boolean, more = {}) =>
      betChanges.next({ matchCode: 101, tt, disabled, newOdd: 2, ...more });
    change('1', true);
    change('2', true);
    change('2', false);
    change('4', true, { specialValue: '3.5' });
    change('4', false, { specialValue: '2.5', newOdd: 1 });
    expect(await locked()).toEqual([true, false, true, true]);

    liveStatus.set('STOPPED');
    expect(await locked()).toEqual([true, true, true, true]);
    liveStatus.set('RUNNING');
    isFeedStopped.next(true);
    expect(await locked()).toEqual([true, true, true, true]);
  });

  it('brings the match into view that was refused', async () => {
    ticket = counted(100, [{ matches: [2, 3] }], {});
    const { element } = await open();
    const [, second] = element.querySelectorAll('qz-ticket-match');
    second!.scrollIntoView = vi.fn();
    refusedMatches.next(102);
    expect(second!.scrollIntoView).toHaveBeenCalled();
  });

  it('takes a changed odd on when the user accepts it', async () => {
    ticket = counted(100, [{ matches: [2] }], {});
    const match = matchWith(101, [2]);
    const messageParams = { 0: '1', 1: '101', 2: '2', 3: '2.1', 4: '17' };
    match.addMessage({ message: 'Closed', messageCode: 1001 });
    match.addMessage({ message: 'Changed', messageCode: 1003, messageParams });
    ticket.systems.get('fix')!.matches.set(101, match);
    const { element } = await open();
    const buttons = element.querySelectorAll<HTMLElement>('.ticket-messages button');
    expect(buttons.length).toBe(1);
    buttons[0]!.click();
    expect(oddCorrectionOnTicket).toHaveBeenCalledWith(101, 17, 2.1);
    expect(removeMessageByIndex).toHaveBeenCalledWith(101, 1);
  });

  it.each([
    ['fix', ['1', 'fix', 101]],
    ['1', ['fix', '1', 101]],
    ['2', ['fix', '2', 101]],
  ])('moves a match out of system %s and nowhere else', async (id, move) => {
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
  ])('writes %s as %s', (text, rounded) => expect(roundedDecimals(text)).toBe(rounded));
});

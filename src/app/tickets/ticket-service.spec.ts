import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, EMPTY, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { setUpSession, settled } from '../../testing/session-fixture';
import type { Gift } from '../account/promotions/gift';
import { GiftService } from '../account/promotions/gift-service';
import { NotificationService } from '../account/notifications/notification-service';
import { ToastService } from '../core/hubs/toast-service';
import { FilterParameters } from '../core/offer/filter-parameters';
import type { ParameterValue } from '../core/settings/app-settings';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { FilterParamsService } from '../offer-data/filters/filter-params-service';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../offer-data/live/live-records';
import type { EsMatch } from '../offer-data/prematch/es-match';
import { giftForSlip } from './slip/gift-for-slip';
import { liveLabel } from './slip/live-label';
import { slipOf } from '../../testing/slip-fixture';
import { storeTicket } from './slip/ticket';
import type { Tip } from './slip/tip';
import { TicketDrafts } from './ticket-drafts';
import { TicketService } from './ticket-service';

const SOON = Date.now() + 3_600_000;
const TOTAL = { '1': { caption: 'Over %s', label: 'o%s', betPickCode: 101, betCode: 11, tipTypeCode: 1 } };

describe('TicketService', () => {
  let parameters: Record<string, ParameterValue>;
  let oddChanges: Subject<object>;
  let initEnds: BehaviorSubject<boolean>;
  let liveOdds: Map<string, Map<string, object>>;
  let tickets: TicketService;

  beforeEach(async () => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    oddChanges = new Subject();
    initEnds = new BehaviorSubject(false);
    liveOdds = new Map();
    for (const [tipType, value] of [
      ['1', 1.9],
      ['2', 2.4],
      ['3', 1],
    ] as const) {
      const odd = { value, liveBetStatus: 'U', betPickCode: 900 + Number(tipType) };
      liveOdds.set(tipType, new Map([['NULL', odd]]));
    }
    const live = {
      getUpdateNewLiveTipOnTicketObservable: () => oddChanges,
      getInitEndMessageProceededObservable: () => initEnds,
      getLiveBetMap: () => liveOdds,
      getLiveHeaderByMatchId: () => null,
      getLiveHeadersRunning: () => [],
    };
    const notifications = {
      getProcessedNotificationSubject: () => new Subject(),
      getLastNotifications: () => EMPTY,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: FilterParameters, useExisting: FilterParamsService },
        { provide: LiveMessageProcessorService, useValue: live },
        { provide: NotificationService, useValue: notifications },
      ],
    });
    const { settings } = setUpSession();
    parameters = {};
    settings.parameterValueMap = parameters;
    settings.icParams = { draftTicketsCount: '2' };
    TestBed.inject(BetPickService).data = {
      betPickMap: { '1_S': TOTAL['1'], '2_S': { ...TOTAL['1'], label: '%s1:%s2' } },
      betMap: { 11: { caption: 'Total %s' } },
    };
    set('VUDO_DEFAULT_PAYIN', 100);
    set('VUDO_INCREASE_PAYIN', '1, 2, 5 , 10');
    tickets = TestBed.inject(TicketService);
    await settled();
  });
  afterEach(() => vi.useRealTimers());

  const set = (name: string, value: unknown) => (parameters[name] = { value, level: 'ROOT' });
  const prematch = (matchCode: number, tip: number, odd: number | null, special = 'NULL') =>
    tickets.addPrematchTipToTicket(tip, odd, special, {
      matchCode,
      sport: 'S',
      home: 'A',
      away: 'B',
      kickOffTime: SOON,
      betMap: { [tip]: { [special]: { bpc: 100 + tip, bc: 11, s: 'U', ov: odd } } },
    } as unknown as EsMatch);
  const live = (matchCode: number, tip: number, special = 'NULL') =>
    tickets.addLiveTipToTicket(tip, special, {
      matchCode,
      sport: 'S',
      kickOffTime: Date.now(),
    } as LiveHeader);
  /** Returns each match with the keys and special values of its tips: "1:1/2.5,2 5:901". */
  const slip = () => {
    const tipText = ([key, { specialValue }]: readonly [number, Tip]) =>
      specialValue ? `${key}/${specialValue}` : String(key);
    const matches = tickets.getTicket().getMatchesAsArray();
    return matches.map(({ code, tipTypes }) => `${code}:${Array.from(tipTypes, tipText)}`).join(' ');
  };

  it('names tips from the catalogue, and accepts tips that are missing there by their codes', () => {
    prematch(1, 1, 1.8, '2.5');
    prematch(2, 7, 1.8);
    const [named, unnamed] = tickets.getTicket().getMatchesAsArray();
    expect(named!.getTipTypesAsArray()[0]).toMatchObject({ name: 'Over 2.5', tipTypeGroupName: 'Total 2.5' });
    expect(unnamed!.getTipTypesAsArray()[0]).toMatchObject({ name: '', betPickCode: 107, betCode: 11 });
    prematch(3, 1, null);
    expect(slip()).toBe('1:1/2.5 2:7');
  });

  it('removes a tip on the second tap, and replaces it on a tap on another special value', () => {
    const changes: unknown[] = [];
    tickets.getTicketTipChangedObservable().subscribe((event) => changes.push(event?.change));
    prematch(1, 1, 1.8, '2.5');
    prematch(1, 1, 2.2, '3.5');
    expect(slip()).toBe('1:1/3.5');
    prematch(1, 1, 2.2, '3.5');
    expect([slip(), changes]).toEqual(['', [0, 1, 1, 1]]);
  });

  it('clears a slip that was not changed in any tab for an hour', async () => {
    const start = Date.now();
    const minutesLater = async (minutes: number) => {
      vi.spyOn(Date, 'now').mockReturnValue(start + 60_000 * minutes);
      vi.advanceTimersByTime(10_000);
      await settled();
      return tickets.getTicket().payin;
    };
    tickets.payInChange(70);
    expect(await minutesLater(59)).toBe(70);
    // Changed in another tab while this one was suspended and got no storage event.
    const stored = { ...storeTicket(tickets.getTicket()), payin: 80, lastUpdateTmstmp: Date.now() };
    localStorage.setItem('korvan/ticket', JSON.stringify(stored));
    expect([await minutesLater(70), await minutesLater(120)]).toEqual([80, 100]);
  });

  it('keeps the current tips if the new one does not fit on the slip', () => {
    const toast = vi.spyOn(TestBed.inject(ToastService), 'pushNewToastMessage');
    set('BET_MAX_BROJ_UTAKMICA', 2);
    prematch(1, 1, 1.8, '2.5');
    prematch(1, 2, 1.8);
    live(2, 1);
    prematch(3, 1, 1.8);
    expect(slip()).toBe('1:1/2.5,2 2:901');
    expect(toast).toHaveBeenLastCalledWith(expect.objectContaining({ eventType: 4 }));
    prematch(1, 1, 1.8, '3.5');
    live(2, 2);
    expect(slip()).toBe('1:1/2.5,2 2:901');
  });

  it('shows a toast with the tip only if it was added', () => {
    const shown: unknown[] = [];
    vi.spyOn(TestBed.inject(ToastService), 'pushNewToastMessage').mockImplementation(({ message }) =>
      shown.push(message),
    );
    liveOdds.get('2')!.set('2/1', { value: 2, liveBetStatus: 'U', betPickCode: 902 });
    prematch(1, 1, 1, '2.5');
    prematch(1, 1, 1.8, '2.5');
    prematch(1, 1, 1, '3.5');
    live(2, 2, '2/1');
    expect([slip(), shown]).toEqual(['1:1/2.5 2:902/2/1', ['o2.5', '2:1']]);
  });

  it('does not change the slip between sending it and the response', () => {
    for (const match of [1, 2, 3]) prematch(match, 1, 2);
    tickets.toggleSystem(true);
    tickets.toogleHit('1', 2);
    const sent = JSON.stringify(tickets.getTicket().getJson());
    TestBed.inject(TicketDrafts).beginPayIn('uuid');
    prematch(4, 1, 2);
    tickets.removeTip(1, 1);
    tickets.newTicket();
    tickets.toogleHit('1', 3);
    tickets.moveMatch('fix', '1', 1);
    tickets.toggleSystem(false);
    tickets.clearSystems();
    tickets.increasePayin();
    tickets.copyTicketFromITicket({ payIn: 7 });
    expect(JSON.stringify(tickets.getTicket().getJson())).toBe(sent);
  });

  it('keeps only one tip per live match, and ignores taps on closed odds', () => {
    live(5, 1);
    live(5, 3);
    expect(slip()).toBe('5:901');
    live(5, 2);
    expect(slip()).toBe('5:902');
    liveOdds.get('1')!.clear();
    live(6, 1);
    expect(slip()).toBe('5:902');
  });

  it('distinguishes a live tip from a pre-match tip with the same code', () => {
    prematch(5, 901, 1.8);
    prematch(5, 2, 1.8);
    oddChanges.next({ matchCode: 5, betPickCode: 901, oddValue: 2.1 });
    expect(tickets.getMatchFromTicket(5)!.tipTypes.get(901)).toMatchObject({ odd: 1.8, isLive: false });
    expect(tickets.hasNewOdd()).toBe(false);
    live(5, 1);
    expect(slip()).toBe('5:901');
    expect(tickets.getMatchFromTicket(5)!.tipTypes.get(901)).toMatchObject({ odd: 1.9, isLive: true });
    live(5, 1);
    expect(slip()).toBe('');
  });

  it('keeps a changed live odd pending unless the user accepts all changes', () => {
    live(5, 1);
    const tip = () => tickets.getMatchFromTicket(5)!.tipTypes.get(901)!;
    oddChanges.next({ matchCode: 5, betPickCode: 901, oddValue: 2.1 });
    expect([tip().odd, tip().newOdd, tickets.hasNewOdd()]).toEqual([1.9, 2.1, true]);
    tickets.updateAutoAcceptLiveOddChange(true);
    oddChanges.next({ matchCode: 5, betPickCode: 901, oddValue: 2.3 });
    expect([tip().odd, tickets.hasNewOdd()]).toEqual([2.3, false]);
  });

  describe('when the slip has missed a changed odd', () => {
    const drafts = () => TestBed.inject(TicketDrafts);
    const another = () => oddChanges.next({ matchCode: 6, betPickCode: 901, oddValue: 3 });
    const pendingOdd = () => tickets.getMatchFromTicket(5)!.tipTypes.get(901)!.newOdd;
    beforeEach(() => {
      live(5, 1);
      liveOdds.get('1')!.set('NULL', { value: 1.05, liveBetStatus: 'U', betPickCode: 901 });
    });

    it.each<[string, () => void]>([
      ['the connection is back', () => initEnds.next(true)],
      ['the draft is shown again', () => [1, 0].forEach((draft) => tickets.changeActiveTicket(draft))],
      [
        'the slip is loaded from the device',
        () => drafts().processor.loadTicketFromStorage(storeTicket(tickets.getTicket())),
      ],
      [
        'the ticket is copied',
        () => {
          drafts().keepLastTicket(drafts().processor);
          tickets.newTicket();
          tickets.copyTicketFromLast();
        },
      ],
      [
        'a pay-in has ended during which the connection was lost',
        () => {
          drafts().beginPayIn('uuid');
          initEnds.next(true);
          expect(pendingOdd()).toBeUndefined();
          drafts().endPayIn();
          another();
        },
      ],
    ])('updates it when %s', (_, happens) => {
      happens();
      expect(pendingOdd()).toBe(1.05);
    });

    it('leaves it to the response of a pay-in if the connection was not lost', () => {
      drafts().beginPayIn('uuid');
      drafts().endPayIn();
      another();
      expect(pendingOdd()).toBeUndefined();
    });
  });

  it.each([
    [3, 5, 2],
    [10, 10, 5],
    [1, 2, 1],
    [7, 10, 5],
  ])('steps the stake %d up to %d and down to %d', (stake, up, down) => {
    tickets.payInChange(`${stake}`);
    tickets.increasePayin();
    expect(tickets.getTicket().payin).toBe(up);
    tickets.payInChange(stake);
    tickets.payInChange('');
    tickets.decreasePayin();
    expect(tickets.getTicket().payin).toBe(down);
    tickets.getTicket().payin = null;
    tickets.decreasePayin();
    expect(tickets.getTicket().payin).toBeNull();
  });

  it('keeps a match in its system when its tip is replaced', () => {
    prematch(1, 1, 1.8, '2.5');
    live(2, 1);
    tickets.toggleSystem(true);
    tickets.toogleHit('1', 1);
    prematch(1, 1, 2.2, '3.5');
    live(2, 2);
    const [system] = tickets.getTicket().getSystemsAsArray();
    expect([slip(), system!.id, system!.hits]).toEqual(['1:1/3.5 2:902', '1', [1]]);
    expect([tickets.isSystemSelected(), tickets.getTicket().maxOdd]).toEqual([true, expect.closeTo(4.6)]);
  });

  it('keeps the gift while the only tip is replaced', () => {
    const gift = { uuid: 'g', status: 'ACTIVATED', giftType: 'BT', amount: 50, minTotalOdd: 1.5 } as Gift;
    TestBed.inject(GiftService).gifts = [gift];
    prematch(1, 1, 1.8, '2.5');
    const available: unknown[] = [];
    tickets.getTicketGiftAsObservable().subscribe((gift) => available.push(gift?.uuid));
    prematch(1, 1, 2.2, '3.5');
    expect(new Set(available)).toEqual(new Set(['g']));
  });

  it('keeps the last hit of a system, and ends the system when only one match is left', () => {
    for (const match of [1, 2]) prematch(match, 1, 2);
    tickets.toggleSystem(true);
    tickets.toogleHit('1', 1);
    expect([tickets.isSystemSelected(), tickets.getTicket().noOfCombinations]).toEqual([true, 2]);
    tickets.toogleHit('1', 1);
    expect(tickets.isHitSelected('1', 1)).toBe(true);
    tickets.removeTip(2, 1);
    expect([tickets.isSystemSelected(), [...tickets.getTicket().systems.keys()]]).toEqual([false, ['fix']]);
  });
});

describe('giftForSlip', () => {
  const ticket = slipOf(100, [{ matches: [2, 1.5] }]);
  ticket.maxOdd = 3;
  ticket
    .getMatchesAsArray()
    .forEach((match, index) => Object.assign(match, { leagueId: 11 + index, round: 7 }));

  it.each<[string, Partial<Gift>, boolean]>([
    ['any slip', {}, true],
    ['a higher odd', { minTotalOdd: 3.1 }, false],
    ['another round', { round: 8 }, false],
    ['one match of two', { matchCode: 101 }, false],
    ['one league', { leagueId: 11 }, false],
    ['both leagues', { leagueIdsToken: '11#12' }, true],
    ['only one of the leagues', { leagueIdsToken: '11#13' }, false],
    ['a user who has not activated it', { status: 'GRANTED' }, false],
  ])('checks a gift for %s: %o', (_, gift, fits) => {
    const gifts = [{ status: 'ACTIVATED', giftType: 'BT', amount: 50, ...gift } as Gift];
    expect(giftForSlip(gifts, ticket)).toBe(fits ? gifts[0] : null);
  });
});

describe('liveLabel', () => {
  it.each([
    ['%s1:%s2', '2/1', '2:1'],
    ['o%s', '2.5', 'o2.5'],
    ['GG', '2.5', 'GG'],
    ['o%s', 'NULL', 'o%s'],
  ])('turns "%s" and "%s" into "%s"', (text, special, label) => expect(liveLabel(text, special)).toBe(label));
});

import { Subject, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Ga4EcommerceEvent } from './analytics-events';
import type { AnalyticsSources, AnalyticsTicketMatch, PaidTicket } from './analytics-sources';
import { CommerceEvents } from './commerce-events';
import { type AnalyticsMatch, type AnalyticsTip, type Ga4Item, Ga4ListCategory } from './ga4-item';

const { SPECIAL, TOP_OFFER, LEAGUE } = Ga4ListCategory;
const NOW = Date.UTC(2026, 3, 1);

describe('CommerceEvents', () => {
  let events: CommerceEvents;
  let slip: AnalyticsTicketMatch[];

  const match = (matchCode: number, more: Partial<AnalyticsMatch> = {}): AnalyticsMatch => ({
    matchCode,
    home: 'Kula',
    away: 'Sever',
    kickOffTime: NOW,
    sport: 'S',
    leagueName: 'Liga',
    odds: { 1: 1.85, 2: 3.4 },
    ...more,
  });
  const tipped = (
    code: number,
    ...tips: (AnalyticsTip & { betPickCode?: number })[]
  ): AnalyticsTicketMatch => ({
    ...match(code, { matchCode: undefined, code, round: 7 }),
    getTipTypesAsArray: () => tips,
  });
  const system = (...matches: AnalyticsTicketMatch[]) => ({ getMatchesAsArray: () => matches });
  const paid = (systems: [string, ReturnType<typeof system>][]): PaidTicket => ({
    uuid: 't1',
    payin: 100,
    winTaxValue: null,
    systems: new Map(systems),
  });
  const items = (event: Ga4EcommerceEvent | undefined) => event!.ecommerce['items'] as Ga4Item[];
  const started = (sources: AnalyticsSources = {}) => {
    events = new CommerceEvents({
      path: () => '/live-offer-page/S',
      language: () => 'sr',
      currency: () => 'RSD',
      sportName: (code) => ({ S: 'Fudbal', T: 'Tenis' })[code] ?? code,
      sportCategories: () => 'S=Soccer;B',
    });
    events.initialize({
      currentTicket: () => ({ maxOdd: 6.29, getSystemsAsArray: () => [system(...slip)] }),
      ...sources,
    });
  };

  beforeEach(() => {
    vi.useFakeTimers({ now: NOW });
    slip = [];
    started();
  });
  afterEach(() => void vi.useRealTimers());

  it('reports 30 matches in groups of 12, each with an index from 0, and skips a match without a code', () => {
    const matches = [
      match(0, { matchCode: undefined }),
      ...Array.from({ length: 30 }, (_, i) => match(i + 1)),
    ];
    const sent = events.viewItemList(matches, LEAGUE);
    expect(sent.map((event) => items(event).length)).toEqual([12, 12, 6]);
    expect(items(sent[2]).map(({ index }) => index)).toEqual([0, 1, 2, 3, 4, 5]);
    expect(items(sent[0])[0]).toMatchObject({
      item_id: '1',
      item_name: 'Kula - Sever',
      affiliation: 'Korvan live offer-page page',
      item_category: 'Soccer',
      item_category4: 'Prematch',
      item_category5: LEAGUE,
    });
  });

  it('reports the list that a tip came from when it is bought or removed, even after a restart', () => {
    const tip = { name: 'GG', specialValue: null, odd: 1.7 };
    events.selectItem(match(5), 3, TOP_OFFER);
    const [added] = events.changedTip({
      match: match(5),
      isTipAdded: true,
      matchIndexFromList: 0,
      matchListCategory: SPECIAL,
      tipInfo: { name: 'GG', value: 1.7 },
    });
    started();
    const bought = events.purchase(paid([['1', system(tipped(5, tip))]]));
    slip = [tipped(4), tipped(5, tip)];
    const [removed] = events.changedTip({
      match: slip[1]!,
      isTipAdded: false,
      matchIndexFromList: 1,
      tipInfo: { name: 'GG', oddValue: 1.7 },
    });
    expect(items(added)[0]).toMatchObject({
      index: 3,
      item_list_id: TOP_OFFER,
      item_variant: 'GG',
      price: 1.7,
    });
    expect(items(bought)[0]).toMatchObject({
      index: 3,
      item_category5: TOP_OFFER,
      item_list_name: TOP_OFFER,
    });
    expect(items(bought)[0]!.item_list_id).toBeUndefined();
    expect(items(removed)[0]).toMatchObject({ index: 1, item_category5: TOP_OFFER, item_list_id: TOP_OFFER });
    expect(localStorage.getItem('GA4_TICKET_TIP_CATEGORIES')).toBe('[]');
  });

  it('reports the list from which the match was opened if a tip was added on the match page before', () => {
    const tip = { name: 'GG', odd: 1.7 };
    events.addToCart(match(5), tip, 0, SPECIAL);
    events.selectItem(match(5), 3, TOP_OFFER);
    const bought = events.purchase(paid([['1', system(tipped(5, tip), tipped(6, tip))]]));
    expect(items(bought)).toMatchObject([
      { index: 3, item_category5: TOP_OFFER, item_list_name: SPECIAL },
      { index: 0, item_category5: undefined, item_list_name: undefined },
    ]);
  });

  it('reports the same variant when a live tip is added and when it is removed', () => {
    const tipInfo = { liveBetPickCaption: 'Više', oddValue: 2.1, specialValue: '2.5' };
    const change = { match: match(5), matchIndexFromList: 0, matchListCategory: LEAGUE, tipInfo };
    const [added] = events.changedTip({ ...change, isTipAdded: true });
    const [removed] = events.changedTip({ ...change, isTipAdded: false });
    for (const event of [added, removed]) {
      expect(items(event)[0]).toMatchObject({ item_variant: 'Više_2.5', price: 2.1, item_category5: LEAGUE });
    }
  });

  it.each<[string, Partial<AnalyticsMatch>, AnalyticsSources, string, unknown[]]>([
    ['its own odds', {}, {}, 'Prematch', [1.85, 3.4, '']],
    ['a result in the live store', { status: 0 }, { hasLiveResults: () => true }, 'Live', [1.85, 3.4, '']],
    [
      'live odds',
      { showInLive: true },
      {
        firstLiveOdds: () => [
          { tipType: '3', value: 5 },
          { tipType: '9', value: 8 },
          { tipType: '3', value: 6 },
        ],
      },
      'Live',
      [1.85, 3.4, 6],
    ],
  ])('reports the state and the odds of a match with %s', (_, fields, sources, state, odds) => {
    started(sources);
    const event = events.viewItem(match(5, fields), SPECIAL) as unknown as Record<string, unknown>;
    expect(items(event as never)[0]!.item_category4).toBe(state);
    expect([event['odds_home'], event['odds_draw'], event['odds_away']]).toEqual(odds);
    expect(event['scheduled']).toBe('2026-04-01T00:00:00.000Z');
  });

  it('lists the fixed matches of a paid ticket first', () => {
    const tip = { name: '1', odd: 2 };
    const ticket = paid([
      ['1', system(tipped(1, tip), tipped(2, tip, { name: 'X', odd: 3 }))],
      ['fix', system(tipped(3, tip))],
    ]);
    const event = events.purchase(ticket);
    expect((event as unknown as { contentIds: string[] }).contentIds).toEqual(['3', '1', '2', '2']);
    expect(event.ecommerce).toMatchObject({ transaction_id: 't1', value: '100.00', tax: 0, currency: 'RSD' });
  });

  it('reports each tip of a copied ticket in its own event, with the odds in the field of its pick', () => {
    const draw = { name: 'X', odd: 3.4, betPickCode: 2 };
    slip = [tipped(1, draw, { name: 'GG', odd: 1.7, betPickCode: 272 }), tipped(2, draw)];
    const sent = events.addTicketToCart() as unknown as Record<string, unknown>[];
    expect(sent.map((event) => event['odds_draw'])).toEqual([3.4, '', 3.4]);
    expect(sent.map((event) => (event['ecommerce'] as { value: string }).value)).toEqual([
      '6.29',
      '6.29',
      '6.29',
    ]);
    expect(sent[0]!['item_category']).toBe('Fudbal');
  });

  it.each([
    ['the current round', of({ toDate: NOW + 1000 }), 1000],
    ['a week if the round fails to load', throwError(() => new Error('no answer')), 604800000],
    ['a week if the round is not loaded yet', new Subject<{ toDate: number }>(), 604800000],
  ])('forgets the origin of a match after %s', (_, currentRound, life) => {
    started({ currentRound });
    const kept = () =>
      JSON.parse(localStorage.getItem('GA4_MATCH_SPECIAL_ORIGIN')!).map(([key]: [string]) => key);
    events.selectItem(match(1), 0, LEAGUE);
    vi.setSystemTime(NOW + life);
    events.selectItem(match(2), 0, LEAGUE);
    expect(kept()).toEqual(['1', '2']);
    vi.setSystemTime(NOW + life + 1);
    events.selectItem(match(3), 0, LEAGUE);
    expect(kept()).not.toContain('1');
  });

  it('reports esports matches and tickets in their own format', () => {
    const esport = {
      id: 9,
      matchName: 'Alfa vs Beta',
      tournamentName: 'Cup',
      sportName: 'CS',
      state: 'STARTED',
    };
    const selection = {
      matchId: 9,
      selectionId: 's1',
      matchName: 'Alfa vs Beta',
      tournamentId: 'c1',
      marketGroupName: 'Winner',
      outcomeName: 'Alfa',
      odds: 1.5,
    };
    const [first, second] = events.viewEsportList(
      Array.from({ length: 21 }, () => esport),
      'E-sport',
    );
    expect([items(first).at(-1)!.index, items(second)[0]!.index]).toEqual([20, 1]);
    const [added, orphan] = [esport, null].map(
      (current) => items(events.addEsportToCart(selection, current))[0],
    );
    expect(added).toMatchObject({
      item_id: '9',
      item_brand: 'Cup',
      item_category4: 'Live',
      item_variant: 'Winner - Alfa',
    });
    expect(orphan).toMatchObject({ item_brand: 'null', item_category4: 'Prematch' });
    const bought = events.purchaseEsport({ ticketId: 't', stake: 5, selections: [selection] });
    expect(items(bought)[0]).toMatchObject({ item_id: 's1', item_brand: 'c1', item_list_id: 'E-sport' });
  });
});

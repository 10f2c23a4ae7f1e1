/*
 * Turns actions on offers, tickets and payments into GA4 ecommerce events, which the methods
 * return and do not send. Sports events get their items from one private builder that adds page,
 * sport label and live state to the match. Two stored maps link the steps: selecting a match or
 * adding a tip writes its list and position, and viewing, removing and paying read them back.
 * Initialization has to come first, because it loads those maps and supplies the ticket and live
 * data. Esports events use neither the maps nor those sources.
 */
import { parsePairs } from '../core/settings/structured-parameters';
import { Ga4EcommerceEvent } from './analytics-events';
import type { AnalyticsSources, AnalyticsTicketSystem, ChangedTip, PaidTicket } from './analytics-sources';
import {
  type EsportMatch,
  type EsportSelection,
  type EsportTicket,
  esportMatchItem,
  esportMatchType,
  esportSelectionItem,
  esportSides,
  esportTicketItem,
} from './esport-items';
import { ExpiringMap } from './expiring-map';
import {
  type AnalyticsMatch,
  type AnalyticsTip,
  Ga4ListCategory,
  type Ga4Item,
  ga4Item,
  matchCodeOf,
  pageAffiliation,
  tipVariant,
} from './ga4-item';

/**
 * A list of 30 matches with codes gives three events, with 12, 12 and 6 items.
 */
const MATCHES_PER_EVENT = 12;
const ESPORT_MATCHES_PER_EVENT = 20;
const WEEK = 604800000;

/** The data that the events need from the rest of the app. */
export interface CommerceContext {
  /**
   * These are functions so that each event reads the page, language and currency in force when it
   * is built.
   */
  readonly path: () => string;
  readonly language: () => string;
  readonly currency: () => string;
  readonly sportName: (code: string) => string;
  /** "S=soccer;T=tennis": the ad vendor's labels by sport code. */
  readonly sportCategories: () => string | null | undefined;
}

/** The list in which a match or tip was selected, and its position there. */
interface Origin {
  readonly category: string | undefined;
  readonly matchIndexFromList: number;
  /**
   * A point in time in milliseconds, not a duration; ExpiringMap deletes the record on the first
   * save after it.
   */
  readonly ttl: number;
}

/**
 * Creates the events between viewing an offer list and paying for a ticket. Remembers the list in which each tip
 * was selected, so that its removal and its purchase report the same list and position, even after a restart.
 */
export class CommerceEvents {
  private readonly context: CommerceContext;
  /**
   * Keyed by match code and tip variant, as built by originKey().
   */
  private readonly tipOrigins = new ExpiringMap<Origin>('GA4_TICKET_TIP_CATEGORIES');
  /**
   * Keyed by match code alone, so the latest selection or added tip of a match replaces its
   * earlier origin.
   */
  private readonly matchOrigins = new ExpiringMap<Origin>('GA4_MATCH_SPECIAL_ORIGIN');
  private sources: AnalyticsSources = {};
  private categories = new Map<string, string>();
  /**
   * Used until the current round supplies its end date.
   */
  private ttl = Date.now() + WEEK;

  constructor(context: CommerceContext) {
    this.context = context;
  }

  initialize(sources: AnalyticsSources): void {
    this.sources = sources;
    // A sport code that is absent from this map gets the app's own sport name in item().
    this.categories = parsePairs(this.context.sportCategories() ?? '', ';', '=');
    // Loading must precede the first set(), which saves the whole map: writing to an unloaded map
    // would overwrite the origins stored in earlier sessions.
    this.tipOrigins.load();
    this.matchOrigins.load();
    sources.currentRound?.subscribe({
      // A round without an end date keeps the previous expiry. Origins that are already stored
      // keep the expiry they were created with.
      next: ({ toDate }) => (this.ttl = toDate || this.ttl),
      // Without this handler, RxJS would report a failed round request as an unhandled error; here
      // the last known expiry simply stays in use.
      error: () => undefined,
    });
  }

  viewItemList(matches: readonly AnalyticsMatch[], category: string): Ga4EcommerceEvent[] {
    // Matches without a code are left out because matchCodeOf() would throw for them and the whole
    // list would go unreported.
    const known = matches.filter((match) => match.matchCode ?? match.code);
    return inGroups(known, MATCHES_PER_EVENT).map((group) => {
      const items = group.map((match, index) => this.item(match, index, category));
      const noPrice = { currency: this.context.currency(), value: '0' };
      return new Ga4EcommerceEvent('view_item_list', { ...inList(category, items), ...noPrice });
    });
  }

  selectItem(match: AnalyticsMatch, index: number, category?: string): Ga4EcommerceEvent {
    const item = this.item(match, index, category);
    const extras = this.matchExtras(match, this.context.sportName(item.item_category));
    // Lets viewItem() and addToCart() recover this list once the match page is open and reports
    // only SPECIAL.
    this.matchOrigins.set(matchCodeOf(match), this.origin(category, index));
    return new Ga4EcommerceEvent('select_item', inList(category, [item]), extras);
  }

  viewItem(match: AnalyticsMatch, givenCategory: string): Ga4EcommerceEvent {
    const origin = this.matchOrigins.get(matchCodeOf(match));
    // Only SPECIAL gives way to the remembered list: a match selected in TOP at index 3 is then
    // viewed as TOP, index 3. Without a remembered origin, SPECIAL itself is reported.
    const category = (givenCategory === Ga4ListCategory.SPECIAL && origin?.category) || givenCategory;
    const item = this.item(match, origin?.matchIndexFromList ?? 0, category);
    const extras = this.matchExtras(match, item.item_category);
    return new Ga4EcommerceEvent('view_item', inList(category, [item]), extras);
  }

  changedTip({
    match,
    isTipAdded,
    matchIndexFromList,
    matchListCategory,
    tipInfo,
  }: ChangedTip): Ga4EcommerceEvent[] {
    if (!tipInfo) return [];
    // Tips name their caption and odds in different fields; the first one present wins, and the
    // odds become a number.
    const tip = {
      name: tipInfo.name ?? tipInfo.liveBetPickCaption ?? '',
      specialValue: tipInfo.specialValue,
      odd: Number(tipInfo.value ?? tipInfo.oddValue),
    };
    if (isTipAdded) return [this.addToCart(match, tip, matchIndexFromList, matchListCategory)];
    // No item exists yet, so the key is assembled here. It must have the same form as originKey(),
    // or the origin saved by addToCart() isn't found.
    const origin = this.tipOrigins.get(`${matchCodeOf(match)}_${tipVariant(tip)}`);
    return [this.removeFromCart(match, tip, origin?.category)];
  }

  addToCart(
    match: AnalyticsMatch,
    tip: AnalyticsTip,
    givenIndex: number,
    givenCategory?: string,
  ): Ga4EcommerceEvent {
    // A tip added on the match page takes over the list and index from which that match was
    // opened; other lists are reported as given.
    const opened =
      givenCategory === Ga4ListCategory.SPECIAL ? this.matchOrigins.get(matchCodeOf(match)) : undefined;
    const category = opened?.category ?? givenCategory;
    const index = opened?.matchIndexFromList ?? givenIndex;
    const item = this.item(match, index, category, tip);
    const event = this.cartEvent('add_to_cart', tip.odd, [item], this.matchExtras(match, item.item_category));
    // The resolved list is stored rather than the given one, so removal and purchase report where
    // the match was first picked.
    this.tipOrigins.set(originKey(item), this.origin(category, index));
    this.matchOrigins.set(item.item_id, this.origin(category, index));
    return event;
  }

  /**
   * Here the index is the match's position on the ticket, not in the offer list, and is 0 if the
   * match is no longer found there.
   */
  removeFromCart(match: AnalyticsMatch, tip: AnalyticsTip, category?: string): Ga4EcommerceEvent {
    const item = this.item(match, this.positionOnTicket(match), category, tip);
    // The origin has to be read before the next line deletes it. The match's own origin stays, as
    // other tips on that match may still need it.
    const origin = this.originOf(item);
    this.tipOrigins.delete(originKey(item));
    const reported = origin ? { ...item, item_category5: origin.category } : item;
    return this.cartEvent('remove_from_cart', tip.odd, [reported]);
  }

  /**
   * Creates one event per tip, each with the maximum odds of the whole ticket as its value.
   */
  addTicketToCart(): Ga4EcommerceEvent[] {
    const ticket = this.sources.currentTicket?.();
    if (!ticket) return [];
    return ticketTips(ticket.getSystemsAsArray()).map(({ match, tip }) => {
      const origin = this.matchOrigins.get(matchCodeOf(match));
      // The spread order matters: a remembered origin replaces index 0 and the undefined category,
      // while a missing one leaves them untouched.
      const item = { ...this.item(match, 0, undefined, tip), ...fromOrigin(origin) };
      // Fills only the column of the chosen tip: code 2 at odds 3.4 gives odds_draw 3.4 and empty
      // text for home and away. These values replace those from matchExtras().
      const odd = (code: number) => (Number(tip.betPickCode) === code ? tip.odd : '');
      const extras = {
        ...this.matchExtras(match, this.context.sportName(match.sport)),
        odds_home: odd(1),
        odds_draw: odd(2),
        odds_away: odd(3),
      };
      return this.cartEvent('add_to_cart', ticket.maxOdd, [item], extras);
    });
  }

  /**
   * Unlike addTicketToCart(), this puts all tips into a single event. The items are read from the
   * current ticket, so it must still hold its tips at this point.
   */
  removeTicketFromCart(): Ga4EcommerceEvent[] {
    const ticket = this.sources.currentTicket?.();
    if (!ticket) return [];
    const items = ticketTips(ticket.getSystemsAsArray()).map(({ match, tip, position }) => {
      const item = this.item(match, position, undefined, tip);
      return { ...item, item_category5: this.originOf(item)?.category };
    });
    return [this.cartEvent('remove_from_cart', ticket.maxOdd, items)];
  }

  purchase(ticket: PaidTicket): Ga4EcommerceEvent {
    const fixed = ticket.systems.get('fix');
    // The "fix" system goes first, whatever its place in the map, and is filtered out here so that
    // its tips aren't reported twice.
    const others = [...ticket.systems.values()].filter((system) => system !== fixed);
    const items = ticketTips(fixed ? [fixed, ...others] : others).map(({ match, tip }) => {
      const item = this.item(match, 0, undefined, tip);
      const tipOrigin = this.tipOrigins.get(originKey(item));
      const isFromMatchPage = tipOrigin?.category === Ga4ListCategory.SPECIAL;
      // A tip whose list is still SPECIAL takes the match's origin if there is one. The list name
      // below keeps the tip's own category, so the two fields can differ.
      const origin = (isFromMatchPage && this.matchOrigins.get(item.item_id)) || tipOrigin;
      return { ...item, ...fromOrigin(origin), item_list_name: tipOrigin?.category };
    });
    return this.purchaseEvent(ticket.uuid, ticket.payin, ticket.winTaxValue?.max ?? 0, items);
  }

  viewEsportList(matches: readonly EsportMatch[], category: string): Ga4EcommerceEvent[] {
    return inGroups(matches, ESPORT_MATCHES_PER_EVENT).map((group) => {
      // Positions start at 1 here and restart in each event.
      const items = group.map((match, index) => esportMatchItem(match, index + 1));
      return new Ga4EcommerceEvent('view_item_list', inList(category, items));
    });
  }

  selectEsportMatch(match: EsportMatch): Ga4EcommerceEvent {
    const list = inList(esportMatchType(match), [esportMatchItem(match, 0)]);
    return new Ga4EcommerceEvent('select_item', list, this.esportExtras(match, match.sportName));
  }

  addEsportToCart(selection: EsportSelection, match: EsportMatch | null): Ga4EcommerceEvent {
    const extras = this.esportExtras(selection, match?.sportName);
    return this.cartEvent('add_to_cart', selection.odds, [esportSelectionItem(selection, match)], extras);
  }

  removeEsportFromCart(selection: EsportSelection, match: EsportMatch | null): Ga4EcommerceEvent {
    return this.cartEvent('remove_from_cart', selection.odds, [esportSelectionItem(selection, match)]);
  }

  /**
   * Esports tickets carry no tax value, so the tax is reported as 0.
   */
  purchaseEsport({ ticketId, stake, selections }: EsportTicket): Ga4EcommerceEvent {
    const affiliation = pageAffiliation(this.context.path());
    const items = selections.map((selection) => esportTicketItem(selection, affiliation));
    return this.purchaseEvent(ticketId, stake, 0, items);
  }

  private item(
    match: AnalyticsMatch,
    index: number,
    category: string | undefined,
    tip?: AnalyticsTip,
  ): Ga4Item {
    const context = {
      affiliation: pageAffiliation(this.context.path()),
      sportCategory: this.categories.get(match.sport) ?? this.context.sportName(match.sport),
      isLive: this.isLive(match),
    };
    return ga4Item(match, index, category, context, tip);
  }

  /**
   * Status 6 is enough on its own, whereas status 0 counts as live only if the live source has
   * results for the match. Without that source, it isn't live.
   */
  private isLive(match: AnalyticsMatch): boolean {
    if (match.showInLive || match.status === 6) return true;
    return match.status === 0 && !!this.sources.hasLiveResults?.(matchCodeOf(match));
  }

  private matchExtras(match: AnalyticsMatch, itemCategory: string) {
    // Copied because live odds are written into it below and the match must stay unchanged.
    const odds: Record<string, unknown> = { ...match.odds };
    if (match.showInLive) {
      // Live odds replace the offer's by tip type: with 1.80 in the offer and 2.10 live for type
      // 1, odds_home is 2.10. Types without live odds keep the offer's.
      for (const odd of this.sources.firstLiveOdds?.(matchCodeOf(match)) ?? []) odds[odd.tipType] = odd.value;
    }
    return {
      team_home_name: match.home,
      team_away_name: match.away,
      scheduled: new Date(match.kickOffTime).toISOString(),
      odds_home: odds['1'] ?? '',
      odds_draw: odds['2'] ?? '',
      odds_away: odds['3'] ?? '',
      language: this.context.language(),
      item_category: itemCategory,
    };
  }

  private esportExtras(record: EsportMatch | EsportSelection, itemCategory: string | undefined) {
    const [home, away] = esportSides(record.matchName);
    const start = record.datePlannedStart;
    return {
      team_home_name: home,
      team_away_name: away,
      scheduled: start ? new Date(start).toISOString() : null,
      odds_home: 0,
      odds_draw: 0,
      odds_away: 0,
      language: this.context.language(),
      item_category: itemCategory,
    };
  }

  private cartEvent(event: string, value: number, items: readonly object[], extras = {}): Ga4EcommerceEvent {
    // The value is sent as text with two decimals, so 2.5 becomes "2.50".
    const ecommerce = { currency: this.context.currency(), value: Number(value).toFixed(2), items };
    return new Ga4EcommerceEvent(event, ecommerce, extras);
  }

  private purchaseEvent(
    id: string,
    value: number,
    tax: number,
    items: readonly { readonly item_id: string }[],
  ): Ga4EcommerceEvent {
    const ecommerce = {
      transaction_id: id,
      affiliation: 'Korvan website',
      value: Number(value).toFixed(2),
      tax,
      shipping: 0,
      currency: this.context.currency(),
      coupon: undefined,
      items,
    };
    // A match with two tips contributes its code twice. The codes are passed beside the ecommerce
    // data, so normalizeEvent() doesn't forward them to Firebase.
    return new Ga4EcommerceEvent('purchase', ecommerce, { contentIds: items.map((item) => item.item_id) });
  }

  private origin(category: string | undefined, matchIndexFromList: number): Origin {
    return { category, matchIndexFromList, ttl: this.ttl };
  }

  /**
   * The tip's own origin takes precedence, because the match's origin may since have been replaced
   * by another selection.
   */
  private originOf(item: Ga4Item): Origin | undefined {
    return this.tipOrigins.get(originKey(item)) ?? this.matchOrigins.get(item.item_id);
  }

  /**
   * Counts through all systems in order: with two matches in the first system, the first match of
   * the second has position 2. If a match occurs in several systems, its last position counts.
   * Code and round must both agree.
   */
  private positionOnTicket(match: AnalyticsMatch): number {
    const systems = this.sources.currentTicket?.().getSystemsAsArray() ?? [];
    const code = matchCodeOf(match);
    const position = systems
      .flatMap((system) => system.getMatchesAsArray())
      .findLastIndex((other) => String(other.code) === code && other.round === match.round);
    return Math.max(position, 0);
  }
}

/**
 * For example, match 1234 with tip "Total" and special value "2.5" gives "1234_Total_2.5".
 */
function originKey({ item_id, item_variant }: Ga4Item): string {
  return `${item_id}_${item_variant}`;
}

/**
 * Returns an empty object rather than undefined fields, which would overwrite the item's values
 * when spread.
 */
function fromOrigin(origin: Origin | undefined): { item_category5?: string; index?: number } {
  return origin ? { item_category5: origin.category, index: origin.matchIndexFromList } : {};
}

/**
 * All tips on one match share its position, which runs on across systems just as in
 * positionOnTicket().
 */
function ticketTips(systems: readonly AnalyticsTicketSystem[]) {
  return systems
    .flatMap((system) => system.getMatchesAsArray())
    .flatMap((match, position) => match.getTipTypesAsArray().map((tip) => ({ match, tip, position })));
}

function inList(category: string | undefined, items: readonly object[]) {
  return { item_list_id: category, item_list_name: category, items };
}

/**
 * An empty list gives no groups, and therefore no event.
 */
function inGroups<T>(list: readonly T[], size: number): T[][] {
  const groups: T[][] = [];
  for (let start = 0; start < list.length; start += size) groups.push(list.slice(start, start + size));
  return groups;
}

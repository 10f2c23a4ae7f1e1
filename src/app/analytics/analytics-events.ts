type Fields = Readonly<Record<string, unknown>>;

/** An event with a category. Its empty fields are removed before it is sent. */
export class Ga4Event {
  readonly event: string;
  readonly category: string;

  constructor(event: string, category: string, extras: Fields = {}) {
    this.event = event;
    this.category = category;
    Object.assign(this, extras);
  }
}

/** An event between viewing an offer list and paying for a ticket. Sent without changes. */
export class Ga4EcommerceEvent {
  readonly event: string;
  readonly ecommerce: Fields;

  constructor(event: string, ecommerce: Fields, extras: Fields = {}) {
    this.event = event;
    this.ecommerce = ecommerce;
    Object.assign(this, extras);
  }
}

/** An event for the ad vendor. */
export class SportradarTagEvent {
  readonly event: string;
  readonly payload: unknown;

  constructor(event: string, payload: unknown) {
    this.event = event;
    this.payload = payload;
  }
}

/** The start or end of a game. Sent even if it isn't in the list of enabled events. */
export interface GameEvent {
  readonly [key: string]: unknown;
  readonly event: 'virtual_initiated' | 'virtual_exit' | 'casino_initiated' | 'casino_exit';
  readonly play_status: string;
  readonly user_id: string | undefined;
}

export type AnalyticsRecord = Ga4Event | Ga4EcommerceEvent | SportradarTagEvent | GameEvent | Fields;

/** Returns whether the event is only sent if its name is enabled. All others are always sent. */
export function isFilteredByName(record: AnalyticsRecord) {
  return (
    record instanceof Ga4Event || record instanceof Ga4EcommerceEvent || record instanceof SportradarTagEvent
  );
}

/** Removes the fields that are `null`, `undefined` or empty strings, also in nested records. */
export function withoutEmptyFields<T extends object>(record: T): T {
  const entries = Object.entries(record).filter(([, value]) => value != null && value !== '');
  const isRecord = (value: unknown): value is object =>
    typeof value === 'object' && value !== null && !Array.isArray(value);
  return Object.fromEntries(
    entries.map(([key, value]) => [key, isRecord(value) ? withoutEmptyFields(value) : value]),
  ) as T;
}

/** Labels of the categories of "filter_applied". They are sent as they are. */
export const Ga4ProductList = {
  TIME: 'Vremenska ponuda mečevi',
  BONUS: 'Bonus tip mečevi',
  TOP: 'Top mečevi',
  LIVE: 'Live mečevi',
  LEAGUE: 'Mečevi po ligama',
  LIVE_LEAGUE: 'Live mečevi po ligama',
} as const;

export type Ga4ProductList = (typeof Ga4ProductList)[keyof typeof Ga4ProductList];

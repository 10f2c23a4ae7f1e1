import type { StoredShape } from './stored-form';
import { STORED_MATCH, type TicketMatch } from './ticket-match';

/** Id of the fixed part of the slip, where every match must win. */
export const FIX = 'fix';
/** Id of the pool for matches that are not in a system yet. */
export const POOL = 'tmpPool';

/** A group of matches, and how many of them must win. */
export class TicketSystem {
  matches = new Map<number, TicketMatch>();
  /** For each value k, every choice of k matches is a combination. Empty until the user has chosen. */
  hits: number[] = [];

  constructor(public id = '') {}

  getMatchesAsArray(): TicketMatch[] {
    return [...this.matches.values()];
  }

  /** The system's part of the pay-in request. */
  getJson() {
    return { hits: this.hits, matches: this.getMatchesAsArray().map((match) => match.getJson()) };
  }
}

/** Sorts "fix" first, the pool last, and the numbered systems between them as text ("10" before "2"). */
export function bySystemId({ id: one }: TicketSystem, { id: other }: TicketSystem): number {
  const [first, second] = [sortKey(one), sortKey(other)];
  return first < second ? -1 : first > second ? 1 : 0;
}

function sortKey(id: string): string {
  return id === FIX ? '0' : id === POOL ? 'ZZZZZZZZ' : id;
}

export const STORED_SYSTEM: StoredShape<TicketSystem> = {
  create: () => new TicketSystem(),
  fields: {
    id: 'text',
    matches: { mapOf: () => STORED_MATCH, key: 'number' },
    hits: 'numbers',
  },
};

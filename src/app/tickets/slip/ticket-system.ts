import type { StoredShape } from './stored-form';
import { STORED_MATCH, type TicketMatch } from './ticket-match';

/** The part of the slip of which every match must come in. */
export const FIX = 'fix';
/** Matches that stand in no system yet. */
export const POOL = 'tmpPool';

/** A group of matches, and how many of them must come in. */
export class TicketSystem {
  matches = new Map<number, TicketMatch>();
  /** For each value k, every choice of k matches is a combination; empty until the user has chosen. */
  hits: number[] = [];

  constructor(public id = '') {}

  getMatchesAsArray(): TicketMatch[] {
    return [...this.matches.values()];
  }

  /** The system's part of what is paid in. */
  getJson() {
    return { hits: this.hits, matches: this.getMatchesAsArray().map((match) => match.getJson()) };
  }
}

/** "fix" first, the pool last, the numbered ones between them in the order of their texts. */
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

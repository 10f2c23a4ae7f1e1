import { Service } from '@angular/core';
import { isCurrentPhase } from '../live/running-period';

interface SearchedMatch {
  readonly matchCode?: number | string | null;
  readonly leagueName?: string | null;
  readonly home?: string | null;
  readonly away?: string | null;
}

/** Tells which period is being played, and which matches fit a search text. */
@Service()
export class ResultsUtilsService {
  isCurrentPhase(period: number | string, phase: string | null | undefined): boolean {
    return isCurrentPhase(period, phase);
  }

  isMatchContainsQuery(match: SearchedMatch, query: string | null | undefined): boolean {
    if (!query) return true;
    if (Number(query) && String(match.matchCode ?? '').startsWith(query)) return true;
    return [match.leagueName, match.home, match.away].some((name) =>
      hasWordStartingWith(name, query.toLowerCase()),
    );
  }

  isHeaderContainsQuery(header: SearchedMatch, query: string | null | undefined): boolean {
    return this.isMatchContainsQuery(header, query);
  }
}

/**
 * Tells whether the name or one of its words begins with `start`. The first dot separates words too, so "F.C.
 * Riverside" is found by "f.c.", "c" and "river".
 */
function hasWordStartingWith(name: string | null | undefined, start: string): boolean {
  const text = name?.toLowerCase() ?? '';
  // Lists of thousands are searched on every keystroke, and most names don't match.
  if (!text.includes(start)) return false;
  return text.startsWith(start) || (!start.includes(' ') && text.replace('.', ' ').includes(` ${start}`));
}

import { inject } from '@angular/core';
import { NEVER } from 'rxjs';
import type { EsMatch, MatchList } from '../offer-data/prematch/es-match';
import { PrematchService } from '../offer-data/prematch/prematch-service';
import { type OfferList, offerList } from '../offer-view/offer-list';

/** Loads the duels of a match when the match itself has loaded. Only super matches have any. */
export function duelsOf(match: () => EsMatch | null | undefined): OfferList<MatchList> {
  const offer = inject(PrematchService);
  return offerList(
    () => `duels-${match()?.matchCode}`,
    () => {
      const superMatch = match();
      return superMatch ? offer.getOfferForSuperMatch(superMatch.matchCode) : NEVER;
    },
  );
}

import type { HttpParams } from '@angular/common/http';

/** Time filter of the pre-match offer. */
export type OfferFilter =
  | { readonly type: 'all'; readonly child: null }
  /** A day as "dd.MM." */
  | { readonly type: 'date'; readonly child: string }
  /** The matches within this number of hours. */
  | { readonly type: 'hour'; readonly child: string | number };

/**
 * Converts a time filter into the query of a request. The implementation is provided in `startup/app-config.ts`.
 */
export abstract class FilterParameters {
  abstract generateFilterParams(annex: string | null | undefined, filter?: OfferFilter | null): HttpParams;
}

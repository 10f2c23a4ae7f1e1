import type { HttpParams } from '@angular/common/http';

/** The time to which a user narrows the pre-match offer. */
export type OfferFilter =
  | { readonly type: 'all'; readonly child: null }
  /** A day, written "dd.MM." */
  | { readonly type: 'date'; readonly child: string }
  /** The matches of the next so many hours. */
  | { readonly type: 'hour'; readonly child: string | number };

/** Turns a time filter into the query of a list request; the start-up binds it. */
export abstract class FilterParameters {
  abstract generateFilterParams(annex: string | null | undefined, filter?: OfferFilter | null): HttpParams;
}

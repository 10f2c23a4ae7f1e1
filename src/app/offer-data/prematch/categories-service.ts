/*
 * Requests the categories of the offer, with a path for each way of grouping and selecting them.
 * `OfferApi` supplies the common query parameters and sends the request, while `queryOf` adds the
 * optional ones behind them. `getCategories` and `getExtendedCategories` share one private method
 * that picks the path by kind. Apart from registering the address of the time filter's options for
 * caching, the service keeps no results.
 */
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { pathOf } from '../../core/requests/path-of';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import type { MatchList } from './es-match';
import { queryOf } from './offer-query';
import { OfferApi } from './offer-api';
import type { CategoryList, TimeFilterChoices } from './offer-category';

type Id = string | number;
type Text = string | null | undefined;
/**
 * Null and undefined both mean that no time filter is set.
 */
type Filter = OfferFilter | null | undefined;

/** What `getCategories` groups the numbers of matches by. */
export type CategoryKind = 'SPORT' | 'GROUP' | 'LEAGUE' | 'ODDRANGE';

/**
 * The parameters are a tuple so that both public methods can pass them on unchanged. The meaning
 * of `second` depends on `kind`, which the compiler doesn't check.
 */
type CategoryQuery = [
  kind: CategoryKind,
  /** The sport for "GROUP", the league group or null for "LEAGUE", the time filter for "ODDRANGE". */
  second: Id | OfferFilter | null,
  sport?: Text,
  filter?: Filter,
  fromOdd?: Id | null,
  toOdd?: Id | null,
];

/** How long the options of the time filter are cached, in milliseconds. */
const CHOICES_LIFETIME = 320000;

/** Sports, league groups and leagues of the pre-match offer with their numbers of matches. */
@Service()
export class CategoriesService {
  private readonly api = inject(OfferApi);
  private readonly cache = inject(CacheRegistrationService);

  getCategoriesFilter(): Observable<TimeFilterChoices> {
    const path = '/categoryFilter';
    // The address must be registered in full and before the request. It contains the language, so
    // each language gets its own entry.
    this.cache.addToCache(this.api.addressOf(path), CHOICES_LIFETIME);
    return this.api.get(path);
  }

  getFilteredCategories(filter?: Filter): Observable<CategoryList> {
    return this.api.get('/categories/s', this.api.queryFor(filter));
  }

  /**
   * Unlike `getFilteredCategories` without a filter, this sends no query at all, not even the code
   * of the operator's book.
   */
  getAllCategories(): Observable<CategoryList> {
    return this.api.get('/categories/s');
  }

  getFilteredExtendedCategories(filter?: Filter): Observable<CategoryList> {
    return this.api.get('/categories/ext/s', this.api.queryFor(filter));
  }

  getFilteredCategoriesForAnn(filter?: Filter): Observable<CategoryList> {
    return this.api.get('/categories/s/announcement/desk', this.api.queryFor(filter));
  }

  getCategoryTreeForLeague(sport: string, filter?: Filter): Observable<CategoryList> {
    return this.api.get(pathOf`/categories/sport/${sport}/l`, this.api.queryFor(filter));
  }

  getCategoryTreeForGroupLeague(sport: string, leagueGroupId: Id, filter?: Filter): Observable<CategoryList> {
    const path = pathOf`/categories/sport/${sport}/group/${leagueGroupId}/l`;
    return this.api.get(path, this.api.queryFor(filter));
  }

  getCategoryTreeForAllGroupLeague(leagueGroupId: Id, filter?: Filter): Observable<CategoryList> {
    return this.api.get(pathOf`/categories/group/${leagueGroupId}/l`, this.api.queryFor(filter));
  }

  getLeageGroupsCategories(sport: string, filter?: Filter): Observable<CategoryList> {
    return this.api.get(pathOf`/categories/gl/${sport}`, this.api.queryFor(filter));
  }

  /**
   * The league ids travel in the body, so their number doesn't lengthen the address. A null or
   * empty sport is left out.
   */
  getCategoryTreeForFavoriteLeagues(
    sport: Text,
    filter: Filter,
    leagueIds: readonly Id[],
  ): Observable<CategoryList> {
    const params = queryOf({ sport }, this.api.queryFor(filter));
    return this.api.send('POST', '/favorite/leagues/mob', params, leagueIds);
  }

  /** Returns league groups. Their `children` are the leagues with the tag. */
  getCategoriesForPromoTag(tag: Id, filter?: Filter): Observable<CategoryList> {
    // The tag is sent twice, as an escaped part of the path and as a query parameter.
    return this.api.get(pathOf`/categories/tag/${tag}/gl`, queryOf({ tag }, this.api.queryFor(filter)));
  }

  getTopCategories(sport?: Text, filter?: Filter): Observable<CategoryList> {
    return this.getTopCategoriesForLeagues(sport, filter, '5');
  }

  /**
   * An offset of 0 or null is dropped by `queryOf`; `getTopCategories` passes "5".
   */
  getTopCategoriesForLeagues(sport: Text, filter: Filter, offset: Id | null): Observable<CategoryList> {
    return this.api.get('/categories/top/l', queryOf({ offset, sport }, this.api.queryFor(filter)));
  }

  getOfferTopLeagueMatchesMob(sport: Text, filter: Filter, offsetForLeagues: Id): Observable<CategoryList> {
    // Appended directly instead of through `queryOf`, so an offset of 0 is sent too. `HttpParams`
    // is immutable, hence the result of `append` has to be used.
    const query = this.api.queryFor(filter).append('offsetForLeagues', offsetForLeagues);
    return this.api.get('/categories/top/l/matches/mob', queryOf({ sport }, query));
  }

  getCategoriesForAnnouncement(filter?: Filter): Observable<CategoryList> {
    return this.api.get('/categories/announcement/s', this.api.queryFor(filter));
  }

  /**
   * Returns matches and not categories, from a path under "/live". An `odds` value of 0 is the
   * same as none.
   */
  getMatchesForAnnouncement(filter?: Filter, sport?: Text, odds?: Id | null): Observable<MatchList> {
    return this.api.get('/live/announcement/mob', queryOf({ sport, odds }, this.api.queryFor(filter)));
  }

  getCategories(...query: CategoryQuery): Observable<CategoryList> {
    return this.requestCategories('/categories', ...query);
  }

  getExtendedCategories(...query: CategoryQuery): Observable<CategoryList> {
    return this.requestCategories('/categories/ext', ...query);
  }

  /**
   * `root` selects between the normal and the extended categories; the rest of the path is the
   * same for both.
   */
  private requestCategories(root: string, ...query: CategoryQuery): Observable<CategoryList> {
    const [kind, second, sport, filter, fromOdd, toOdd] = query;
    if (kind === 'ODDRANGE') {
      // For this kind, `second` is the time filter, and `sport` and `filter` are ignored. A
      // `fromOdd` of 0 is left out, whereas `toOdd` is always present: without an upper limit the
      // query ends in "toOdd=".
      const params = queryOf({ fromOdd }, this.api.queryFor(second as Filter)).append('toOdd', toOdd ?? '');
      return this.api.get(root + '/oddrange/s', params);
    }
    const id = second as Id | null;
    // All three paths are built before one is picked, so the values that a kind doesn't need must
    // not be relied on. "LEAGUE" with id 7 and sport "S" gives "/sport/S/group/7/l", and with null
    // "/sport/S/l". The comparison with null keeps a group id of 0 as an id.
    const path = {
      SPORT: '/s',
      GROUP: pathOf`/sport/${id}/g`,
      LEAGUE: id == null ? pathOf`/sport/${sport}/l` : pathOf`/sport/${sport}/group/${id}/l`,
    }[kind];
    return this.api.get(root + path, this.api.queryFor(filter));
  }
}

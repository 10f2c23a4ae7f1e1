import type { HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import { pathOf, queryOf } from './offer-address';
import { OfferApi } from './offer-api';
import type { CategoryList, TimeFilterChoices } from './offer-category';

type Language = string | null;
type Id = string | number;
type Text = string | null | undefined;
type Filter = OfferFilter | null | undefined;

/** What `getCategories` counts matches by. */
export type CategoryKind = 'SPORT' | 'GROUP' | 'LEAGUE' | 'ODDRANGE';

type KindQuery = [
  kind: CategoryKind,
  /** The sport for "GROUP", the league group or null for "LEAGUE", the time filter for "ODDRANGE". */
  second: Id | OfferFilter | null,
  sport?: Text,
  filter?: Filter,
  fromOdd?: Id | null,
  toOdd?: Id | null,
];

/** How long the choices of the time filter may be taken as known. */
const CHOICES_LIFETIME = 320000;

/** The sports, league groups and leagues of the pre-match offer with their numbers of matches. */
@Service()
export class CategoriesService {
  private readonly api = inject(OfferApi);
  private readonly cache = inject(CacheRegistrationService);

  getCategoriesFilter(language: Language): Observable<TimeFilterChoices> {
    const path = '/categoryFilter';
    this.cache.addToCache(this.api.addressOf(language, path), CHOICES_LIFETIME);
    return this.api.get(language, path);
  }

  getFilteredCategories(language: Language, annex: Text, filter: Filter): Observable<CategoryList> {
    return this.api.get(language, '/categories/s', this.api.queryFor(filter, annex));
  }

  getAllCategories(language: Language): Observable<unknown> {
    return this.api.get(language, '/categories/s');
  }

  getFilteredExtendedCategories(language: Language, annex: Text, filter: Filter): Observable<unknown> {
    return this.api.get(language, '/categories/ext/s', this.api.queryFor(filter, annex));
  }

  getFilteredCategoriesForAnn(language: Language, annex: Text, filter: Filter): Observable<unknown> {
    return this.api.get(language, '/categories/s/announcement/desk', this.api.queryFor(filter, annex));
  }

  getCategoryTreeForLeague(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
  ): Observable<CategoryList> {
    return this.api.get(language, pathOf`/categories/sport/${sport}/l`, this.api.queryFor(filter, annex));
  }

  getCategoryTreeForGroupLeague(
    language: Language,
    sport: string,
    leagueGroupId: Id,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    const path = pathOf`/categories/sport/${sport}/group/${leagueGroupId}/l`;
    return this.api.get(language, path, this.api.queryFor(filter, annex));
  }

  getCategoryTreeForAllGroupLeague(
    language: Language,
    leagueGroupId: Id,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.api.get(
      language,
      pathOf`/categories/group/${leagueGroupId}/l`,
      this.api.queryFor(filter, annex),
    );
  }

  getLeageGroupsCategories(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.api.get(language, pathOf`/categories/gl/${sport}`, this.api.queryFor(filter, annex));
  }

  getCategoryTreeForFavoriteLeagues(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    body: unknown,
  ): Observable<unknown> {
    const params = queryOf({ sport }, this.api.queryFor(filter, annex));
    return this.api.send('POST', language, '/favorite/leagues/mob', params, body);
  }

  /** League groups, whose `children` are the leagues with the tag. */
  getCategoriesForPromoTag(tag: Id, filter: Filter): Observable<CategoryList> {
    return this.askHere(pathOf`/categories/tag/${tag}/gl`, queryOf({ tag }, this.api.queryFor(filter)));
  }

  getTopCategories(sport: Text, filter: Filter): Observable<unknown> {
    return this.getTopCategoriesForLeagues(sport, filter, '5');
  }

  getTopCategoriesForLeagues(sport: Text, filter: Filter, offset: Id | null): Observable<unknown> {
    return this.askHere('/categories/top/l', queryOf({ offset, sport }, this.api.queryFor(filter)));
  }

  getOfferTopLeagueMatchesMob(sport: Text, filter: Filter, offsetForLeagues: Id): Observable<unknown> {
    const query = this.api.queryFor(filter).append('offsetForLeagues', offsetForLeagues);
    return this.askHere('/categories/top/l/matches/mob', queryOf({ sport }, query));
  }

  getCategoriesForAnnouncement(filter: Filter): Observable<unknown> {
    return this.askHere('/categories/announcement/s', this.api.queryFor(filter));
  }

  getMatchesForAnnouncement(filter: Filter, sport?: Text, odds?: Id | null): Observable<unknown> {
    return this.askHere('/live/announcement/mob', queryOf({ sport, odds }, this.api.queryFor(filter)));
  }

  getCategories(...query: KindQuery): Observable<unknown> {
    return this.askByKind('/categories', ...query);
  }

  getExtendedCategories(...query: KindQuery): Observable<unknown> {
    return this.askByKind('/categories/ext', ...query);
  }

  private askByKind(root: string, ...query: KindQuery): Observable<unknown> {
    const [kind, second, sport, filter, fromOdd, toOdd] = query;
    if (kind === 'ODDRANGE') {
      const params = queryOf({ fromOdd }, this.api.queryFor(second as Filter)).append('toOdd', toOdd ?? '');
      return this.askHere(`${root}/oddrange/s`, params);
    }
    const id = second as Id | null;
    const path = {
      SPORT: '/s',
      GROUP: pathOf`/sport/${id}/g`,
      LEAGUE: id == null ? pathOf`/sport/${sport}/l` : pathOf`/sport/${sport}/group/${id}/l`,
    }[kind];
    return this.askHere(root + path, this.api.queryFor(filter));
  }

  private askHere<T>(path: string, params: HttpParams): Observable<T> {
    return this.api.get(this.api.currentLanguage(), path, params);
  }
}

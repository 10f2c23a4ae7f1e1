import type { HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { FilterParameters, type OfferFilter } from '../../core/offer/filter-parameters';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import { OfferApi, pathOf, queryOf } from './offer-api';
import type { CategoryList, TimeFilterChoices } from './offer-category';

type Language = string | null;
type Id = string | number;
type Text = string | null | undefined;
type Filter = OfferFilter | null | undefined;

/** What `getCategories` counts matches by. */
export type CategoryKind = 'SPORT' | 'GROUP' | 'LEAGUE' | 'ODDRANGE';

/** How long the choices of the time filter may be taken as known. */
const CHOICES_LIFETIME = 320000;

/** The sports, league groups and leagues of the pre-match offer with their numbers of matches. */
@Service()
export class CategoriesService {
  private readonly api = inject(OfferApi);
  private readonly filters = inject(FilterParameters);
  private readonly cache = inject(CacheRegistrationService);

  getCategoriesFilter(language: Language): Observable<TimeFilterChoices> {
    const path = '/categoryFilter';
    this.cache.addToCache(this.api.addressOf(language, path), CHOICES_LIFETIME);
    return this.api.ask(language, path);
  }

  getFilteredCategories(language: Language, annex: Text, filter: Filter): Observable<CategoryList> {
    return this.ask(language, '/categories/s', this.filtered(annex, filter));
  }

  getAllCategories(language: Language): Observable<unknown> {
    return this.api.ask(language, '/categories/s');
  }

  getFilteredExtendedCategories(language: Language, annex: Text, filter: Filter): Observable<unknown> {
    return this.ask(language, '/categories/ext/s', this.filtered(annex, filter));
  }

  getFilteredCategoriesForAnn(language: Language, annex: Text, filter: Filter): Observable<unknown> {
    return this.ask(language, '/categories/s/announcement/desk', this.filtered(annex, filter));
  }

  getCategoryTreeForLeague(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
  ): Observable<CategoryList> {
    return this.ask(language, pathOf`/categories/sport/${sport}/l`, this.filtered(annex, filter));
  }

  getCategoryTreeForGroupLeague(
    language: Language,
    sport: string,
    leagueGroupId: Id,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    const path = pathOf`/categories/sport/${sport}/group/${leagueGroupId}/l`;
    return this.ask(language, path, this.filtered(annex, filter));
  }

  getCategoryTreeForAllGroupLeague(
    language: Language,
    leagueGroupId: Id,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.ask(language, pathOf`/categories/group/${leagueGroupId}/l`, this.filtered(annex, filter));
  }

  getLeageGroupsCategories(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.ask(language, pathOf`/categories/gl/${sport}`, this.filtered(annex, filter));
  }

  getCategoryTreeForFavoriteLeagues(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    body: unknown,
  ): Observable<unknown> {
    const params = queryOf({ sport }, this.filtered(annex, filter));
    return this.api.ask(language, '/favorite/leagues/mob', { method: 'POST', params, body });
  }

  /** League groups, whose `children` are the leagues with the tag. */
  getCategoriesForPromoTag(tag: Id, filter: Filter): Observable<CategoryList> {
    return this.askHere(pathOf`/categories/tag/${tag}/gl`, queryOf({ tag }, this.query(filter)));
  }

  getTopCategories(sport: Text, filter: Filter): Observable<unknown> {
    return this.getTopCategoriesForLeagues(sport, filter, '5');
  }

  getTopCategoriesForLeagues(sport: Text, filter: Filter, offset: Id | null): Observable<unknown> {
    return this.askHere('/categories/top/l', queryOf({ offset, sport }, this.query(filter)));
  }

  getOfferTopLeagueMatchesMob(sport: Text, filter: Filter, offsetForLeagues: Id): Observable<unknown> {
    const query = this.query(filter).append('offsetForLeagues', offsetForLeagues);
    return this.askHere('/categories/top/l/matches/mob', queryOf({ sport }, query));
  }

  getCategoriesForAnnouncement(filter: Filter): Observable<unknown> {
    return this.askHere('/categories/announcement/s', this.query(filter));
  }

  getMatchesForAnnouncement(filter: Filter, sport?: Text, odds?: Id | null): Observable<unknown> {
    return this.askHere('/live/announcement/mob', queryOf({ sport, odds }, this.query(filter)));
  }

  /** `second` is a sport for "GROUP", a league group for "LEAGUE" and the time filter for "ODDRANGE". */
  getCategories(
    kind: CategoryKind,
    second: Id | Filter,
    sport?: Text,
    filter?: Filter,
    fromOdd?: Id | null,
    toOdd?: Id | null,
  ): Observable<unknown> {
    return this.askForKind('/categories', kind, second, sport, filter, fromOdd, toOdd);
  }

  getExtendedCategories(
    kind: CategoryKind,
    second: Id | Filter,
    sport?: Text,
    filter?: Filter,
    fromOdd?: Id | null,
    toOdd?: Id | null,
  ): Observable<unknown> {
    return this.askForKind('/categories/ext', kind, second, sport, filter, fromOdd, toOdd);
  }

  private askForKind(
    root: string,
    kind: CategoryKind,
    second: Id | Filter,
    sport: Text,
    filter: Filter,
    fromOdd: Id | null | undefined,
    toOdd: Id | null | undefined,
  ): Observable<unknown> {
    if (kind === 'ODDRANGE') {
      const query = queryOf({ fromOdd }, this.query(second as Filter)).append('toOdd', toOdd ?? '');
      return this.askHere(`${root}/oddrange/s`, query);
    }
    const id = second as Id | null | undefined;
    const group = id == null ? '' : pathOf`/group/${id}`;
    const path = {
      SPORT: '/s',
      GROUP: pathOf`/sport/${id}/g`,
      LEAGUE: `${pathOf`/sport/${sport}`}${group}/l`,
    }[kind];
    return this.askHere(root + path, this.query(filter));
  }

  private askHere<T>(path: string, params: HttpParams): Observable<T> {
    return this.ask(this.api.currentLanguage(), path, params);
  }

  private ask<T>(language: Language, path: string, params: HttpParams): Observable<T> {
    return this.api.ask(language, path, { params });
  }

  private filtered(annex: Text, filter: Filter): HttpParams {
    return this.filters.generateFilterParams(annex, filter);
  }

  /** For the operations whose caller names no annex. */
  private query(filter: Filter): HttpParams {
    return this.filtered(this.api.annex(), filter);
  }
}

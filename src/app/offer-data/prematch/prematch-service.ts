import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import type { EsMatch, MatchList } from './es-match';
import { pathOf, queryOf } from './offer-address';
import { OfferApi } from './offer-api';

type Language = string | null;
type Id = string | number;
type Text = string | null | undefined;
type Count = number | null | undefined;
type Filter = OfferFilter | null | undefined;

type BonusQuery = [
  language: Language,
  sport: Text,
  annex: Text,
  offset: Count,
  filter?: Filter,
  hours?: Id | null,
  withBetMap?: boolean,
];

type LeagueGroupQuery = [language: Language, sport: string, leagueGroupId: Id, filter?: Filter];

/** Match id → the outcomes whose odds are wanted. */
export type TipTypesByMatch = Readonly<
  Record<string, { readonly tipTypes: readonly number[]; readonly sport: string }>
>;

/**
 * The lists and matches of the pre-match offer, asked for anew at every call.
 * A list comes in the form for phones ("mob") or for desktops ("desk").
 */
@Service()
export class PrematchService {
  private readonly api = inject(OfferApi);

  // One match

  getMatchSpecial(language: Language, matchId: Id): Observable<EsMatch> {
    return this.api.get(language, pathOf`/match/${matchId}`, this.api.queryFor());
  }

  getMatchSpecialByCode(language: Language, matchCode: Id): Observable<EsMatch> {
    return this.api.get(language, pathOf`/match-by-code/${matchCode}`, this.api.queryFor());
  }

  getMatchByCode(language: Language, matchCode: Id, annex: Text): Observable<unknown> {
    return this.api.request(language, pathOf`/match-by-code/${matchCode}`, { params: queryOf({ annex }) });
  }

  getMatchWithBetsSpecial(language: Language, matchId: Id): Observable<unknown> {
    return this.api.get(language, pathOf`/matchWithBets/${matchId}`, this.api.queryFor());
  }

  getMatchWithBets(language: Language, matchId: Id, timestamp: Id): Observable<unknown> {
    return this.api.get(language, pathOf`/matchbet/${matchId}/tmstmp/${timestamp}`, this.api.queryFor());
  }

  // The matches of a sport

  getOfferSortedByTimeForDevice(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
    device: string,
    offset?: Count,
    from?: Id | null,
    sort?: Text,
  ): Observable<unknown> {
    const query = queryOf({ offset, from, sort }, this.api.queryFor(filter, annex));
    return this.api.get(language, pathOf`/sport/${sport}/${device}`, query);
  }

  getOfferSortedByTime(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
    offset?: Count,
    from?: Id | null,
    sort?: Text,
  ): Observable<unknown> {
    return this.getOfferSortedByTimeForDevice(language, sport, annex, filter, 'mob', offset, from, sort);
  }

  getOfferSortedByTimeForDesk(
    language: Language,
    sport: string,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.getOfferSortedByTimeForDevice(language, sport, annex, filter, 'desk');
  }

  getOfferSortedByTimeForLeagueCategory(
    language: Language,
    sport: string,
    leagueCategory: string,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.api.get(
      language,
      pathOf`/ext/sport/${sport}/${leagueCategory}/mob`,
      this.api.queryFor(filter, annex),
    );
  }

  getOfferSortedByTimeForAnnForDevice(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    device: string,
  ): Observable<unknown> {
    return this.api.get(
      language,
      pathOf`/sport/ann/${device}`,
      queryOf({ sport }, this.api.queryFor(filter, annex)),
    );
  }

  getOfferSortedByTimeForAnn(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
  ): Observable<unknown> {
    return this.getOfferSortedByTimeForAnnForDevice(language, sport, annex, filter, 'desk');
  }

  // Top matches

  getOfferTopMatchesForDevice(
    language: Language,
    sport: Text,
    annex: Text,
    offset: Count,
    device: string,
  ): Observable<MatchList> {
    return this.api.get(language, pathOf`/top/${device}`, queryOf({ annex, sport, offset }));
  }

  getOfferTopMatches(language: Language, sport: Text, annex: Text, offset?: Count): Observable<MatchList> {
    return this.getOfferTopMatchesForDevice(language, sport, annex, offset, 'mob');
  }

  getOfferTopMatchesForDesk(
    language: Language,
    sport: Text,
    annex: Text,
    offset?: Count,
  ): Observable<MatchList> {
    return this.getOfferTopMatchesForDevice(language, sport, annex, offset, 'desk');
  }

  getSportsForTopMatchesForDevice(language: Language, annex: Text, device: string): Observable<string[]> {
    return this.api.get(language, pathOf`/top/sports/${device}`, queryOf({ annex }));
  }

  getSportsForTopMatches(language: Language, annex: Text): Observable<string[]> {
    return this.getSportsForTopMatchesForDevice(language, annex, 'mob');
  }

  getSportsForTopMatchesForDesk(language: Language, annex: Text): Observable<string[]> {
    return this.getSportsForTopMatchesForDevice(language, annex, 'desk');
  }

  getOfferTopMatchesByTime(
    language: Language,
    sport: Text,
    annex: Text,
    offset: Count,
    filter: Filter,
  ): Observable<unknown> {
    return this.api.get(
      language,
      '/top/time/mob',
      queryOf({ offset, sport }, this.api.queryFor(filter, annex)),
    );
  }

  getOfferTopPlayedMatches(
    language: Language,
    sport: Text,
    annex: Text,
    offset?: Count,
  ): Observable<unknown> {
    return this.api.get(language, '/top-played/mob', queryOf({ annex, sport, offset }));
  }

  // Last minute, bonus and time offer

  getOfferLastMinuteMatches(
    language: Language,
    sport: Text,
    annex: Text,
    offset?: Count,
  ): Observable<MatchList> {
    return this.api.get(language, '/last_minute/mob', queryOf({ annex, sport, offset }));
  }

  getSportsForLastMinuteMatches(language: Language, annex: Text): Observable<string[]> {
    return this.api.get(language, '/last_minute/sports/mob', queryOf({ annex }));
  }

  /** The platform writes this path with a hyphen. */
  getSportsForLastMinuteMatchesForDesk(language: Language, annex: Text): Observable<unknown> {
    return this.api.get(language, '/last-minute/sports/desk', queryOf({ annex }));
  }

  getBonusMatches(language: Language, sport: Text, annex: Text, offset?: Count): Observable<MatchList> {
    return this.api.get(language, '/bonus/mob', queryOf({ annex, sport, offset }));
  }

  getSportsForBonusMatches(language: Language, annex: Text): Observable<string[]> {
    return this.api.get(language, '/bonus/sports/mob', queryOf({ annex }));
  }

  getOfferBonusMatchesForDevice(
    language: Language,
    sport: Text,
    annex: Text,
    offset: Count,
    device: string,
    filter?: Filter,
    hours?: Id | null,
    withBetMap = false,
  ): Observable<unknown> {
    const path = pathOf`/${withBetMap ? 'bonusTipBetMap' : 'bonusTip'}/${device}`;
    return this.api.get(language, path, queryOf({ sport, offset, hours }, this.api.queryFor(filter, annex)));
  }

  getOfferBonusMatches(...[language, sport, annex, offset, ...rest]: BonusQuery): Observable<unknown> {
    return this.getOfferBonusMatchesForDevice(language, sport, annex, offset, 'mob', ...rest);
  }

  getOfferBonusMatchesForDesk(...[language, sport, annex, offset, ...rest]: BonusQuery): Observable<unknown> {
    return this.getOfferBonusMatchesForDevice(language, sport, annex, offset, 'desk', ...rest);
  }

  getSportsForBonusTipMatches(
    language: Language,
    annex: Text,
    offset: Count,
    filter: Filter,
  ): Observable<unknown> {
    return this.api.get(language, '/bonus-tip/sports', queryOf({ offset }, this.api.queryFor(filter, annex)));
  }

  /** The matches of one day, written "dd.MM.yyyy". */
  getOfferTimeMatchesForDevice(
    language: Language,
    annex: Text,
    date: Text,
    device: string,
    offset?: Count,
  ): Observable<MatchList> {
    return this.api.get(language, pathOf`/time/${device}`, queryOf({ annex, date, offset }));
  }

  getOfferTimeMatches(language: Language, annex: Text, date: Text, offset?: Count): Observable<MatchList> {
    return this.getOfferTimeMatchesForDevice(language, annex, date, 'mob', offset);
  }

  getOfferTimeMatchesForDesk(
    language: Language,
    annex: Text,
    date: Text,
    offset?: Count,
  ): Observable<MatchList> {
    return this.getOfferTimeMatchesForDevice(language, annex, date, 'desk', offset);
  }

  getOfferTimelineMatchesForDevice(
    language: Language,
    annex: Text,
    date: Text,
    device: string,
  ): Observable<unknown> {
    return this.api.get(language, pathOf`/timeline/${device}`, queryOf({ annex, date }));
  }

  // Super offer

  getOfferSuperMatches(language: Language, annex: Text): Observable<MatchList> {
    return this.api.get(language, '/super/mob', queryOf({ annex }));
  }

  /** The matches that make up a super match, possibly of several sports; none for any other match. */
  getOfferForSuperMatch(
    language: Language,
    annex: Text,
    matchCode: Id,
    leagueCategory?: Text,
  ): Observable<MatchList> {
    return this.api.get(language, pathOf`/super/match/${matchCode}/mob`, queryOf({ annex, leagueCategory }));
  }

  // Leagues

  getLeagueOfferForDevice(
    language: Language,
    sport: string,
    leagueId: Id,
    filter: Filter,
    device: string,
  ): Observable<MatchList> {
    return this.api.get(
      language,
      pathOf`/sport/${sport}/league/${leagueId}/${device}`,
      this.api.queryFor(filter),
    );
  }

  getLeagueOffer(language: Language, sport: string, leagueId: Id, filter?: Filter): Observable<MatchList> {
    return this.getLeagueOfferForDevice(language, sport, leagueId, filter, 'mob');
  }

  getLeagueOfferForDesk(
    language: Language,
    sport: string,
    leagueId: Id,
    filter?: Filter,
  ): Observable<MatchList> {
    return this.getLeagueOfferForDevice(language, sport, leagueId, filter, 'desk');
  }

  getLeagueOfferForLeagueCategory(
    language: Language,
    sport: string,
    leagueId: Id,
    leagueCategory: string,
    filter?: Filter,
  ): Observable<unknown> {
    const path = pathOf`/ext/sport/${sport}/league/${leagueId}/${leagueCategory}/mob`;
    return this.api.get(language, path, this.api.queryFor(filter));
  }

  getOfferForLeagueGroupMob(...query: LeagueGroupQuery): Observable<unknown> {
    return this.leagueGroupOffer('mob', ...query);
  }

  getOfferForLeagueGroupDesk(...query: LeagueGroupQuery): Observable<unknown> {
    return this.leagueGroupOffer('desk', ...query);
  }

  getOfferForLeagueGroupForLeagueCategory(
    language: Language,
    sport: string,
    leagueGroupId: Id,
    leagueCategory: string,
    filter?: Filter,
  ): Observable<unknown> {
    const path = pathOf`/ext/sport/${sport}/league-group/${leagueGroupId}/${leagueCategory}/mob`;
    return this.api.get(language, path, this.api.queryFor(filter));
  }

  getOfferForLeaguesAndGroups(
    language: Language,
    sport: string,
    leagueIds: readonly Id[],
    leagueGroupIds: readonly Id[],
    filter?: Filter,
  ): Observable<unknown> {
    return this.api.send(
      'POST',
      language,
      pathOf`/sport/${sport}/leaguesAndGroups/mob`,
      this.api.queryFor(filter),
      { leagueIds, leagueGroupIds },
    );
  }

  getLeagueOfferByIds(language: Language, ids: readonly Id[], filter?: Filter): Observable<unknown> {
    return this.api.get(
      language,
      '/leagues/by-ids',
      queryOf({ ids: ids.join(',') }, this.api.queryFor(filter)),
    );
  }

  getLeagueOfferByIdsDesk(language: Language, ids: readonly Id[], filter?: Filter): Observable<unknown> {
    return this.api.get(
      language,
      '/leagues/by-ids/desk',
      queryOf({ ids: ids.join(',') }, this.api.queryFor(filter)),
    );
  }

  // Chosen by the operator, by odd or by the user

  getOfferPromoMatches(language: Language, sport: Text, annex: Text, offset?: Count): Observable<unknown> {
    return this.api.get(language, '/promoMatches', queryOf({ annex, sport, offset }));
  }

  getOfferOddRangeMatches(
    language: Language,
    sport: string,
    filter: Filter,
    fromOdd: Id | null | undefined,
    toOdd: Id | null | undefined,
  ): Observable<unknown> {
    const query = queryOf({ fromOdd }, this.api.queryFor(filter)).append('toOdd', toOdd ?? '');
    return this.api.get(language, pathOf`/oddrange/${sport}/mob`, query);
  }

  getOfferForSportFavorite(
    language: Language,
    annex: Text,
    sport: string,
    filter: Filter,
    matchIds: readonly number[],
  ): Observable<MatchList> {
    return this.api.send(
      'PUT',
      language,
      pathOf`/sport/${sport}/favorite/mob`,
      this.api.queryFor(filter, annex),
      matchIds,
    );
  }

  getOfferForFavoriteMatchesForDevice(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    matchIds: readonly number[],
    device: string,
  ): Observable<MatchList> {
    return this.api.send(
      'PUT',
      language,
      pathOf`/favorite/matches/${device}`,
      queryOf({ sport }, this.api.queryFor(filter, annex)),
      matchIds,
    );
  }

  getOfferForFavoriteMatches(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    matchIds: readonly number[],
  ): Observable<MatchList> {
    return this.getOfferForFavoriteMatchesForDevice(language, sport, annex, filter, matchIds, 'mob');
  }

  getOfferForFavoriteMatchesForDesk(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    matchIds: readonly number[],
  ): Observable<MatchList> {
    return this.getOfferForFavoriteMatchesForDevice(language, sport, annex, filter, matchIds, 'desk');
  }

  /** The odds of each match come by tip type code. */
  getMatchesForTipTypes(language: Language, wanted: TipTypesByMatch): Observable<Record<string, EsMatch>> {
    return this.api.request(language, '/matchMapForTipTypes', {
      method: 'PUT',
      params: queryOf({ annex: this.api.annex() }),
      body: wanted,
    });
  }

  /** The matches announced for live betting. */
  getOfferForAnnForDevice(
    language: Language,
    sport: Text,
    annex: Text,
    filter: Filter,
    withOdds: boolean,
    device: string,
  ): Observable<unknown> {
    const query = queryOf({ sport, odds: withOdds ? 1 : null }, this.api.queryFor(filter, annex));
    return this.api.get(language, pathOf`/live/announcement/${device}`, query);
  }

  private leagueGroupOffer(device: string, ...query: LeagueGroupQuery): Observable<unknown> {
    const [language, sport, leagueGroupId, filter] = query;
    const path = pathOf`/sport/${sport}/league-group/${leagueGroupId}/${device}`;
    return this.api.get(language, path, this.api.queryFor(filter));
  }
}

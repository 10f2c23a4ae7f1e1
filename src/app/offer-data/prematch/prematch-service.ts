/*
 * Turns calls for pre-match data into REST requests. A method builds the path with `pathOf`, which
 * escapes the inserted values, takes the common parameters from `OfferApi.queryFor`, appends
 * optional ones with `queryOf` and hands the result to `OfferApi`. Methods whose names end in
 * "ForDevice" take the list format as an argument, and short variants fix it to "mob" or "desk",
 * so the path is written once. The language and the parameters are read when a method is called,
 * but the request goes out on subscription, and again for a further subscription.
 */
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { pathOf } from '../../core/requests/path-of';
import type { EsMatch, MatchList } from './es-match';
import { queryOf } from './offer-query';
import { OfferApi } from './offer-api';

type Id = string | number;
type Text = string | null | undefined;
/**
 * Used for offsets. `queryOf` drops 0, so an offset of 0 and no offset give the same address.
 */
type Count = number | null | undefined;
type Filter = OfferFilter | null | undefined;
/** Lists have one format for phones and one for desktops. */
type Device = 'mob' | 'desk';

/**
 * Shared by the phone and desktop variants of the bonus list, which add the device to these
 * parameters.
 */
type BonusQuery = [sport?: Text, offset?: Count, filter?: Filter, hours?: Id | null, withBetMap?: boolean];

/** Match id → the outcomes whose odds are requested. */
export type TipTypesByMatch = Readonly<
  Record<string, { readonly tipTypes: readonly number[]; readonly sport: string }>
>;

/**
 * Requests the lists and matches of the pre-match offer in the current language, from the operator's own book.
 * Nothing is cached: every call sends a request.
 */
@Service()
export class PrematchService {
  private readonly api = inject(OfferApi);

  // One match

  getMatchSpecial(matchId: Id): Observable<EsMatch> {
    return this.api.get(pathOf`/match/${matchId}`, this.api.queryFor());
  }

  /**
   * Sends the same request as `getMatchByCode`, but a failure is first passed to the error
   * handler, which logs it and replaces the error object by a text.
   */
  getMatchSpecialByCode(matchCode: Id): Observable<EsMatch> {
    return this.api.get(pathOf`/match-by-code/${matchCode}`, this.api.queryFor());
  }

  /** For callers that handle errors themselves. */
  getMatchByCode(matchCode: Id): Observable<EsMatch> {
    // `request` skips the error handler, so the caller receives the original error with its
    // status. The method defaults to GET.
    return this.api.request(pathOf`/match-by-code/${matchCode}`, { params: this.api.queryFor() });
  }

  getMatchWithBetsSpecial(matchId: Id): Observable<EsMatch> {
    return this.api.get(pathOf`/matchWithBets/${matchId}`, this.api.queryFor());
  }

  /**
   * The timestamp is part of the path, so it is required and changes the address with each new
   * value.
   */
  getMatchWithBets(matchId: Id, timestamp: Id): Observable<EsMatch> {
    return this.api.get(pathOf`/matchbet/${matchId}/tmstmp/${timestamp}`, this.api.queryFor());
  }

  // The matches of a sport

  getOfferSortedByTimeForDevice(
    sport: string,
    filter: Filter,
    device: Device,
    offset?: Count,
    from?: Id | null,
    sort?: Text,
  ): Observable<MatchList> {
    // The parameters follow those of the time filter in the order offset, from, sort. Those that
    // are null, empty or 0 are left out.
    const query = queryOf({ offset, from, sort }, this.api.queryFor(filter));
    return this.api.get(pathOf`/sport/${sport}/${device}`, query);
  }

  getOfferSortedByTime(
    sport: string,
    filter?: Filter,
    offset?: Count,
    from?: Id | null,
    sort?: Text,
  ): Observable<MatchList> {
    return this.getOfferSortedByTimeForDevice(sport, filter, 'mob', offset, from, sort);
  }

  /**
   * Takes no offset, start or sort order; callers that need them for desktops use the method with
   * the device.
   */
  getOfferSortedByTimeForDesk(sport: string, filter?: Filter): Observable<MatchList> {
    return this.getOfferSortedByTimeForDevice(sport, filter, 'desk');
  }

  /**
   * The league category is a segment of the path here, so it can't be omitted. In
   * `getOfferForSuperMatch`, it is an optional query parameter.
   */
  getOfferSortedByTimeForLeagueCategory(
    sport: string,
    leagueCategory: string,
    filter?: Filter,
  ): Observable<MatchList> {
    return this.api.get(pathOf`/ext/sport/${sport}/${leagueCategory}/mob`, this.api.queryFor(filter));
  }

  /**
   * The sport is a query parameter and may be missing, in contrast to
   * `getOfferSortedByTimeForDevice`, whose path contains it.
   */
  getOfferSortedByTimeForAnnForDevice(sport: Text, filter: Filter, device: Device): Observable<MatchList> {
    return this.api.get(pathOf`/sport/ann/${device}`, queryOf({ sport }, this.api.queryFor(filter)));
  }

  /**
   * The short name stands for the desktop format here, while elsewhere in this class it mostly
   * stands for the one for phones.
   */
  getOfferSortedByTimeForAnn(sport?: Text, filter?: Filter): Observable<MatchList> {
    return this.getOfferSortedByTimeForAnnForDevice(sport, filter, 'desk');
  }

  // Top matches

  getOfferTopMatchesForDevice(sport: Text, offset: Count, device: Device): Observable<MatchList> {
    // `queryFor` gets no filter, so the time filter can't narrow this list.
    // `getOfferTopMatchesByTime` accepts one.
    return this.api.get(pathOf`/top/${device}`, queryOf({ sport, offset }, this.api.queryFor()));
  }

  getOfferTopMatches(sport?: Text, offset?: Count): Observable<MatchList> {
    return this.getOfferTopMatchesForDevice(sport, offset, 'mob');
  }

  getOfferTopMatchesForDesk(sport?: Text, offset?: Count): Observable<MatchList> {
    return this.getOfferTopMatchesForDevice(sport, offset, 'desk');
  }

  /**
   * Returns sports as plain strings, not matches.
   */
  getSportsForTopMatchesForDevice(device: Device): Observable<string[]> {
    return this.api.get(pathOf`/top/sports/${device}`, this.api.queryFor());
  }

  getSportsForTopMatches(): Observable<string[]> {
    return this.getSportsForTopMatchesForDevice('mob');
  }

  getSportsForTopMatchesForDesk(): Observable<string[]> {
    return this.getSportsForTopMatchesForDevice('desk');
  }

  /**
   * Exists for phones only. The offset precedes the sport in the query, unlike in the other lists
   * of top matches.
   */
  getOfferTopMatchesByTime(sport?: Text, offset?: Count, filter?: Filter): Observable<MatchList> {
    return this.api.get('/top/time/mob', queryOf({ offset, sport }, this.api.queryFor(filter)));
  }

  getOfferTopPlayedMatches(sport?: Text, offset?: Count): Observable<MatchList> {
    return this.api.get('/top-played/mob', queryOf({ sport, offset }, this.api.queryFor()));
  }

  // Last minute, bonus and time offer

  getOfferLastMinuteMatches(sport?: Text, offset?: Count): Observable<MatchList> {
    return this.api.get('/last_minute/mob', queryOf({ sport, offset }, this.api.queryFor()));
  }

  getSportsForLastMinuteMatches(): Observable<string[]> {
    return this.api.get('/last_minute/sports/mob', this.api.queryFor());
  }

  /** The platform spells this path with a hyphen, unlike the one above. */
  getSportsForLastMinuteMatchesForDesk(): Observable<string[]> {
    return this.api.get('/last-minute/sports/desk', this.api.queryFor());
  }

  /**
   * Reads "/bonus", a different list from "/bonusTip", which `getOfferBonusMatches` requests
   * despite the similar name.
   */
  getBonusMatches(sport?: Text, offset?: Count): Observable<MatchList> {
    return this.api.get('/bonus/mob', queryOf({ sport, offset }, this.api.queryFor()));
  }

  getSportsForBonusMatches(): Observable<string[]> {
    return this.api.get('/bonus/sports/mob', this.api.queryFor());
  }

  getOfferBonusMatchesForDevice(
    sport: Text,
    offset: Count,
    device: Device,
    filter?: Filter,
    hours?: Id | null,
    withBetMap = false,
  ): Observable<MatchList> {
    // `withBetMap` selects another path instead of adding a parameter: true with "desk" gives
    // "/bonusTipBetMap/desk", false gives "/bonusTip/desk".
    const path = pathOf`/${withBetMap ? 'bonusTipBetMap' : 'bonusTip'}/${device}`;
    // An hour filter already writes `hours`, and `queryOf` appends instead of replacing, so giving
    // both puts the key in the query twice.
    return this.api.get(path, queryOf({ sport, offset, hours }, this.api.queryFor(filter)));
  }

  /**
   * The device belongs between the offset and the filter, so the first two parameters are taken
   * out and the others passed on as they are. If `withBetMap` is missing, the default of the
   * called method applies.
   */
  getOfferBonusMatches(...[sport, offset, ...rest]: BonusQuery): Observable<MatchList> {
    return this.getOfferBonusMatchesForDevice(sport, offset, 'mob', ...rest);
  }

  getOfferBonusMatchesForDesk(...[sport, offset, ...rest]: BonusQuery): Observable<MatchList> {
    return this.getOfferBonusMatchesForDevice(sport, offset, 'desk', ...rest);
  }

  /**
   * The path has a hyphen and no device, unlike the "/bonusTip" lists.
   */
  getSportsForBonusTipMatches(offset?: Count, filter?: Filter): Observable<string[]> {
    return this.api.get('/bonus-tip/sports', queryOf({ offset }, this.api.queryFor(filter)));
  }

  /** Returns the matches of one day. `date` has the format "dd.MM.yyyy". */
  getOfferTimeMatchesForDevice(date: Text, device: Device, offset?: Count): Observable<MatchList> {
    // A missing date is left out of the query and not replaced by the current day here.
    return this.api.get(pathOf`/time/${device}`, queryOf({ date, offset }, this.api.queryFor()));
  }

  getOfferTimeMatches(date: Text, offset?: Count): Observable<MatchList> {
    return this.getOfferTimeMatchesForDevice(date, 'mob', offset);
  }

  getOfferTimeMatchesForDesk(date: Text, offset?: Count): Observable<MatchList> {
    return this.getOfferTimeMatchesForDevice(date, 'desk', offset);
  }

  /**
   * Takes the date like the time offer, but no offset.
   */
  getOfferTimelineMatchesForDevice(date: Text, device: Device): Observable<MatchList> {
    return this.api.get(pathOf`/timeline/${device}`, queryOf({ date }, this.api.queryFor()));
  }

  // Super offer

  getOfferSuperMatches(): Observable<MatchList> {
    return this.api.get('/super/mob', this.api.queryFor());
  }

  /** Returns the matches that belong to a super match, possibly of several sports. Empty for any other match. */
  getOfferForSuperMatch(matchCode: Id, leagueCategory?: Text): Observable<MatchList> {
    // Without a league category, the query holds just the common parameters.
    const query = queryOf({ leagueCategory }, this.api.queryFor());
    return this.api.get(pathOf`/super/match/${matchCode}/mob`, query);
  }

  // Leagues

  getLeagueOfferForDevice(
    sport: string,
    leagueId: Id,
    filter: Filter,
    device: Device,
  ): Observable<MatchList> {
    // Both the sport and the league are part of the path. With "S", 7 and "mob", it is
    // "/sport/S/league/7/mob".
    return this.api.get(pathOf`/sport/${sport}/league/${leagueId}/${device}`, this.api.queryFor(filter));
  }

  getLeagueOffer(sport: string, leagueId: Id, filter?: Filter): Observable<MatchList> {
    return this.getLeagueOfferForDevice(sport, leagueId, filter, 'mob');
  }

  getLeagueOfferForDesk(sport: string, leagueId: Id, filter?: Filter): Observable<MatchList> {
    return this.getLeagueOfferForDevice(sport, leagueId, filter, 'desk');
  }

  /**
   * Uses the "/ext" path, which adds the category behind the league and has a format for phones
   * only.
   */
  getLeagueOfferForLeagueCategory(
    sport: string,
    leagueId: Id,
    leagueCategory: string,
    filter?: Filter,
  ): Observable<MatchList> {
    const path = pathOf`/ext/sport/${sport}/league/${leagueId}/${leagueCategory}/mob`;
    return this.api.get(path, this.api.queryFor(filter));
  }

  getOfferForLeagueGroupMob(sport: string, leagueGroupId: Id, filter?: Filter): Observable<MatchList> {
    return this.leagueGroupOffer(sport, leagueGroupId, filter, 'mob');
  }

  getOfferForLeagueGroupDesk(sport: string, leagueGroupId: Id, filter?: Filter): Observable<MatchList> {
    return this.leagueGroupOffer(sport, leagueGroupId, filter, 'desk');
  }

  getOfferForLeagueGroupForLeagueCategory(
    sport: string,
    leagueGroupId: Id,
    leagueCategory: string,
    filter?: Filter,
  ): Observable<MatchList> {
    const path = pathOf`/ext/sport/${sport}/league-group/${leagueGroupId}/${leagueCategory}/mob`;
    return this.api.get(path, this.api.queryFor(filter));
  }

  /**
   * Combines single leagues and whole league groups of one sport in one request. Both lists are
   * always in the body, even if they are empty.
   */
  getOfferForLeaguesAndGroups(
    sport: string,
    leagueIds: readonly Id[],
    leagueGroupIds: readonly Id[],
    filter?: Filter,
  ): Observable<MatchList> {
    // The names of the body's keys come from the parameter names through the shorthand, so
    // renaming a parameter here would change what is sent.
    const path = pathOf`/sport/${sport}/leaguesAndGroups/mob`;
    return this.api.send('POST', path, this.api.queryFor(filter), { leagueIds, leagueGroupIds });
  }

  /**
   * The ids go into the query as one value: [1, 2] becomes "ids=1,2". An empty array joins to an
   * empty text, which `queryOf` drops, so the request then names no leagues.
   */
  getLeagueOfferByIds(ids: readonly Id[], filter?: Filter): Observable<MatchList> {
    return this.api.get('/leagues/by-ids', queryOf({ ids: ids.join(',') }, this.api.queryFor(filter)));
  }

  /**
   * The desktop format has a suffix here and the one for phones has none, so the path can't be
   * built from a `Device`.
   */
  getLeagueOfferByIdsDesk(ids: readonly Id[], filter?: Filter): Observable<MatchList> {
    return this.api.get('/leagues/by-ids/desk', queryOf({ ids: ids.join(',') }, this.api.queryFor(filter)));
  }

  // Selected by the operator, by odd or by the user

  getOfferPromoMatches(sport?: Text, offset?: Count): Observable<MatchList> {
    return this.api.get('/promoMatches', queryOf({ sport, offset }, this.api.queryFor()));
  }

  getOfferOddRangeMatches(
    sport: string,
    filter: Filter,
    fromOdd: Id | null | undefined,
    toOdd: Id | null | undefined,
  ): Observable<MatchList> {
    // `toOdd` is appended outside `queryOf` because it must be present even without an upper
    // limit, as "toOdd=". A `fromOdd` that is null or 0 is left out.
    const query = queryOf({ fromOdd }, this.api.queryFor(filter)).append('toOdd', toOdd ?? '');
    return this.api.get(pathOf`/oddrange/${sport}/mob`, query);
  }

  /**
   * Limited to one sport by its path, whereas `getOfferForFavoriteMatches` takes the sport as an
   * optional parameter.
   */
  getOfferForSportFavorite(
    sport: string,
    filter: Filter,
    matchIds: readonly number[],
  ): Observable<MatchList> {
    return this.api.send('PUT', pathOf`/sport/${sport}/favorite/mob`, this.api.queryFor(filter), matchIds);
  }

  getOfferForFavoriteMatchesForDevice(
    sport: Text,
    filter: Filter,
    matchIds: readonly number[],
    device: Device,
  ): Observable<MatchList> {
    const query = queryOf({ sport }, this.api.queryFor(filter));
    // PUT serves to carry the ids in the body, as a plain array such as [1,2]; the call reads
    // matches like the GET requests.
    return this.api.send('PUT', pathOf`/favorite/matches/${device}`, query, matchIds);
  }

  getOfferForFavoriteMatches(
    sport: Text,
    filter: Filter,
    matchIds: readonly number[],
  ): Observable<MatchList> {
    return this.getOfferForFavoriteMatchesForDevice(sport, filter, matchIds, 'mob');
  }

  getOfferForFavoriteMatchesForDesk(
    sport: Text,
    filter: Filter,
    matchIds: readonly number[],
  ): Observable<MatchList> {
    return this.getOfferForFavoriteMatchesForDevice(sport, filter, matchIds, 'desk');
  }

  /** Returns the odds of each match by tip type code. */
  getMatchesForTipTypes(tipTypesByMatch: TipTypesByMatch): Observable<Record<string, EsMatch>> {
    // Errors reach the caller unlogged and unchanged, as with `getMatchByCode`. The body is the
    // map itself, for example {"9":{"tipTypes":[1],"sport":"S"}} for one outcome of match 9.
    return this.api.request('/matchMapForTipTypes', {
      method: 'PUT',
      params: this.api.queryFor(),
      body: tipTypesByMatch,
    });
  }

  /** Returns the matches that are announced for live betting. */
  getOfferForAnnForDevice(
    sport: Text,
    filter: Filter,
    withOdds: boolean,
    device: Device,
  ): Observable<MatchList> {
    // True is sent as "odds=1". False becomes null, so that `queryOf` omits the parameter instead
    // of sending a value for it.
    const query = queryOf({ sport, odds: withOdds ? 1 : null }, this.api.queryFor(filter));
    return this.api.get(pathOf`/live/announcement/${device}`, query);
  }

  /**
   * Common part of the two public methods for league groups, which differ only in the device.
   */
  private leagueGroupOffer(
    sport: string,
    leagueGroupId: Id,
    filter: Filter,
    device: Device,
  ): Observable<MatchList> {
    const path = pathOf`/sport/${sport}/league-group/${leagueGroupId}/${device}`;
    return this.api.get(path, this.api.queryFor(filter));
  }
}

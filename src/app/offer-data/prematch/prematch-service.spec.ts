/*
 * Checks which request `PrematchService` sends for a call, and how it reports a failed one. Each
 * row of the table gives the method, the address without its common prefix and, if there is one,
 * the body as JSON. The test builds the same text from the captured request and compares the two,
 * so the order of parameters and of body keys counts.
 */
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { PrematchService } from './prematch-service';

/**
 * The time filter of the rows that expect "hours=3".
 */
const hours: OfferFilter = { type: 'hour', child: 3 };

describe('PrematchService', () => {
  // Ids are escaped so that they can't change the path: "9/../1?a" stays a single segment. For
  // "..", the percent sign is escaped as well, because URL parsers also read "%2E%2E" as the
  // parent directory. An offset of 0 doesn't appear in the address, but 70 does. A row without an
  // upper odd still expects "toOdd=".
  it.each<[string, (offer: PrematchService) => Observable<unknown>]>([
    ['GET /match/9?annex=RS', (offer) => offer.getMatchSpecial(9)],
    ['GET /match-by-code/9?annex=RS', (offer) => offer.getMatchSpecialByCode(9)],
    ['GET /match-by-code/9?annex=RS', (offer) => offer.getMatchByCode(9)],
    ['GET /match/9%2F..%2F1%3Fa?annex=RS', (offer) => offer.getMatchSpecial('9/../1?a')],
    ['GET /match/%252E%252E?annex=RS', (offer) => offer.getMatchSpecial('..')],
    ['GET /top/mob?annex=RS', (offer) => offer.getOfferTopMatches(null, 0)],
    ['GET /top/desk?annex=RS&sport=S&offset=70', (offer) => offer.getOfferTopMatchesForDesk('S', 70)],
    ['GET /top/sports/mob?annex=RS', (offer) => offer.getSportsForTopMatches()],
    ['GET /last_minute/mob?annex=RS&offset=5', (offer) => offer.getOfferLastMinuteMatches(null, 5)],
    ['GET /last_minute/sports/mob?annex=RS', (offer) => offer.getSportsForLastMinuteMatches()],
    ['GET /last-minute/sports/desk?annex=RS', (offer) => offer.getSportsForLastMinuteMatchesForDesk()],
    ['GET /bonus/mob?annex=RS&sport=S&offset=50', (offer) => offer.getBonusMatches('S', 50)],
    ['GET /bonus/sports/mob?annex=RS', (offer) => offer.getSportsForBonusMatches()],
    ['GET /bonusTip/mob?annex=RS&sport=S', (offer) => offer.getOfferBonusMatches('S', 0)],
    [
      'GET /bonusTipBetMap/desk?annex=RS&hours=3&sport=S',
      (offer) => offer.getOfferBonusMatchesForDesk('S', 0, hours, null, true),
    ],
    ['GET /time/mob?annex=RS&date=24.12.2026', (offer) => offer.getOfferTimeMatches('24.12.2026')],
    ['GET /super/mob?annex=RS', (offer) => offer.getOfferSuperMatches()],
    ['GET /super/match/9/mob?annex=RS&leagueCategory=PL', (offer) => offer.getOfferForSuperMatch(9, 'PL')],
    ['GET /sport/S/league/7/mob?annex=RS&hours=3', (offer) => offer.getLeagueOffer('S', 7, hours)],
    [
      'GET /sport/S/league-group/5/desk?annex=RS&hours=3',
      (offer) => offer.getOfferForLeagueGroupDesk('S', 5, hours),
    ],
    ['GET /oddrange/S/mob?annex=RS&toOdd=', (offer) => offer.getOfferOddRangeMatches('S', null, null, null)],
    [
      'PUT /sport/S/favorite/mob?annex=RS&hours=3 [1,2]',
      (offer) => offer.getOfferForSportFavorite('S', hours, [1, 2]),
    ],
    [
      'PUT /favorite/matches/mob?annex=RS [1,2]',
      (offer) => offer.getOfferForFavoriteMatches(null, null, [1, 2]),
    ],
    [
      'PUT /matchMapForTipTypes?annex=RS {"9":{"tipTypes":[1],"sport":"S"}}',
      (offer) => offer.getMatchesForTipTypes({ 9: { tipTypes: [1], sport: 'S' } }),
    ],
    [
      'POST /sport/S/leaguesAndGroups/mob?annex=RS {"leagueIds":[1],"leagueGroupIds":[2]}',
      (offer) => offer.getOfferForLeaguesAndGroups('S', [1], [2]),
    ],
  ])('sends %s', (sent, operation) => {
    // The backend has to be set up before the service is injected.
    const http = offerBackend();
    operation(TestBed.inject(PrematchService)).subscribe();
    const { method, urlWithParams, body } = http.expectOne(() => true).request;
    // Cuts off the API's address and the language "sr", which are the same in all rows.
    const address = urlWithParams.replace('/rest/offer/sr', '');
    // GET requests have no body, so nothing is added to their text.
    const json = body ? ` ${JSON.stringify(body)}` : '';
    expect(`${method} ${address}${json}`).toBe(sent);
  });

  it('logs a failed request and passes on its status', () => {
    // The mock also keeps the expected error out of the test output.
    const logged = vi.spyOn(console, 'error').mockReturnValue();
    const http = offerBackend();
    let failure: unknown;
    TestBed.inject(PrematchService)
      .getOfferSuperMatches()
      .subscribe({ error: (error) => (failure = error) });
    // `flush` answers synchronously, so `failure` is set when the next line reads it.
    http.expectOne(() => true).flush('', { status: 503, statusText: 'busy' });
    // Subscribers get a text made from the status, not Angular's error object.
    expect(failure).toBe('Status Code:  503 busy');
    expect(logged).toHaveBeenCalledOnce();
  });
});

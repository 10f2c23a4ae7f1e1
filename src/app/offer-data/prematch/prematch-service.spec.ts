import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { PrematchService } from './prematch-service';

const hours: OfferFilter = { type: 'hour', child: 3 };

describe('PrematchService', () => {
  it.each<[string, (offer: PrematchService) => Observable<unknown>]>([
    ['GET /match/9?annex=RS', (offer) => offer.getMatchSpecial('sr', 9)],
    ['GET /match-by-code/9?annex=RS', (offer) => offer.getMatchSpecialByCode('sr', 9)],
    ['GET /match-by-code/9?annex=ME', (offer) => offer.getMatchByCode('sr', 9, 'ME')],
    ['GET /match/9%2F..%2F1%3Fa?annex=RS', (offer) => offer.getMatchSpecial('sr', '9/../1?a')],
    ['GET /match/%252E%252E?annex=RS', (offer) => offer.getMatchSpecial('sr', '..')],
    ['GET /top/mob?annex=ME', (offer) => offer.getOfferTopMatches('sr', null, 'ME', 0)],
    [
      'GET /top/desk?annex=ME&sport=S&offset=70',
      (offer) => offer.getOfferTopMatchesForDesk('sr', 'S', 'ME', 70),
    ],
    ['GET /top/sports/mob?annex=ME', (offer) => offer.getSportsForTopMatches('sr', 'ME')],
    [
      'GET /last_minute/mob?annex=ME&offset=5',
      (offer) => offer.getOfferLastMinuteMatches('sr', null, 'ME', 5),
    ],
    ['GET /last_minute/sports/mob?annex=ME', (offer) => offer.getSportsForLastMinuteMatches('sr', 'ME')],
    [
      'GET /last-minute/sports/desk?annex=ME',
      (offer) => offer.getSportsForLastMinuteMatchesForDesk('sr', 'ME'),
    ],
    ['GET /bonus/mob?annex=ME&sport=S&offset=50', (offer) => offer.getBonusMatches('sr', 'S', 'ME', 50)],
    ['GET /bonus/sports/mob?annex=ME', (offer) => offer.getSportsForBonusMatches('sr', 'ME')],
    ['GET /bonusTip/mob?annex=ME&sport=S', (offer) => offer.getOfferBonusMatches('sr', 'S', 'ME', 0)],
    [
      'GET /bonusTipBetMap/desk?annex=ME&hours=3&sport=S',
      (offer) => offer.getOfferBonusMatchesForDesk('sr', 'S', 'ME', 0, hours, null, true),
    ],
    [
      'GET /time/mob?annex=ME&date=24.12.2026',
      (offer) => offer.getOfferTimeMatches('sr', 'ME', '24.12.2026'),
    ],
    ['GET /super/mob?annex=ME', (offer) => offer.getOfferSuperMatches('sr', 'ME')],
    [
      'GET /super/match/9/mob?annex=ME&leagueCategory=PL',
      (offer) => offer.getOfferForSuperMatch('sr', 'ME', 9, 'PL'),
    ],
    ['GET /sport/S/league/7/mob?annex=RS&hours=3', (offer) => offer.getLeagueOffer('sr', 'S', 7, hours)],
    [
      'GET /sport/S/league-group/5/desk?annex=RS&hours=3',
      (offer) => offer.getOfferForLeagueGroupDesk('sr', 'S', 5, hours),
    ],
    [
      'GET /oddrange/S/mob?annex=RS&toOdd=',
      (offer) => offer.getOfferOddRangeMatches('sr', 'S', null, null, null),
    ],
    [
      'PUT /sport/S/favorite/mob?annex=ME&hours=3 [1,2]',
      (offer) => offer.getOfferForSportFavorite('sr', 'ME', 'S', hours, [1, 2]),
    ],
    [
      'PUT /favorite/matches/mob?annex=ME [1,2]',
      (offer) => offer.getOfferForFavoriteMatches('sr', null, 'ME', null, [1, 2]),
    ],
    [
      'PUT /matchMapForTipTypes?annex=RS {"9":{"tipTypes":[1],"sport":"S"}}',
      (offer) => offer.getMatchesForTipTypes('sr', { 9: { tipTypes: [1], sport: 'S' } }),
    ],
    [
      'POST /sport/S/leaguesAndGroups/mob?annex=RS {"leagueIds":[1],"leagueGroupIds":[2]}',
      (offer) => offer.getOfferForLeaguesAndGroups('sr', 'S', [1], [2]),
    ],
  ])('sends %s', (sent, operation) => {
    const http = offerBackend();
    operation(TestBed.inject(PrematchService)).subscribe();
    const { method, urlWithParams, body } = http.expectOne(() => true).request;
    const address = urlWithParams.replace('/rest/offer/sr', '');
    expect(`${method} ${address}${body ? ` ${JSON.stringify(body)}` : ''}`).toBe(sent);
  });

  it('logs a failure and hands on its status', () => {
    const logged = vi.spyOn(console, 'error').mockReturnValue();
    const http = offerBackend();
    let failure: unknown;
    TestBed.inject(PrematchService)
      .getOfferSuperMatches('sr', 'RS')
      .subscribe({ error: (error) => (failure = error) });
    http.expectOne(() => true).flush('', { status: 503, statusText: 'busy' });
    expect(failure).toBe('Status Code:  503 busy');
    expect(logged).toHaveBeenCalledOnce();
  });
});

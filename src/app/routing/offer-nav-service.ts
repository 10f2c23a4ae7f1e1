import { Service, inject } from '@angular/core';
import { TranslationsService } from '../core/texts/translations-service';
import { fillRoute, toUrlSegment } from './fill-route';
import { AppNavigationRoutes } from './named-routes';

export interface PrematchRouteMatch {
  readonly id: number | string;
  readonly sport: string;
  readonly leagueId: number | string;
  readonly leagueName: string;
  readonly home: string;
  readonly away: string;
}

/** Live headers have the match code in `matchCode`, other records of a live match in `code`. */
export interface LiveRouteMatch {
  readonly sport: string;
  readonly home: string;
  readonly away: string;
  readonly liveStatus?: unknown;
  readonly matchCode?: number | string;
  readonly code?: number | string;
}

/** Builds the URLs of sports, leagues and matches, with their names in the user's language. */
@Service()
export class OfferNavService {
  private readonly translations = inject(TranslationsService);

  getPrematchSpecialRoute(match: PrematchRouteMatch): string {
    const path = fillRoute(AppNavigationRoutes.OFFER_PREMATCH_SPECIAL, {
      matchCode: match.id,
      sportId: match.sport,
      sport: this.sportSlug(match.sport),
      leagueId: match.leagueId,
      league: toUrlSegment(match.leagueName),
      matchHomeAway: toUrlSegment(`${match.home}-v-${match.away}`),
    });
    return `/${path}`;
  }

  getLeagueOfferRoute(sport: string, leagueName: string, leagueId: number | string): string {
    return fillRoute(AppNavigationRoutes.OFFER_LEAGUE_LIST, {
      sportName: this.sportSlug(sport),
      sport,
      leagueName: toUrlSegment(leagueName),
      leagueId,
    });
  }

  getSportOfferRoute(sport: string): string {
    return fillRoute(AppNavigationRoutes.OFFER_SPORT, { sportName: this.sportSlug(sport), sport });
  }

  getSportLiveOfferRoute(sport: string): string {
    return fillRoute(AppNavigationRoutes.LIVE, { sportName: this.sportSlug(sport), sport });
  }

  getLiveSpecialRoute(match: LiveRouteMatch): string {
    const path = fillRoute(AppNavigationRoutes.OFFER_LIVE_SPECIAL, {
      sport: this.sportSlug(match.sport),
      sportId: match.sport,
      matchHomeAway: toUrlSegment(`${match.home}-v-${match.away}`),
      matchCode: ('liveStatus' in match ? match.matchCode : match.code) ?? '',
    });
    return `/${path}`;
  }

  isCurrentRouteOffer(address: string): boolean {
    const { HOME, OFFER_SPORT, PREMATCH_SPECIAL, FAVORITES } = AppNavigationRoutes;
    const parts = [
      OFFER_SPORT.replace('${sportName}/', '').replace('${sport}', ''),
      PREMATCH_SPECIAL.replace('${matchId}', ''),
      FAVORITES,
    ];
    return address === `/${HOME}` || parts.some((part) => address.includes(`/${part}`));
  }

  isCurrentRouteLiveOffer(address: string, sport?: string | null): boolean {
    const isLiveOffer = address === `/${AppNavigationRoutes.LIVE_OFFER}`;
    return isLiveOffer || (!!sport && address === `/${this.getSportLiveOfferRoute(sport)}`);
  }

  private sportSlug(sport: string): string {
    return toUrlSegment(this.translations.getSportName(sport));
  }
}

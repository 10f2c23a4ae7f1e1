import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { TranslationsService } from '../core/texts/translations-service';
import { AppNavigationRoutes, NavigationRouteTemplates } from './named-routes';
import { OfferNavService } from './offer-nav-service';
import { RouterService } from './router-service';

describe('OfferNavService', () => {
  let nav: OfferNavService;
  const match = {
    id: 123,
    sport: 'S',
    leagueId: 45,
    leagueName: 'Super liga',
    home: 'Vrela',
    away: 'FK $& Most',
  };

  beforeEach(() => {
    const getSportName = (code: string) => (code === 'S' ? 'Fudbal' : code);
    TestBed.configureTestingModule({
      providers: [{ provide: TranslationsService, useValue: { getSportName } }],
    });
    const settings = TestBed.inject(AppSettings);
    settings.properties = { instanceCode: 'korme' };
    settings.icParams = {};
    TestBed.inject(RouterService).translateNavigationRoutes(
      NavigationRouteTemplates,
      AppNavigationRoutes,
      'sr',
    );
    nav = TestBed.inject(OfferNavService);
  });

  it('builds the URL of a match from readable names, without special characters', () => {
    expect(nav.getPrematchSpecialRoute(match)).toBe(
      '/sr/sportsko-kladjenje/fudbal/S/super-liga/45/special/vrela-v-fk--most/123',
    );
    expect(nav.getLiveSpecialRoute({ ...match, liveStatus: 'RUNNING', matchCode: 7, code: 8 })).toMatch(
      /\/7$/,
    );
    expect(nav.getLiveSpecialRoute({ ...match, code: 8 })).toMatch(/\/8$/);
  });

  it('uses a placeholder for a name without any Latin letter', () => {
    expect(nav.getLeagueOfferRoute('X', 'Љњџ', 9)).toBe('sr/sportsko-kladjenje/x/X/-/9');
  });

  it.each([
    ['/sr/pocetna', true],
    ['/sr/omiljeni', false],
    ['/sr/sportsko-kladjenje/fudbal/S', true],
    ['/sr/favorites', true],
    ['/sr/kladjenje-uzivo', false],
  ])('%s is a page of the pre-match offer: %s', (address, belongs) => {
    expect(nav.isCurrentRouteOffer(address)).toBe(belongs);
  });
});

import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { ToolbarService } from './toolbar-service';
import type { ToolbarSlot } from './toolbar-slot';

const TOOLBAR = '/vudo/getToolbarConfigForDesktopResourceId.json';
const NAMES = '/rest/translate/en/getTranslatedSportsAndLeagues';
const slot = (type: string, caption: string, params = {}): ToolbarSlot => ({ type, caption, params });

describe('ToolbarService', () => {
  let http: HttpTestingController;
  let toolbars: ToolbarService;
  let shown: (string | null)[] | undefined;

  const poll = () =>
    toolbars.pollResponsiveToolbarConfig('en', 'DESKTOP', {
      sideMenuConfigEnabled: false,
      casinoEnabled: false,
      navMenuConfigEnabled: false,
    });

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo', context_vudo2: 'rest' };
    settings.parameterValueMap = { BOOK_ANNEX_CODE: { value: '1', level: 'ROOT' } };
    http = TestBed.inject(HttpTestingController);
    toolbars = TestBed.inject(ToolbarService);
    shown = undefined;
    toolbars.getToolbarConfiguration().subscribe((slots) => (shown = slots?.map(({ caption }) => caption)));
  });

  it('calls sports and leagues what the offer calls them', () => {
    poll();
    http
      .expectOne(TOOLBAR)
      .flush([
        slot('RESULTS', 'Results'),
        slot('SPORT', 'S', { SPORT_ID: 'S' }),
        slot('SPORT', 'Darts', { SPORT_ID: 'D' }),
        slot('LEAGUE', 'L', { LEAGUE_ID: 7, LEAGUE_CODE: 'ENG1', LEAGUE_SPORT: 'S' }),
      ]);
    expect(shown).toBeUndefined();

    const names = http.expectOne(NAMES);
    expect(names.request.body).toEqual({
      sports: ['S', 'D'],
      leagues: [{ leagueCode: 'ENG1', leagueId: 7, leagueSport: 'S', annex: '1' }],
    });
    names.flush({ sports: { S: 'Football', D: null }, leagues: { ENG1: 'Premier # PL' } });
    expect(shown).toEqual(['Results', 'Football', 'Darts', 'Premier # PL']);
  });

  it('asks for no names where there are none, and keeps the toolbar when a reload fails', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    poll();
    http.expectOne(TOOLBAR).flush([slot('RESULTS', 'Results')]);
    expect(shown).toEqual(['Results']);

    poll();
    http.expectOne(TOOLBAR).flush([slot('SPORT', 'S', { SPORT_ID: 'S' })]);
    http.expectOne(NAMES).flush(null, { status: 500, statusText: 'Down' });
    expect(shown).toEqual(['Results']);
    http.verify();
  });

  it('asks for the menus of the application type', () => {
    toolbars.pollResponsiveToolbarConfig('en', 'MOBILE', {});
    toolbars.pollLandingHomeConfigWithResourceId('MOBILE');
    expect(http.match(() => true).map(({ request }) => request.urlWithParams)).toEqual([
      '/vudo/getToolbarConfigForMobileAppResourceId.json',
      '/vudo/getSideMenuConfigForMobileAppResourceId.json',
      '/vudo/getNavMenuConfigForMobileResourceId.json',
      '/vudo/getCasinoToolbarConfigForMobileAppResourceId.json',
      '/vudo/getVudoLandingHomeConfigResourceId.json?deviceType=MOBILE',
    ]);
  });
});

import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { ToolbarService } from './toolbar-service';
import type { ToolbarSlot } from './toolbar-slot';

const TOOLBAR = '/vudo/getToolbarConfigForDesktopResourceId.json';
const NAMES = '/rest/translate/en/getTranslatedSportsAndLeagues';
const OFFERED = '/rest/offer/en/isExistSportsAndLeagues';
const slot = (type: string, caption: string, params = {}): ToolbarSlot => ({ type, caption, params });

describe('ToolbarService', () => {
  let http: HttpTestingController;
  let toolbars: ToolbarService;
  let shown: (string | null)[] | undefined;

  /** Returns a request that waits for those of other menus. */
  const batchedRequest = (address: string) => {
    vi.runOnlyPendingTimers();
    return http.expectOne(address);
  };
  const poll = () =>
    toolbars.pollResponsiveToolbarConfig('en', 'DESKTOP', {
      sideMenuConfigEnabled: false,
      casinoEnabled: false,
      navMenuConfigEnabled: false,
    });

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), provideTranslateService()],
    });
    const settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo', context_vudo2: 'rest' };
    const parameters = {
      BOOK_ANNEX_CODE: '1',
      VUDO_SHOW_TOURNAMENT: '7#12',
      VUDO_SHOW_CONTEST: true,
      B_CONTEST_CODE: '',
    };
    settings.parameterValueMap = Object.fromEntries(
      Object.entries(parameters).map(([name, value]) => [name, { value, level: 'ROOT' }]),
    );
    http = TestBed.inject(HttpTestingController);
    toolbars = TestBed.inject(ToolbarService);
    shown = undefined;
    toolbars.getToolbarConfiguration().subscribe((slots) => (shown = slots?.map(({ caption }) => caption)));
    return () => vi.useRealTimers();
  });

  it('shows sports and leagues with their names from the offer', () => {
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

    const names = batchedRequest(NAMES);
    expect(names.request.body).toEqual({
      sports: ['S', 'D'],
      leagues: [{ leagueCode: 'ENG1', leagueId: 7, leagueSport: 'S', annex: '1' }],
    });
    names.flush({ sports: { S: 'Football', D: null }, leagues: { ENG1: 'Premier # PL' } });
    expect(shown).toEqual(['Results', 'Football', 'Darts', 'Premier # PL']);
  });

  it('requests no names if none are needed, and keeps the toolbar if a reload fails', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    poll();
    http.expectOne(TOOLBAR).flush([slot('RESULTS', 'Results')]);
    expect(shown).toEqual(['Results']);

    poll();
    http.expectOne(TOOLBAR).flush([slot('SPORT', 'S', { SPORT_ID: 'S' })]);
    batchedRequest(NAMES).flush(null, { status: 500, statusText: 'Down' });
    http.expectOne(OFFERED).flush(null, { status: 500, statusText: 'Down' });
    expect(shown).toEqual(['Results']);
    http.verify();
  });

  it('shows sports and leagues only while the offer contains them, and other items by their own conditions', () => {
    const isShown = (type: string, params = {}) =>
      toolbars.displaySlot(slot(type, type, params), {
        casino: { code: 'casino', implementationName: 'classic' },
      });
    const offeredNow = () => [
      isShown('SPORT', { SPORT_ID: 'S' }),
      isShown('SPORT', { SPORT_ID: 'D' }),
      isShown('LEAGUE', { LEAGUE_ID: 7 }),
    ];
    poll();
    const sport = slot('SPORT', 'S', { SPORT_ID: 'S' });
    http.expectOne(TOOLBAR).flush([sport, sport, slot('LEAGUE', 'L', { LEAGUE_ID: 7 })]);
    expect(batchedRequest(NAMES).request.body.sports).toEqual(['S', 'S']);
    expect(offeredNow()).toEqual([false, false, false]);

    const offered = http.expectOne(OFFERED);
    expect(offered.request.body).toEqual({ leagueIds: [7], sportTypes: ['S'] });
    offered.flush({ sportTypes: ['S'], leagueIds: [7] });
    expect(offeredNow()).toEqual([true, false, true]);
    expect(toolbars.existsInOffer(false, true, 'S')).toBe(false);

    toolbars.clearData();
    expect(offeredNow()).toEqual([false, false, false]);

    expect({
      knownLobby: isShown('LOBBY', { LOBBY_CODE: 'casino' }),
      otherLobby: isShown('LOBBY', { LOBBY_CODE: 'poker' }),
      roomOfKnownLobby: isShown('ROOM', { ROOM_LOBBY_CODE: 'casino' }),
      tournaments: isShown('TOURNAMENTS'),
      tournamentByNumber: isShown('TOURNAMENT', { TOURNAMENT_ID: 12 }),
      otherTournament: isShown('TOURNAMENT', { TOURNAMENT_ID: 1 }),
      contestWithoutCode: isShown('CONTEST'),
      evenPoker: isShown('EVEN_POKER'),
      unknownType: isShown('NEWS'),
    }).toEqual({
      knownLobby: true,
      otherLobby: false,
      roomOfKnownLobby: true,
      tournaments: true,
      tournamentByNumber: true,
      otherTournament: false,
      contestWithoutCode: false,
      evenPoker: false,
      unknownType: true,
    });
    expect(toolbars.displaySlot(slot('LOBBY', '', { LOBBY_CODE: 'casino' }), null)).toBe(false);
  });

  it('sends a single request for the items of the toolbar and the side menu', () => {
    toolbars.pollResponsiveToolbarConfig('en', 'DESKTOP', { casinoEnabled: false });
    const captions: unknown[] = [];
    toolbars.getToolbarStackConfiguration().subscribe((slots) => captions.push(slots?.[0]?.caption));
    http.expectOne(TOOLBAR).flush([slot('SPORT', 'S', { SPORT_ID: 'S' })]);
    http
      .expectOne('/vudo/getSideMenuConfigForMobileAppResourceId.json')
      .flush([slot('SPORT', 'T', { SPORT_ID: 'T' })]);
    batchedRequest(NAMES).flush({ sports: { S: 'Football', T: 'Tennis' } });
    http.expectOne(OFFERED).flush({ sportTypes: ['S', 'T'] });
    expect([shown, captions]).toEqual([['Football'], ['Tennis']]);
    expect(toolbars.existsInOffer(false, true, 'T')).toBe(true);
  });

  it('splits names that contain a short form', () => {
    const captions: unknown[] = [];
    toolbars.getToolbarStackConfiguration().subscribe((slots) => captions.push(...(slots ?? [])));
    toolbars.pollToolbarConfigWithResourceId1('en', '3');
    http.expectOne('/vudo/getToolbarConfigForMobileAppResourceId.json').flush(null);
    http
      .expectOne('/vudo/getSideMenuConfigForMobileAppResourceId.json')
      .flush([slot('LEAGUE', 'L', { LEAGUE_CODE: 'ENG1' }), slot('SPORT', 'S', { SPORT_ID: 'S' })]);
    http
      .expectOne('/rest/translate/en/toolbar?annex=3')
      .flush({ sports: { S: 'Football' }, leagues: { ENG1: 'Premier league#PL' } });
    expect(captions).toMatchObject([
      { caption: 'Premier league', shortCaption: 'PL' },
      { caption: 'Football', shortCaption: undefined },
    ]);
  });

  it('requests the menus for the application type', () => {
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

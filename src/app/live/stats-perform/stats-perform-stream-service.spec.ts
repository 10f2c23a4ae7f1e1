/*
 * Tests the stream service against a simulated backend and a real container element in the
 * document. The tests follow a stream from the token request through the player's attributes, or
 * the address of the stand-alone page, to closing it. The account comes from a variable that a
 * test can replace to control when the settings are ready.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { UserService } from '../../account/user/user-service';
import { AppSettings } from '../../core/settings/app-settings';
import { DomainService } from '../../core/settings/domain-service';
import { StatsPerformStreamService } from './stats-perform-stream-service';

/**
 * The "&" in assetId shows where values are encoded: the player's attribute keeps "a&b", the
 * page's address needs "a%26b".
 */
const SETTINGS = {
  assetId: 'a&b',
  fixtureId: 'f1',
  oauthAccessToken: 't',
  outletKey: 'o',
  highlightsSupported: true,
};

describe('StatsPerformStreamService', () => {
  // The mocked user service reads this variable at each call, so a test can assign another
  // observable after the setup and before it loads a stream.
  let account: Observable<{ userUuid: string }>;
  let streams: StatsPerformStreamService;
  const player = () => document.getElementById('statsPerformScript');

  beforeEach(() => {
    account = of({ userUuid: 'u1' });
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: TranslateService, useValue: { getCurrentLang: () => 'sr_ME' } },
        { provide: UserService, useValue: { getUserAccountInfo: () => account } },
      ],
    });
    // enabledLmt is left out on purpose of the checks below: it appears as an empty parameter in
    // the page's address and has no attribute on the player.
    TestBed.inject(AppSettings).icParams = {
      'statsPerform.scriptUrl': 'about:blank',
      'statsPerform.enabledStats': 'true',
    };
    streams = TestBed.inject(StatsPerformStreamService);
    // The old text lets a test see that loading replaces the container's content instead of adding
    // to it.
    document.body.innerHTML = '<div id="statsPerformStreamContainer">old</div>';
  });

  // The mobile address is used only outside a browser and with a platform address. The other rows
  // use the site's own address, or the origin of the page if that is empty.
  it.each([
    ['a browser', true, 'https://api.example', '', location.origin],
    ['a browser with an address of its own', true, '', 'https://own.example', 'https://own.example'],
    ['the app', false, 'https://api.example', '', 'https://m.example/'],
    ['an app without a platform', false, '', 'https://own.example', 'https://own.example'],
  ])('requests a token for the site that plays the stream: %s', (_, isBrowser, vudo, baseUrl, referer) => {
    TestBed.inject(DomainService).init(vudo, 'https://m.example/', '', '', isBrowser);
    TestBed.inject(AppSettings).baseUrl = baseUrl;
    // The request is sent only on subscription, and expectOne fails unless exactly one request
    // matches.
    streams.getStatsPerformStreamData('f 1').subscribe();
    const { request } = TestBed.inject(HttpTestingController).expectOne(({ url }) =>
      url.endsWith('/stream/statsPerform/getAccessToken.json'),
    );
    expect(request.params.get('referer')).toBe(referer);
    // The space must be sent as "%20", not as "+".
    expect(request.params.toString()).toContain('fixtureId=f%201&');
  });

  it('passes the enabled features to the player, in the order that it requires', () => {
    // The account emits synchronously here, so the player is in the container as soon as this call
    // returns.
    streams.loadStatsPerformScript(SETTINGS);
    expect(document.getElementById('statsPerformStreamContainer')!.childNodes).toHaveLength(1);
    // Leaves out attributes such as the id. The comparison below includes the order, and slice(5)
    // cuts off "data-".
    const attributes = [...player()!.attributes].filter(({ name }) => name.startsWith('data-'));
    expect(attributes.map(({ name, value }) => [name.slice(5), value])).toEqual([
      ['uuid', 'f1'],
      ['outletkey', 'o'],
      ['apptype', 'csb'],
      ['streamuuid', 'a&b'],
      ['streamuser', 'u1'],
      ['oauthtoken', 't'],
      ['env', 'betting'],
      ['responsive', 'true'],
      ['streamonly', 'true'],
      ['highlightlist', 'true'],
      ['overlaysposition', 'middle'],
      ['overlaysevents', 'xg,shots,passes,tackles,fouls,offsides,corners'],
      ['visswitch', 'true'],
      ['lang', 'hr'],
    ]);
  });

  it('passes the same settings to the stand-alone page for the app', () => {
    let address = '';
    streams
      .getStatsPerformUrlForNative({ ...SETTINGS, highlightsSupported: false })
      .subscribe((url) => (address = url));
    // Parameters without a value stay in the address with nothing after the "=", and "sr_ME" has
    // become "hr".
    expect(address).toBe(
      '/assets/external/stats-perform-native.html?userUuid=u1&enabledLmt=&enabledStats=true' +
        '&scriptUrl=about%3Ablank&lang=hr&assetId=a%26b&fixtureId=f1&oauthAccessToken=t&outletKey=o' +
        '&highlightsSupported=false',
    );
  });

  it('does not start a stream that was closed while its settings were loading', () => {
    // A Subject emits nothing until next is called, which holds the stream in its loading state.
    const pendingAccount = new Subject<{ userUuid: string }>();
    account = pendingAccount;
    streams.loadStatsPerformScript(SETTINGS);
    // The second call shows that closing is harmless when nothing is loading any more.
    for (let i = 0; i < 2; i++) streams.closeStatsPerformStream();
    // The settings arrive after closing. If closing didn't end the subscription, this would insert
    // the player.
    pendingAccount.next({ userUuid: 'u1' });
    expect(player()).toBeNull();
  });

  it('maps the languages to those that the player supports', () => {
    // Case is ignored, so "DE" gives "de". A language without an entry, or null, gives "en".
    const languages = ['sr', 'sr_ME', 'mk', 'ba', 'DE', 'it', 'en', null];
    expect(languages.map((language) => streams.getDisplayTextLang(language))).toEqual([
      'hr', 'hr', 'en', 'en', 'de', 'it', 'en', 'en',
    ]); // prettier-ignore
  });
});

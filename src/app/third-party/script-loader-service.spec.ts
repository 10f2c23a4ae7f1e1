/*
 * Tests `ScriptLoaderService` against a real document: which scripts it adds for a trigger, what
 * it sends to the vendors, and what it cleans up. The settings, the user and the router's events
 * are held in variables that a test changes while the service is running. Scripts don't finish
 * loading by themselves here, so tests fire `load` or `error` where the outcome matters. The
 * document and the globals are reset around each test, while the counter `page` keeps the
 * addresses apart.
 */
import { TestBed } from '@angular/core/testing';
import { type Event, NavigationStart, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AuthStateService } from '../core/session/auth-state-service';
import { AppSettings } from '../core/settings/app-settings';
import { UserInfoService } from '../core/user/user-info-service';
import { pageGlobals } from './page-elements';
import { AUTO_LOADED } from './party-table';
import { ScriptLoaderService } from './script-loader-service';

/**
 * Would end an inline script and start another one if a user name were pasted into the text of a
 * script.
 */
const HOSTILE = `</script><script>alert("1")</script>`;
const USER = { uuid: 'u1', username: HOSTILE };
/**
 * The apostrophe in `home` would end a quoted string if the data were pasted into code.
 */
const MATCH = { id: 1, home: `O'Hara`, away: 'B', kickOffTime: 0, leagueName: 'L', sport: 'S' };
const GAME = { externalGameID: 'g', gameName: 'G', provider: 'P', type: { desc: 'Slots' } };

/** Every test uses its own addresses, because a page loads each address only once. */
let page = 0;

describe('ScriptLoaderService', () => {
  let scripts: ScriptLoaderService;
  let settings: Record<string, unknown>;
  // Read anew on each `getIUserInfo` call, so a test can log a user in halfway through.
  let user: typeof USER | null;
  let navigation: Subject<Event>;
  let ownGlobals: string[];
  // Reads the attribute, not the `src` property, which would give the address resolved against the
  // page.
  const addresses = () => [...document.querySelectorAll('[src]')].map((one) => one.getAttribute('src'));
  const ids = () => [...document.querySelectorAll('[id]')].map(({ id }) => id);
  // Stands in for the browser's own event. `window.Event` is spelled out because `Event` is the
  // router's type in this file.
  const loaded = (address: string) =>
    document.querySelector(`script[src="${address}"]`)!.dispatchEvent(new window.Event('load'));
  // A timer runs after the promise callbacks that are already waiting, so code that continues
  // after a `load` event gets its turn first.
  const settled = () => new Promise((resolve) => setTimeout(resolve));

  beforeEach(() => {
    page++;
    user = null;
    navigation = new Subject();
    // `addresses` and `ids` search the whole document, so anything left by the last test would be
    // counted.
    document.head.replaceChildren();
    document.body.replaceChildren();
    const translate = { instant: (key: string) => key, getCurrentLang: () => 'sr' };
    TestBed.configureTestingModule({
      providers: [
        { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
        { provide: TranslateService, useValue: translate },
        { provide: Router, useValue: { events: navigation } },
      ],
    });
    // One object under two names: whatever a test adds to `settings`, the service finds in
    // `icParams`.
    settings = TestBed.inject(AppSettings).icParams = {};
    scripts = TestBed.inject(ScriptLoaderService);
    // Taken before any party runs, so that `afterEach` can tell which globals were added. A
    // leftover `fbq` or `ineum` could make the next test look as if it were already set up.
    ownGlobals = Object.keys(window);
  });
  afterEach(() => {
    for (const name of Object.keys(window)) if (!ownGlobals.includes(name)) delete pageGlobals()[name];
    // A cookie can't be deleted directly, so it is made to expire at once.
    document.cookie = 'ft_jwt=; max-age=0';
  });

  describe('loads a third party only if all required settings are set', () => {
    /** The address that each party loads. In these tests, the value of every setting is its own name. */
    const LOADED_ADDRESSES: Record<Exclude<keyof typeof AUTO_LOADED, 'metaTags' | 'sprinklr'>, string> = {
      allSecure: 'allSecure.paymentJsScript',
      dga: 'dgaScriptUrl',
      googleTagManager: 'thirdPartyHost.tagManager/gtm.js?id=googleTagIdMobile',
      infobip: 'infobipLiveChatSrc',
      instana: 'thirdPartyHost.instana/eum.min.js',
      evolution: 'evolutionIFrameScriptUrl',
      oddin: 'oddinIFrameScriptUrl',
      midas: 'thirdPartyHost.midas/MidasPixel/IndexAsync/midasPixelId/',
      twitter: 'thirdPartyHost.twitter/uwt.js',
      facebookPixel: 'thirdPartyHost.facebook/en_US/fbevents.js',
      postAffiliatePro: 'postaffiliateproSrc',
      liw: 'liwWidgetURL',
      ga4TagManager: 'thirdPartyHost.tagManager/gtm.js?id=ga4TagManager',
      incode: 'incode.scriptUrl',
      fastTrack: 'fastTrack.crmScript',
      googleTags: 'thirdPartyHost.tagManager/gtag/js?id=googleTagsId',
      additionalGoogleTags: 'thirdPartyHost.tagManager/gtm.js?id=additionalGoogleTagsId',
      clickDimension: 'thirdPartyHost.clickDimension/oktrk.js',
      zoomAnalytics: 'thirdPartyHost.zoomAnalytics/zoomAnalyticsId/widget.js',
      sportradar: 'thirdPartyHost.sportradarTags/dist/tag-manager.js?id=sportradarTagsId',
      truconversion: 'thirdPartyHost.truconversion/ti-js/truconversionId.js',
    };

    it.each(Object.entries(LOADED_ADDRESSES) as [keyof typeof LOADED_ADDRESSES, string][])(
      '%s',
      async (name, address) => {
        // The CRM needs a session and a cookie besides its settings. With both present for every
        // party, the settings alone decide the result.
        logInToCrm('own-token');
        const { needs, when } = AUTO_LOADED[name];
        // Settings that hold an address are recognized by their names and get the number of the
        // page in front. On page 3, `dgaScriptUrl` becomes `/3/dgaScriptUrl`, while `googleTagsId`
        // stays as it is.
        const isAddress = (setting: string) => /Host|Src|ur[il]$|script$/i.test(setting);
        const values = Object.values(needs).map((one) => [one, isAddress(one) ? `/${page}/${one}` : one]);
        // Each round sets all values again and then empties one, so every required setting is
        // shown to be necessary by itself.
        for (const [missing] of values) {
          Object.assign(settings, { enableGoogleTag: 'true' }, Object.fromEntries(values), {
            [missing!]: '',
          });
          // Other parties with the same trigger stay out, because their settings are missing.
          // `metaTags` requires none, but a meta element has no `src` and so doesn't show up in
          // `addresses`.
          await scripts.loadParties(when[0]!);
          expect(addresses()).toEqual([]);
        }
        // Fills in the setting that the last round left empty.
        Object.assign(settings, Object.fromEntries(values));
        // Not awaited, because the check is for the element alone and nobody fires its `load`
        // event.
        void scripts.loadParties(when[0]!);
        // The party's file is a separate chunk that has to load first.
        await vi.waitFor(() => expect(addresses()).toEqual([`/${page}/${address}`]), { timeout: 4000 });
      },
    );
  });

  describe('sends an event and adds its data to the page:', () => {
    let events: unknown[];

    beforeEach(() => {
      events = [];
      // Replaces the vendors' functions with recorders, so an event appears as its function's name
      // followed by the arguments.
      for (const name of ['gtag', 'fbq', '_oktrk', 'esk'])
        pageGlobals()[name] = (...values: unknown[]) => events.push([name, ...values]);
      // This vendor takes a list of commands and not a function, so what the service pushes lands
      // in `events` unchanged.
      pageGlobals()['srtmCommands'] = events;
      user = USER;
    });

    // `ga4TagManager` is here for the Facebook events, which require that setting and not the id
    // of the pixel.
    const configured = {
      googleTagsId: 'AW-1',
      'thirdPartyTag.googleTags.registration': 'step-1',
      'thirdPartyTag.googleTags.deposit': 'paid',
      ga4TagManager: 'GTM',
      clickDimensionTagsId: 'ok',
      conversationTagId: 'esk',
      sportradarTagsId: 'srt',
    };
    const conversion = ['gtag', 'event', 'conversion'];
    const firstDeposit = { userId: 'u1', transactionId: 't1', currency: 'din' };
    // Google and Facebook get currency codes, so `km` becomes `BAM` and `din` becomes `RSD`, while
    // Sportradar gets `din` as it was passed. An amount of 0 is left out, and so is a missing
    // currency.
    it.each<[string, () => Promise<void>, unknown]>([
      [
        'gt_script_regis',
        () => scripts.loadGoogleTagRegistration(),
        [...conversion, { send_to: 'AW-1/step-1' }],
      ],
      [
        'gt_script_deposit',
        () => scripts.loadGoogleTagDeposit(null, 50, 't1', 'km'),
        [...conversion, { send_to: 'AW-1/paid', value: '50', currency: 'BAM', transaction_id: 't1' }],
      ],
      ['fbp_script_reg_start', () => scripts.loadFBPixelRegistrationStart(), ['fbq', 'track', 'Lead']],
      [
        'fbp_script_deposit',
        () => scripts.loadFBPixelDeposit(20.5, 'din'),
        ['fbq', 'track', 'Purchase', { value: '20.5', currency: 'RSD' }],
      ],
      ['fbp_script_deposit', () => scripts.loadFBPixelDeposit(0, null), ['fbq', 'track', 'Purchase', {}]],
      [
        'cdt_script_reg_finish',
        () => scripts.loadClickDimensionRegistrationFinish(),
        ['_oktrk', 'send', { tag: 'Registration', value: 'finish', email: 'u1' }],
      ],
      ['conversation_tag_script', () => scripts.loadConversationTagScript(), ['esk', 'track', 'Conversion']],
      [
        'srt_script_login',
        () => scripts.loadSportradarLogin('u1'),
        { event: 'track.user.login', payload: { action: 'complete', userId: 'u1' } },
      ],
      [
        'srt_script_first_deposit',
        () => scripts.loadSportradarFirstDeposit('u1', 't1', 0, 'din'),
        {
          event: 'track.betting.deposit',
          payload: { action: 'created', label: 'first_deposit', ...firstDeposit },
        },
      ],
    ])('%s', async (id, sendEvent, expected) => {
      // The same call comes first without settings, when it must neither send anything nor touch
      // the page.
      await sendEvent();
      expect([events, ids()]).toEqual([[], []]);
      Object.assign(settings, configured);
      await sendEvent();
      expect([events, ids()]).toEqual([[expected], [id]]);
    });

    // The setting is a list separated by commas, and its entries are not trimmed: after a comma
    // and a space, the second name doesn't match.
    it.each([
      ['casino.betslip', ['srt_script_match_betslip']],
      ['betting.betslip', ['srt_script_game_selected']],
      ['casino.betslip,betting.betslip', ['srt_script_match_betslip', 'srt_script_game_selected']],
      ['casino.betslip, betting.betslip', ['srt_script_match_betslip']],
      [undefined, []],
    ])('with "%s" enabled, reports slip and game as %s', async (sportradarTagsEvents, sent) => {
      Object.assign(settings, configured, { sportradarTagsEvents });
      // The second round must send the events again but replace the elements, not add more. With
      // both events enabled, that makes four events and two ids. The match with an unknown sport
      // adds nothing in either round.
      for (let i = 0; i < 2; i++) {
        await scripts.loadSportradarMatchBetSlip(MATCH);
        await scripts.loadSportradarMatchBetSlip({ ...MATCH, sport: 'unknown to the vendor' });
        await scripts.loadSportradarCasinoGameSelected(GAME);
      }
      expect(ids()).toEqual(sent);
      expect(events).toHaveLength(sent.length * 2);
    });
  });

  // The settings alone are not enough for this vendor: the first call comes before `consent` has
  // loaded its script and leaves no trace.
  it('sends nothing to the ad vendor before consent, and removes its elements on navigation', async () => {
    Object.assign(settings, { sportradarTagsId: 'srt', 'thirdPartyHost.sportradarTags': `/${page}` });
    await scripts.loadSportradarMatchPage(MATCH);
    expect(ids()).toEqual([]);
    await scripts.loadParties('consent');
    await scripts.loadSportradarMatchPage(MATCH);
    expect(ids()).toEqual(['srt_script_match']);
    // The start of a navigation is enough, and no later router event is needed.
    navigation.next(new NavigationStart(1, '/'));
    expect(ids()).toEqual([]);
  });

  // Nothing stored, or text that can't be parsed, counts as consent. Once there is valid JSON,
  // `consent` has to be true in it, so `{}` counts as a refusal.
  it.each([
    [null, true],
    ['no JSON', true],
    ['{"consent":true}', true],
    ['{"consent":false}', false],
    ['{}', false],
  ])('with the consent %s stored, loads the parties that need consent: %s', async (stored, hasConsent) => {
    if (stored) localStorage.setItem('consent', stored);
    // Shows what happens to existing cookies: they stay with consent and are removed without it.
    document.cookie = 'visitor=1';
    // The first and the last setting belong to parties that wait only for an answer, so their
    // elements are expected in every case. `googleTagsId` belongs to one that needs consent.
    Object.assign(settings, {
      appleItunesAppId: '7',
      googleTagsId: 'AW',
      'thirdPartyHost.tagManager': `/${page}`,
      oddinIFrameScriptUrl: `/${page}/esports.js`,
    });
    await scripts.initScripts();
    // Sorted, because the chunks can arrive in any order.
    expect(addresses().sort()).toEqual([
      `/${page}/esports.js`,
      ...(hasConsent ? [`/${page}/gtag/js?id=AW`] : []),
    ]);
    expect(document.querySelector('meta')?.content).toBe('app-id=7');
    expect(document.cookie).toBe(hasConsent ? 'visitor=1' : '');
  });

  it('counts the visit once if the pixel is due both at the start and on consent', async () => {
    Object.assign(settings, { facebookPixelId: '1', 'thirdPartyHost.facebook': `/${page}` });
    await Promise.all([scripts.loadParties('start'), scripts.initScripts()]);
    // Until the vendor's script takes over, `fbq` collects its calls in `queue`, where a second
    // `init` or `PageView` would be visible.
    const { queue } = pageGlobals()['fbq'] as { queue: unknown[] };
    expect(queue).toEqual([
      ['init', '1'],
      ['track', 'PageView'],
    ]);
  });

  it('sends each new user to the monitoring as plain text, and sets it up only once', async () => {
    const [host, reports] = [`/${page}`, 'https://reports'];
    Object.assign(settings, {
      instanaTagId: 'key',
      'thirdPartyHost.instana': host,
      'thirdPartyHost.instanaReports': reports,
    });
    // Nobody is logged in yet, so this start reports an anonymous user. The second start may add
    // only the entry for the new user.
    await scripts.loadParties('start');
    user = USER;
    await scripts.loadParties('start');
    const { q } = pageGlobals()['ineum'] as { q: unknown[][] };
    expect(q).toEqual([
      ['reportingUrl', reports],
      ['key', 'key'],
      ['trackSessions'],
      ['user', 'anonymous', 'anonymous', null],
      ['user', 'u1', HOSTILE, null],
    ]);
    expect(document.querySelectorAll('#instana_script')).toHaveLength(1);
    expect(addresses()).toEqual([`${host}/eum.min.js`]);
  });

  describe('the CRM', () => {
    beforeEach(() => {
      Object.assign(settings, {
        'fastTrack.brand': 'korvan',
        'fastTrack.crmScript': `/${page}/crm.js`,
        enableFastTrackOnsiteNotifications: 'true',
      });
    });

    it.each([
      ['session', ''],
      [null, 'of-the-last-user'],
    ])('does not load with the session "%s" and the cookie "%s"', async (session, cookie) => {
      // Keeps the expected error out of the test output and records it for the check below.
      const log = vi.spyOn(console, 'error').mockReturnValue();
      logInToCrm(cookie, session);
      await scripts.loadParties('start');
      expect(log).toHaveBeenCalledWith('Session not found');
      expect(pageGlobals()['sid']).toBeUndefined();
      expect(addresses()).toEqual([]);
    });

    // The rich inbox adds the id of its badge and four more texts, from 3 to 7.
    it.each([
      ['false', { enable: true }, 3],
      ['true', { enable: true, badgeId: '#ft-crm-inbox-badge' }, 7],
    ])('logs in with its own cookie (rich inbox: %s)', async (rich, inbox, texts) => {
      logInToCrm('own-token');
      settings['enableFastTrackRichInbox'] = rich;
      const loader = vi.fn();
      // Has to exist before `load` is fired, because the service calls it once the CRM's script is
      // there.
      pageGlobals()['FastTrackLoader'] = loader;
      await scripts.loadParties('start');
      loaded(`/${page}/crm.js`);
      await settled();
      const crmSettings = pageGlobals()['fasttrack'] as { translations: object };
      expect(pageGlobals()['sid']).toBe('own-token');
      expect(crmSettings).toMatchObject({ enableJWT: true, inbox });
      expect(Object.keys(crmSettings.translations)).toHaveLength(texts);
      expect(loader).toHaveBeenCalledOnce();
    });
  });

  // The first subscriber comes before the script has loaded and the second one after. Each hears
  // it once, which makes two calls.
  it('emits when a script has loaded, even to late subscribers', async () => {
    Object.assign(settings, { dgaScriptUrl: `/${page}/feed.js`, dgaServerUrl: 'wss://tables.example' });
    await scripts.loadParties('answer');
    const ready = vi.fn();
    scripts.getDgaScriptLoadedAsObservable().subscribe(ready);
    expect(ready).not.toHaveBeenCalled();
    loaded(`/${page}/feed.js`);
    await settled();
    scripts.getDgaScriptLoadedAsObservable().subscribe(ready);
    expect(ready).toHaveBeenCalledTimes(2);
  });

  it('logs the failure of a party, and rejects only for callers that wait for it', async () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    Object.assign(settings, { 'incode.scriptUrl': `/${page}/face.js` });
    // Both callers ask for the same address before it has loaded, so the single `error` event
    // below fails them both.
    const [loading, loadingIncode] = [
      scripts.loadParties('start on a phone'),
      scripts.loadIncodeLoginScript(),
    ];
    await settled();
    document.querySelector('script')!.dispatchEvent(new window.Event('error'));
    await expect(loadingIncode).rejects.toThrow('did not load');
    // Must not reject: a failed party is logged here, so that it can't stop the others.
    await loading;
    expect(warn).toHaveBeenCalledOnce();
  });

  // Pass null for a missing session, because undefined would select the default. An empty `cookie`
  // stands for a CRM that has not issued its own token.
  function logInToCrm(cookie: string, session: string | null = 'session'): void {
    TestBed.inject(AppSettings).parameterValueMap = { B_USE_FAST_TRACK: { value: true, level: 'ROOT' } };
    TestBed.inject(AuthStateService).setToken(session, null, null, null);
    document.cookie = `ft_jwt=${cookie}`;
  }
});

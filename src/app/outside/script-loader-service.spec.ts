import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AuthStateService } from '../core/session/auth-state-service';
import { AppSettings } from '../core/settings/app-settings';
import { UserInfoService } from '../core/user/user-info-service';
import { pageGlobals } from './page-elements';
import { ScriptLoaderService } from './script-loader-service';

/** Every test has hosts of its own: an address is loaded once in the life of a page. */
let page = 0;
const HOSTILE = `</script><script>alert("1")</script>`;

describe('ScriptLoaderService', () => {
  let scripts: ScriptLoaderService;
  let settings: AppSettings;
  let user: { uuid: string; username: string } | null;
  const globals = ['fbq', 'ineum', 'dataLayer', 'gtag', 'sid', 'fasttrack', 'FastTrackLoader', 'twq'];
  const addresses = () => [...document.scripts].map((script) => script.getAttribute('src')).filter(Boolean);
  const host = (party: string) => ({ [`outsideHost.${party}`]: `/${page}/${party}` });
  const loaded = (address: string) =>
    document.querySelector(`script[src="${address}"]`)!.dispatchEvent(new Event('load'));

  beforeEach(() => {
    page++;
    user = null;
    document.head.replaceChildren();
    document.body.replaceChildren();
    TestBed.configureTestingModule({
      providers: [
        { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
        {
          provide: TranslateService,
          useValue: { instant: (key: string) => key, getCurrentLang: () => 'sr' },
        },
        { provide: Router, useValue: { events: EMPTY } },
      ],
    });
    settings = TestBed.inject(AppSettings);
    settings.properties = {};
    settings.icParams = {};
    settings.parameterValueMap = {};
    scripts = TestBed.inject(ScriptLoaderService);
  });
  afterEach(() => {
    for (const name of globals) delete pageGlobals()[name];
    document.cookie = 'ft_jwt=; max-age=0';
  });

  it.each([
    [null, true],
    ['no JSON', true],
    ['{"consent":true}', true],
    ['{"consent":false}', false],
    ['{}', false],
  ])('with the consent %s stored, lets the parties in that need it: %s', async (stored, letsIn) => {
    if (stored) localStorage.setItem('consent', stored);
    document.cookie = 'visitor=1';
    settings.properties = { googleTagsId: 'AW', instanaTagId: 'key', ...host('tagManager') };
    settings.icParams = { oddinIFrameScriptUrl: `/${page}/esports.js` };
    await scripts.initScripts();
    expect(addresses()).toEqual([
      `/${page}/esports.js`,
      ...(letsIn ? [`/${page}/tagManager/gtag/js?id=AW`] : []),
    ]);
    expect(document.cookie).toBe(letsIn ? 'visitor=1' : '');
  });

  it('counts the visit once when the pixel has come with a reload', async () => {
    settings.properties = { facebookPixelId: '1', ...host('facebook') };
    scripts.letIn('start');
    await scripts.initScripts();
    const { queue } = pageGlobals()['fbq'] as { queue: unknown[] };
    expect(queue).toEqual([
      ['init', '1'],
      ['track', 'PageView'],
    ]);
  });

  it('tells the monitoring of each new user, as plain text, and sets it up once', async () => {
    settings.properties = { instanaTagId: 'key', ...host('instana'), ...host('instanaReports') };
    await scripts.loadInstanaScript();
    user = { uuid: 'u1', username: HOSTILE };
    await scripts.loadInstanaScript();
    const { q } = pageGlobals()['ineum'] as { q: unknown[][] };
    expect(q.map(([call]) => call)).toEqual(['reportingUrl', 'key', 'trackSessions', 'user', 'user']);
    expect(q.slice(-2)).toEqual([
      ['user', 'anonymous', 'anonymous', null],
      ['user', 'u1', HOSTILE, null],
    ]);
    expect(document.querySelectorAll('#instana_script')).toHaveLength(1);
    expect(addresses()).toEqual([`/${page}/instana/eum.min.js`]);
  });

  describe('the CRM', () => {
    beforeEach(() => {
      settings.parameterValueMap = { B_USE_FAST_TRACK: { value: true, level: 'ROOT' } };
      settings.icParams = {
        'fastTrack.brand': 'korvan',
        'fastTrack.crmScript': `/${page}/crm.js`,
        enableFastTrackOnsiteNotifications: 'true',
      };
      TestBed.inject(AuthStateService).setToken('session', 'r', 'u', 'c');
    });

    it.each([
      ['session', ''],
      [null, 'ft_jwt=of-the-last-user'],
    ])('stays out with the session "%s" and the cookie "%s"', (session, cookie) => {
      const log = vi.spyOn(console, 'error').mockReturnValue();
      TestBed.inject(AuthStateService).setToken(session, null, null, null);
      document.cookie = cookie;
      scripts.loadFastTrackAuthScript();
      expect(log).toHaveBeenCalledWith('Session not found');
      expect(pageGlobals()['sid']).toBeUndefined();
      expect(addresses()).toEqual([]);
    });

    it.each([
      ['false', { enable: true }, 3],
      ['true', { enable: true, badgeId: '#ft-crm-inbox-badge' }, 7],
    ])('signs in with its cookie; the rich inbox is on: %s', async (rich, inbox, texts) => {
      document.cookie = 'ft_jwt=own-token';
      settings.icParams!['enableFastTrackRichInbox'] = rich;
      const loader = vi.fn();
      pageGlobals()['FastTrackLoader'] = loader;
      scripts.loadFastTrackAuthScript();
      loaded(`/${page}/crm.js`);
      await new Promise((resolve) => setTimeout(resolve));
      const told = pageGlobals()['fasttrack'] as { translations: object };
      expect(pageGlobals()['sid']).toBe('own-token');
      expect(told).toMatchObject({ enableJWT: true, inbox });
      expect(Object.keys(told.translations)).toHaveLength(texts);
      expect(loader).toHaveBeenCalledOnce();
    });
  });

  it('says when a script is ready, to late listeners too', async () => {
    settings.icParams = { dgaScriptUrl: `/${page}/feed.js`, dgaServerUrl: 'wss://tables.example' };
    scripts.loadDgaScript();
    const ready = vi.fn();
    scripts.getDgaScriptLoadedAsObservable().subscribe(ready);
    expect(ready).not.toHaveBeenCalled();
    loaded(`/${page}/feed.js`);
    await new Promise((resolve) => setTimeout(resolve));
    scripts.getDgaScriptLoadedAsObservable().subscribe(ready);
    expect(ready).toHaveBeenCalledTimes(2);
  });

  it.each([
    ['half configured', { postaffiliateproId: 'pap' }, () => scripts.loadPostAffiliatePro()],
    [
      'switched off',
      { googleTagIdMobile: 'GTM', enableGoogleTag: '1' },
      () => scripts.loadGoogleTagManager(),
    ],
    ['without a server', { dgaScriptUrl: '/feed.js' }, () => scripts.loadDgaScript()],
    ['without a host', { twitterTagsId: '1' }, () => scripts.loadTwitter()],
  ])('does nothing for a party that is %s', (_, configured, load) => {
    settings.properties = { ...host('tagManager'), ...configured };
    settings.icParams = configured;
    load();
    expect(document.head.childElementCount + document.body.childElementCount).toBe(0);
  });
});

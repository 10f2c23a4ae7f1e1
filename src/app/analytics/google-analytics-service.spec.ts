import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { FrameModal } from '../core/device/frame-modal';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { UtilsService } from '../core/device/utils-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { LoginService } from '../core/session/login-service';
import { AppSettings } from '../core/settings/app-settings';
import type { DepositMessage } from '../core/user/deposit-message';
import { UserInfoService } from '../core/user/user-info-service';
import type { GameStart } from './analytics-sources';
import { GoogleAnalyticsService } from './google-analytics-service';

const ENABLED = 'login#deposit#outbound_link_click#filter_applied';

describe('GoogleAnalyticsService', () => {
  let user: object | null;
  let isNative: boolean;
  let logins: Subject<null>;
  let deposits: Subject<DepositMessage>;
  let gameStarts: Subject<GameStart>;
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const sent = () => window.dataLayer ?? [];

  beforeEach(() => {
    user = { uuid: 'u1' };
    isNative = false;
    [logins, deposits, gameStarts] = [new Subject(), new Subject(), new Subject()];
    vi.spyOn(window, 'open').mockReturnValue(null);
  });
  afterEach(() => {
    delete window.dataLayer;
    document.body.replaceChildren();
    document.body.onclick = null;
  });

  function analyticsWith(icParams: object = {}, properties: object = { ga4TagManager: 'GTM' }) {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: FrameModal, useValue: { open: async () => undefined } },
        { provide: LoginService, useValue: { authProcessFinishedObservable: () => logins } },
        {
          provide: TranslateService,
          useValue: { instant: (key: string) => key, getCurrentLang: () => 'sr' },
        },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
        { provide: UtilsService, useValue: { isNative: () => isNative } },
      ],
    });
    const settings = TestBed.inject(AppSettings);
    settings.properties = properties as typeof settings.properties;
    settings.icParams = { enabledAnalyticsEvents: ENABLED, ...icParams };
    const analytics = TestBed.inject(GoogleAnalyticsService);
    analytics.initialize({ deposits, gameStarts });
    return analytics;
  }

  it.each([
    ['no container', {}, { ga4TagManager: '' }],
    ['no enabled events', { enabledAnalyticsEvents: '' }, undefined],
  ])('sends nothing with %s', async (_, icParams, properties) => {
    const analytics = analyticsWith(icParams, properties);
    analytics.sendCasinoGameEndEvent(true, 'Wheel');
    analytics.sendCustomEvent({ event: 'own' });
    logins.next(null);
    await settled();
    expect(window.dataLayer).toBeUndefined();
  });

  it('always sends game events and custom records, and others only if their name is enabled', () => {
    const analytics = analyticsWith();
    analytics.sendPhoneEvent('011');
    analytics.sendCasinoGameEndEvent(false, 'Wheel');
    analytics.sendProductListingEvent('Top mečevi');
    analytics.sendCustomEvent([{ event: 'a list stays one record' }]);
    expect(sent()).toEqual([
      { event: 'casino_exit', play_status: 'casino_fun', game_name: 'Wheel' },
      { event: 'filter_applied', category: 'Top mečevi', label: 'GLOBAL.ALL' },
      [{ event: 'a list stays one record' }],
    ]);
  });

  it('in the app, emits the events without using the data layer, and the last one also to late subscribers', () => {
    isNative = true;
    const analytics = analyticsWith();
    analytics.sendLoginEvent('u1');
    const received = vi.fn();
    analytics.getEventsDispatched().subscribe(received);
    expect(received).toHaveBeenCalledWith({ event: 'login', category: 'email', user_id: 'u1' });
    expect(sent()).toEqual([]);
  });

  it('reports a login only if its user is known', async () => {
    analyticsWith();
    user = null;
    logins.next(null);
    await settled();
    expect(sent()).toEqual([]);
    user = { uuid: 'u2' };
    logins.next(null);
    await settled();
    expect(sent()).toMatchObject([{ event: 'login', user_id: 'u2' }]);
  });

  it.each([
    [{ firstDepositDate: null }, 'first_time'],
    [{ firstDepositDate: Date.now() - 60_000 }, 'first_time'],
    [{ firstDepositDate: Date.now() - 180_000 }, 'recurring'],
    [null, 'recurring'],
  ])('reports a deposit of the user %o as %s', async (owner, category) => {
    user = owner;
    analyticsWith({ GA4depositProviderMap: 'CARD:Kartica\n#SHOP:Uplatno mesto' });
    deposits.next({ amount: 0, depositUuid: 'd0', paymentChannel: 'CARD' });
    deposits.next({ amount: 12.5, depositUuid: 'd1', paymentChannel: 'CARD' });
    deposits.next({ amount: 20, depositUuid: '', paymentChannel: 'TERMINAL' });
    await settled();
    expect(sent()).toEqual([
      { event: 'deposit', category, deposit_value: '12.50', depositUuid: 'd1', paymentChannel: 'Kartica' },
      { event: 'deposit', category, deposit_value: '20.00', paymentChannel: 'TERMINAL' },
    ]);
  });

  it('reports clicks on external links, without the session in their address', () => {
    analyticsWith({
      outboundClickEventDomainsToIgnore: ' own.example, other.example',
      newVersionUrlAndroid: 'https://own.example/korvan.apk',
    });
    TestBed.inject(AuthStateService).setToken('t1', 'r1', 'u1', 'c1');
    document.body.innerHTML = `
      <a href="/sr/rezultati"><b>inside</b></a>
      <a href="https://own.example/"><b>ignored</b></a>
      <a href="https://out.example/"><b>out</b></a>
      <div><b>no link</b></div>`;
    document.body.onclick = (event) => event.preventDefault();
    const host = document.body.appendChild(document.createElement('div'));
    host.attachShadow({ mode: 'open' }).innerHTML = '<a href="https://shadow.example/"><b>button</b></a>';
    for (const tapped of [...document.querySelectorAll('b'), host.shadowRoot!.querySelector('b')!])
      tapped.dispatchEvent(new MouseEvent('click', { bubbles: true, composed: true, cancelable: true }));
    const browser = TestBed.inject(InAppBrowserService);
    browser.openExternalLinkInDefaultBrowser('https://casino.example/?v=2&sessionId=t1&userUuid=me&utkn=u1');
    browser.openExternalLinkInCurrentTab('https://own.example/korvan.apk');
    expect(sent()).toEqual(
      [
        'https://out.example/',
        'https://shadow.example/',
        'https://casino.example/?v=2&userUuid=me',
        'https://own.example/korvan.apk',
      ].map((target_path) => ({ event: 'outbound_link_click', category: 'general', target_path })),
    );
  });

  it('forwards messages from the contact page, but not from other sites', () => {
    analyticsWith({ 'menuLinks.contactLink': 'https://contact.example/form?a=1' });
    const sendMessage = (origin: string, data: unknown) =>
      window.dispatchEvent(new MessageEvent('message', { origin, data }));
    sendMessage('https://contact.example', { event: 'form_sent' });
    sendMessage('https://contact.example', '');
    sendMessage('https://contact.example.evil.example', { event: 'forged' });
    expect(sent()).toEqual([{ event: 'form_sent' }]);
  });

  it('reports the start of virtual games only', async () => {
    analyticsWith();
    TestBed.inject(AuthStateService).setToken('t1', null, null, null);
    const start = (value: string, demo: boolean) =>
      gameStarts.next({ demo, casinoGame: { type: { value }, gameId: 1, gameName: 'Race', provider: 'P' } });
    start('slot', false);
    start('vg', false);
    await settled();
    expect(sent()).toEqual([
      {
        event: 'virtual_initiated',
        play_status: 'logged_in',
        user_id: 'u1',
        game_id: 1,
        game_name: 'Race',
        provider: 'P',
      },
    ]);
  });

  it('continues after an event that could not be created', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const analytics = analyticsWith({ enabledAnalyticsEvents: 'view_item' });
    const match = { matchCode: 1, home: 'A', away: 'B', sport: 'S', leagueName: 'L' };
    analytics.sendViewItemEvent({ ...match, kickOffTime: NaN }, 'Live meč');
    analytics.sendViewItemEvent({ ...match, kickOffTime: 0 }, 'Live meč');
    expect(sent()).toHaveLength(1);
  });
});

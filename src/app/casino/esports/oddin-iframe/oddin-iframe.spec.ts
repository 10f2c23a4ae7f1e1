import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { GoogleAnalyticsHelperService } from '../../../analytics/google-analytics-helper-service';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { PlatformService } from '../../../core/device/platform-service';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import type { EsportsScript } from '../esports-frame';
import { OddinIframe } from './oddin-iframe';

type Options = Parameters<EsportsScript['buildBifrost']>[0];

let reportedEvents: unknown[][];
const listener =
  (name: string) =>
  (...values: unknown[]) =>
    void reportedEvents.push([name, ...values]);

interface Visit {
  readonly language?: string;
  readonly currency?: string;
  readonly oddinUrl?: string;
  readonly token?: string;
  readonly isIos?: boolean;
}

async function visit({ language = 'en', currency = 'EUR', oddinUrl, token, isIos = false }: Visit = {}) {
  const paramMap = convertToParamMap(oddinUrl ? { oddinUrl } : {});
  const analytics = {
    sendOddinPurchaseEvent: listener('bought'),
    sendOddinSelectedItemEvent: listener('opened'),
    sendOddinAddToCartEvent: listener('added'),
    sendOddinRemoveFromCartEvent: listener('removed'),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap } } },
      { provide: TranslateService, useValue: { getCurrentLang: () => language } },
      { provide: AuthStateService, useValue: { getToken: () => token ?? null } },
      { provide: PlatformService, useValue: { isPlatformIos: () => isIos } },
      { provide: GoogleAnalyticsService, useValue: analytics },
      { provide: GoogleAnalyticsHelperService, useValue: { addMatch: listener('seen') } },
    ],
  });
  const settings = TestBed.inject(AppSettings);
  settings.icParams = { oddinIFrameBaseUrl: 'https://e.example/', oddinIFrameBrandToken: 'korvan' };
  settings.parameterValueMap = { B_VALUTA: { value: currency, level: 'ROOT' } };
  const buildBifrost = vi.fn<(options: Options) => void>();
  const fixture = TestBed.createComponent(OddinIframe);
  await fixture.whenStable();
  fixture.componentRef.setInput('windowObject', { buildBifrost });
  await fixture.whenStable();
  expect(buildBifrost).toHaveBeenCalledOnce();
  return { fixture, options: buildBifrost.mock.calls[0]![0] };
}

beforeEach(() => {
  reportedEvents = [];
});

it.each<[Visit, Partial<Options>]>([
  [
    {},
    { baseUrl: 'https://e.example/', language: 'en', currency: 'EUR', token: undefined, customDomain: '' },
  ],
  [
    { language: 'ba', currency: 'KM', token: 't1' },
    { language: 'srl', currency: 'BAM', token: 't1' },
  ],
  [
    { language: 'mk', currency: 'den', isIos: true },
    { language: 'mk', currency: 'MKD', customDomain: 'localhost' },
  ],
  [{ oddinUrl: 'abc' }, { baseUrl: 'https://e.example/?route=abc' }],
  [{ oddinUrl: 'a&token=b#' }, { baseUrl: 'https://e.example/?route=a%26token%3Db%23' }],
])('for a visit with %o, builds the iframe with %o', async (given, expected) => {
  const { options } = await visit(given);
  expect(options).toMatchObject({ brandToken: 'korvan', contentElement: '#bifrost', ...expected });
});

it('reports the events of the iframe, together with the match that was opened last', async () => {
  const { options } = await visit();
  const sendEvent = (action: string, payload: unknown) =>
    options.eventHandler({ type: 'ANALYTICS', action, payload } as never);
  const match = { matchId: 7 };
  const known = { matchId: 7, id: 7 };
  sendEvent('click-match-detail', match);
  sendEvent('ticket-add-selection', 'tip');
  sendEvent('match-in-view', match);
  sendEvent('ticket-remove-selection', 'tip');
  sendEvent('bet-accepted', 'ticket');
  expect(reportedEvents).toEqual([
    ['opened', known],
    ['added', 'tip', known],
    ['seen', known, 'E-sport'],
    ['removed', 'tip', null],
    ['bought', 'ticket'],
  ]);
});

it('shows the route of the iframe in the address bar until the page is left', async () => {
  const { fixture, options } = await visit();
  const location = TestBed.inject(Location);
  options.eventHandler({ type: 'ROUTE_CHANGE', route: 'a/b=' });
  expect(location.path()).toBe(`/${AppNavigationRoutes.ODDIN}/a%2Fb%3D`);
  vi.spyOn(console, 'warn').mockReturnValue();
  for (const invalidMessage of [
    null,
    'x',
    { type: 'ANALYTICS', action: 'match-in-view' },
    { type: 'ROUTE_CHANGE' },
  ]) {
    options.eventHandler(invalidMessage as never);
  }
  fixture.destroy();
  options.eventHandler({ type: 'ROUTE_CHANGE', route: 'late' });
  expect(location.path()).toBe(`/${AppNavigationRoutes.ODDIN}/a%2Fb%3D`);
});

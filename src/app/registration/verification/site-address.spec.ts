import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings, type Properties } from '../../core/settings/app-settings';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { SiteAddress } from './site-address';

const SITE = 'http://localhost:3000';
const PAGE = AppNavigationRoutes.INCODE_VERIFICATION;

it.each<[Properties, string | null, string]>([
  [{}, null, `${SITE}/${PAGE}`],
  [{ baseHref: '' }, 'a b', `${SITE}/${PAGE}?token=a%20b&utkn=u%2B1`],
  [{ baseHref: 'm' }, 'T', `${SITE}/m/${PAGE}?token=T&utkn=u%2B1`],
  [{ 'incode.mobileRedirectUrl': 'https://m.rs/id' }, 'T', 'https://m.rs/id?token=T&utkn=u%2B1'],
  [{ 'incode.mobileRedirectUrl': 'https://m.rs/?p=id' }, 'T', 'https://m.rs/?p=id&token=T&utkn=u%2B1'],
])('with %j and the session %s, a phone opens %s', (properties, token, address) => {
  TestBed.inject(AppSettings).properties = properties;
  TestBed.inject(AuthStateService).setToken(token, null, token && 'u+1', null);
  expect(TestBed.inject(SiteAddress).ofVerification()).toBe(address);
});

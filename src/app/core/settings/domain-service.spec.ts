/*
 * Checks the four base addresses in a browser, in a native app, and in a native app with empty
 * addresses, which falls back to the relative ones and the instance parameter.
 */
import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { AppSettings } from './app-settings';
import { DomainService } from './domain-service';

describe('DomainService', () => {
  const SITE = 'https://korvan.example';

  it.each([
    ['a browser', SITE, true, ['/vudo', '/restapi', '', `${SITE}/face`]],
    ['the native app', SITE, false, [`${SITE}/vudo`, `${SITE}/restapi`, `${SITE}/m/`, `${SITE}/face`]],
    ['a native app built without addresses', '', false, ['/vudo', '/restapi', '', 'https://skins.example']],
  ])('returns the addresses for %s', (_, site, isBrowser, addresses) => {
    const domain = TestBed.inject(DomainService);
    // An empty site keeps all four addresses empty instead of turning them into bare paths such as
    // "/vudo", which would count as set.
    const [vudo, mobile, rest, face] = ['/vudo', '/m/', '/restapi', '/face'].map(
      (path) => site && site + path,
    );
    domain.init(vudo!, mobile!, rest!, face!, isBrowser);
    Object.assign(TestBed.inject(AppSettings), {
      baseUrl: '',
      properties: { context: 'vudo', context_vudo2: 'restapi' },
      icParams: { vudo2FaceUrl: 'https://skins.example' },
    });
    expect([
      domain.getAddress(),
      domain.getRestApiAddress(),
      domain.getVudo2Address(),
      domain.getFaceAddress(),
    ]).toEqual(addresses);
  });
});

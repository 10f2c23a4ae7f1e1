/*
 * Tests which address the community page shows for a language, ticket and session, and that
 * leaving the page clears it. `open` creates the page with stubbed services, and the tests call
 * the Ionic lifecycle methods themselves, since no router does it here.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { UserInfoService } from '../../../core/user/user-info-service';
import { TiketVeloraPage } from './tiket-velora-page';

function open(
  language: string,
  { ticketId = '', token = null as string | null, url = 'https://c.example/' },
) {
  const queryParamMap = convertToParamMap({ ticketId });
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { queryParamMap } } },
      { provide: TranslateService, useValue: { getCurrentLang: () => language } },
      { provide: AuthStateService, useValue: { getToken: () => token } },
      { provide: UserInfoService, useValue: { getIUserInfo: async () => ({ uuid: 'u 1' }) } },
    ],
  });
  // With an empty template the frame is not created, so only the page's own logic runs.
  TestBed.overrideComponent(TiketVeloraPage, { set: { template: '', imports: [] } });
  TestBed.inject(AppSettings).icParams = { ticketVeloraSocialUrl: url };
  const page = TestBed.createComponent(TiketVeloraPage).componentInstance;
  // Brackets give access to the protected signal, and the function reads its value anew at each
  // call.
  return { page, shown: () => page['address']() };
}

it.each([
  ['sr_ME', { ticketId: '12345' }, 'https://c.example/?locale=sr&ticketId=12345'],
  ['en', { token: 't&1' }, 'https://c.example/?locale=en&sessionId=t%261&userUuid=u%201'],
  ['mk', { url: '' }, null],
])('opens the community in the language %s with %o', async (language, given, address) => {
  const { page, shown } = open(language, given);
  await page.ionViewWillEnter();
  expect(shown()).toBe(address);
});

it('does not pass on the session if the user has left the page in the meantime', async () => {
  const { page, shown } = open('en', { token: 't' });
  // Not awaited yet: the method runs up to its wait for the user data, so the guest address is
  // already set and the page can be left before the session arrives.
  const entering = page.ionViewWillEnter();
  expect(shown()).toBe('https://c.example/?locale=en');
  page.ionViewWillLeave();
  await entering;
  expect([shown(), page['session']()]).toEqual([null, null]);
});

import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Modals } from '../../core/overlays/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AccessControlService } from '../../core/start/access-control-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { BlockedAccessPage } from './blocked-access-page';

describe('BlockedAccessPage', () => {
  const replaceState = vi.fn();

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: Location, useValue: { replaceState } },
        { provide: Modals, useValue: {} },
      ],
    });
  });

  it.each([
    [{ reason: 'DEVICE_BLOCKED' }, 'on your device.', undefined],
    [{ reason: 'COUNTRY_BLOCKED' }, 'in your country.', undefined],
    [{ reason: 'COUNTRY_BLOCKED', redirectUrl: 'https://site.example/no' }, '', 'https://site.example/no'],
    [{ reason: 'COUNTRY_BLOCKED', redirectUrl: 'javascript:alert(1)' }, 'in your country.', undefined],
  ] as const)(
    'for %j shows the reason, or the page to which the platform redirects',
    async (refusal, reason, framed) => {
      const fixture = TestBed.createComponent(BlockedAccessPage);
      const page: HTMLElement = fixture.nativeElement;
      await fixture.whenStable();
      expect(page.querySelector('qz-loading-spinner')).not.toBeNull();

      const access = TestBed.inject(AccessControlService);
      access.setRestrictAccessData({ message: 'Not here.', ...refusal });
      access.setRestrictAccessData({ message: 'Later news', reason: 'DEVICE_BLOCKED' });
      await fixture.whenStable();
      expect(page.querySelector('iframe')?.src).toBe(framed);
      expect(page.textContent).toContain(framed ? '' : 'Not here.');
      expect(page.textContent).toContain(reason);
      expect(replaceState).toHaveBeenLastCalledWith(`/${AppNavigationRoutes.HOME}`);
    },
  );
});

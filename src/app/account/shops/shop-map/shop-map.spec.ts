import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { NEVER, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { GeolocationService } from '../../../core/device/geolocation-service';
import { PlatformService } from '../../../core/device/platform-service';
import { GoogleMapsService } from '../google-maps-service';
import { ShopMap } from './shop-map';

it('does not start the permission checks if the page is closed before the position is known', async () => {
  const position = Promise.withResolvers<object>();
  const geolocation = { requestPermission: async () => true, getCurrentLocation: () => position.promise };
  const maps = {
    startChecker: vi.fn(),
    cancelChecker: vi.fn(),
    getLocationStatusChanged: () => NEVER,
    isMapInitializedAsObservable: () => of(true),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: GeolocationService, useValue: geolocation },
      { provide: GoogleMapsService, useValue: maps },
      { provide: PlatformService, useValue: { isNative: () => true } },
    ],
  });
  const page = TestBed.createComponent(ShopMap);
  page.componentRef.setInput('isMain', true);
  await page.whenStable();
  page.destroy();
  position.resolve({ coords: {} });
  await new Promise((resolve) => setTimeout(resolve));
  expect([maps.startChecker.mock.calls, maps.cancelChecker.mock.calls]).toEqual([[], [[]]]);
});

import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { NEVER, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { GeolocationService } from '../../../core/device/geolocation-service';
import { PlatformService } from '../../../core/device/platform-service';
import { GoogleMapsService } from '../google-maps-service';
import { ShopMap } from './shop-map';

async function open(isMain: boolean) {
  const position = Promise.withResolvers<object>();
  const getCurrentLocation = vi.fn(() => position.promise);
  const maps = {
    startChecker: vi.fn(),
    cancelChecker: vi.fn(),
    getLocationStatusChanged: () => NEVER,
    isMapInitializedAsObservable: () => of(true),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: GeolocationService, useValue: { requestPermission: async () => true, getCurrentLocation } },
      { provide: GoogleMapsService, useValue: maps },
      { provide: PlatformService, useValue: { isNative: () => true } },
    ],
  });
  const page = TestBed.createComponent(ShopMap);
  page.componentRef.setInput('isMain', isMain);
  await page.whenStable();
  return { getCurrentLocation, maps, page, position };
}

it('does not start the permission checks if the page is closed before the position is known', async () => {
  const { maps, page, position } = await open(true);
  page.destroy();
  position.resolve({ coords: {} });
  await new Promise((resolve) => setTimeout(resolve));
  expect([maps.startChecker.mock.calls, maps.cancelChecker.mock.calls]).toEqual([[], [[]]]);
});

it.each([
  ['accepts a position from the last minute on the map page', true, 60_000],
  ['determines the position anew for a withdrawal', false, 0],
])('%s', async (_, isMain, maximumAge) => {
  const { getCurrentLocation } = await open(isMain);
  expect(getCurrentLocation).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ maximumAge }));
});

import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GeolocationService } from '../../core/device/geolocation-service';
import { PlatformService } from '../../core/device/platform-service';
import { GoogleMapsService } from './google-maps-service';

let isPermitted = true;
let maps: GoogleMapsService;

beforeEach(() => {
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [
      { provide: GeolocationService, useValue: { requestPermission: async () => isPermitted } },
      { provide: PlatformService, useValue: { isNative: () => true } },
    ],
  });
  maps = TestBed.inject(GoogleMapsService);
});

afterEach(() => vi.useRealTimers());

it.each([
  ['KORVAN Bet', true],
  ['Van der Kor', true],
  ['Kor bar', false],
])('recognises "%s" as a shop of the operator: %s', (name, isOwn) => {
  expect(maps.isValidLocation(['Korvan', 'Kor Van'], { name })).toBe(isOwn);
});

it('reports when the location permission is lost, and when it is back', async () => {
  const statuses: boolean[] = [];
  maps.getLocationStatusChanged().subscribe((status) => statuses.push(status));
  maps.startChecker();
  for (isPermitted of [true, false, false, true]) await vi.advanceTimersByTimeAsync(5000);
  expect(statuses).toEqual([false, true]);
  maps.cancelChecker();
  isPermitted = false;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(statuses).toEqual([false, true]);
});

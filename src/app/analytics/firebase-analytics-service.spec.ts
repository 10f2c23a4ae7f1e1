/*
 * Checks that analytics events reach the Firebase service only on a native platform, and how a
 * record becomes a name with parameters. A Subject stands in for the app's event stream, so a test
 * decides when an event occurs.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PlatformService } from '../core/device/platform-service';
import { type AnalyticsRecord, Ga4EcommerceEvent, Ga4Event } from './analytics-events';
import { FirebaseAnalyticsService, normalizeEvent } from './firebase-analytics-service';
import { GoogleAnalyticsService } from './google-analytics-service';

describe('FirebaseAnalyticsService', () => {
  let events: Subject<AnalyticsRecord>;
  // The fake platform reads this when asked, so a test can set it after the providers are
  // configured.
  let isNative: boolean;

  beforeEach(() => {
    events = new Subject();
    TestBed.configureTestingModule({
      providers: [
        { provide: PlatformService, useValue: { isNative: () => isNative } },
        { provide: GoogleAnalyticsService, useValue: { getEventsDispatched: () => events } },
      ],
    });
  });

  it.each([
    [true, 1],
    [false, 0],
  ])('forwards every event once, but only in the app (app: %s)', (native, times) => {
    isNative = native;
    const service = TestBed.inject(FirebaseAnalyticsService);
    // Keeps the native plugin from being imported. It must return a promise, because the
    // subscriber calls catch() on the result.
    const logEvent = vi.spyOn(service, 'logEvent').mockResolvedValue();
    service.initialize();
    // A second subscription left open beside the first would log the event twice.
    service.initialize();
    events.next(new Ga4Event('login', 'email'));
    expect(logEvent).toHaveBeenCalledTimes(times);
  });

  it('uses the ecommerce data of a purchase as parameters, and all fields of other events', () => {
    const login = new Ga4Event('login', 'email', { user_id: 'u1' });
    expect(normalizeEvent(login)).toEqual({ name: 'login', params: { ...login } });
    expect(normalizeEvent(login).params['event']).toBe('login');

    // The user ID is passed outside the ecommerce data and must not appear among the parameters.
    const purchase = new Ga4EcommerceEvent('purchase', { value: 5 }, { user_id: 'u1' });
    expect(normalizeEvent(purchase)).toEqual({ name: 'purchase', params: { value: 5 } });
  });
});

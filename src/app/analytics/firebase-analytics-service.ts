/*
 * Subscribes to the stream of dispatched analytics events and logs each record through the
 * Capacitor Firebase plugin. A record is first reduced to a name and plain parameters. On other
 * platforms initialization ends early and nothing is forwarded.
 */
import { Service, inject } from '@angular/core';
import type { Subscription } from 'rxjs';
import { PlatformService } from '../core/device/platform-service';
import { type AnalyticsRecord, Ga4EcommerceEvent } from './analytics-events';
import { GoogleAnalyticsService } from './google-analytics-service';

export interface NativeEvent {
  readonly name: string;
  readonly params: Record<string, unknown>;
}

export function normalizeEvent(record: AnalyticsRecord): NativeEvent {
  const name = String((record as { event?: unknown }).event);
  // The spread makes a plain copy, detached from the event's class.
  return { name, params: { ...(record instanceof Ga4EcommerceEvent ? record.ecommerce : record) } };
}

/** Forwards all analytics events of the native app to the analytics SDK of the device. */
@Service()
export class FirebaseAnalyticsService {
  private readonly platform = inject(PlatformService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private events: Subscription | undefined;

  initialize(): void {
    if (!this.platform.isNative()) return;
    // Drops the earlier subscription, so repeated initialization doesn't log events twice.
    this.events?.unsubscribe();
    this.events = this.analytics.getEventsDispatched().subscribe((record) => {
      // Catching here keeps a failed import or call from becoming an unhandled rejection; later
      // events are still logged.
      this.logEvent(record).catch((error) => console.warn('Could not log an event in Firebase:', error));
    });
  }

  async logEvent(record: AnalyticsRecord): Promise<void> {
    // Imported on first use, so the plugin isn't loaded where no event is logged.
    const { FirebaseAnalytics } = await import('@capacitor-firebase/analytics');
    await FirebaseAnalytics.logEvent(normalizeEvent(record));
  }
}

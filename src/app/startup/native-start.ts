import { Service, inject } from '@angular/core';
import { FcmService } from '../account/notifications/fcm-service';
import { NotificationService } from '../account/notifications/notification-service';
import { AppsFlyerService } from '../analytics/apps-flyer-service';
import { FirebaseAnalyticsService } from '../analytics/firebase-analytics-service';
import { StatusBarService } from '../core/device/status-bar-service';
import { runInTurn } from './run-steps';

/** What the native app starts besides the feeds; a browser never downloads it. */
@Service()
export class NativeStart {
  private readonly appsFlyer = inject(AppsFlyerService);
  private readonly deviceAnalytics = inject(FirebaseAnalyticsService);
  private readonly fcm = inject(FcmService);
  private readonly notifications = inject(NotificationService);
  private readonly statusBar = inject(StatusBarService);

  run(): Promise<void> {
    return runInTurn([
      () => this.statusBar.setStyle({ style: 'DARK' }),
      () => this.statusBar.setBackgroundColor({ color: '#06402d' }),
      () => this.deviceAnalytics.initialize(),
      () => this.fcm.onNotificationsInit(),
      () => this.appsFlyer.initialize(this.notifications.getDepositMessageAsObservable()),
    ]);
  }
}

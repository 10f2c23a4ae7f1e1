import { Service, inject } from '@angular/core';
import { NotificationService } from '../account/notifications/notification-service';
import { FcmService } from '../account/push-messages/fcm-service';
import { AppsFlyerService } from '../analytics/apps-flyer-service';
import { FirebaseAnalyticsService } from '../analytics/firebase-analytics-service';
import { InstallSourceInfoService } from '../core/app-update/install-source-info-service';
import { VersionService } from '../core/app-update/version-service';
import { PlatformService } from '../core/device/platform-service';
import { StatusBarService } from '../core/device/status-bar-service';
import { runSequentially } from './run-steps';

/** Starts the services that only the native app needs. Browsers never download this. */
@Service()
export class NativeStart {
  private readonly appsFlyer = inject(AppsFlyerService);
  private readonly deviceAnalytics = inject(FirebaseAnalyticsService);
  private readonly fcm = inject(FcmService);
  private readonly installSource = inject(InstallSourceInfoService);
  private readonly notifications = inject(NotificationService);
  private readonly platform = inject(PlatformService);
  private readonly statusBar = inject(StatusBarService);
  private readonly versions = inject(VersionService);

  run(): Promise<void> {
    return runSequentially([
      () => this.statusBar.setStyle({ style: 'DARK' }),
      () => this.statusBar.setBackgroundColor({ color: '#06402d' }),
      () => this.deviceAnalytics.initialize(),
      () => this.fcm.onNotificationsInit(),
      () => this.appsFlyer.initialize(this.notifications.getDepositMessageAsObservable()),
      () => this.platform.isPlatformAndroid() && this.lookForNewVersion(),
    ]);
  }

  private lookForNewVersion(): Promise<void> {
    this.versions.init();
    return this.installSource.init();
  }
}

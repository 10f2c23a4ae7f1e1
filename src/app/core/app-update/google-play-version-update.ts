import { Service, inject } from '@angular/core';
import {
  AppUpdate,
  AppUpdateResultCode,
  FlexibleUpdateInstallStatus,
  type FlexibleUpdateState,
} from '@capawesome/capacitor-app-update';
import { BehaviorSubject } from 'rxjs';
import { Modals } from '../overlays/modals';
import { AppSettings } from '../settings/app-settings';
import { isOlderThan } from './alert-version-update';
import { InstallSourceInfoService } from './install-source-info-service';
import { NewVersionAlert } from './new-version-alert';

/**
 * Updates an app from Google Play through the store: immediately, in the background, or on the app's store page.
 */
@Service()
export class GooglePlayVersionUpdate {
  private readonly modals = inject(Modals);
  private readonly newVersion = inject(NewVersionAlert);
  private readonly settings = inject(AppSettings);
  private readonly source = inject(InstallSourceInfoService);
  private readonly bytesDownloaded = new BehaviorSubject(0);
  private progress: Promise<HTMLIonModalElement> | undefined;

  async updateVersion(): Promise<void> {
    const { properties } = this.settings;
    if (!this.source.isUpdateAvailable()) return;
    if (properties?.['openStore']) return AppUpdate.openAppStore();
    const mustUpdate = isOlderThan(properties?.['googlePlayMustUpdateVersion']);
    if (mustUpdate && this.source.isImmediateUpdateAllowed()) return this.immediateUpdate();
    if (this.source.isFlexibleUpdateAllowed()) return this.flexibleUpdate();
    return AppUpdate.openAppStore();
  }

  private async immediateUpdate(): Promise<void> {
    const { code } = await AppUpdate.performImmediateUpdate();
    if (code === AppUpdateResultCode.CANCELED)
      await this.newVersion.open(true, () => void this.immediateUpdate());
    await this.source.pollAppUpdateInfo();
  }

  private async flexibleUpdate(): Promise<void> {
    await AppUpdate.addListener('onFlexibleUpdateStateChange', (state) => void this.handleUpdateState(state));
    await AppUpdate.startFlexibleUpdate();
    await this.source.pollAppUpdateInfo();
  }

  private async handleUpdateState(state: FlexibleUpdateState): Promise<void> {
    const { installStatus, bytesDownloaded = 0, totalBytesToDownload = 0 } = state;
    this.bytesDownloaded.next(bytesDownloaded);
    if (installStatus === FlexibleUpdateInstallStatus.DOWNLOADING && totalBytesToDownload) {
      this.progress ??= this.showProgress(totalBytesToDownload);
    }
    if (installStatus === FlexibleUpdateInstallStatus.DOWNLOADED) {
      await AppUpdate.completeFlexibleUpdate().finally(() => this.hideProgress());
      await this.source.pollAppUpdateInfo();
    }
    if (
      installStatus === FlexibleUpdateInstallStatus.FAILED ||
      installStatus === FlexibleUpdateInstallStatus.CANCELED
    ) {
      await this.hideProgress();
    }
  }

  private async showProgress(totalBytesToDownload: number): Promise<HTMLIonModalElement> {
    const { DownloadModal } = await import('./download-modal/download-modal');
    const modal = await this.modals.create({
      component: DownloadModal,
      componentProps: { totalBytesToDownload, bytesDownloaded: this.bytesDownloaded },
      cssClass: 'download-modal',
    });
    await modal.present();
    return modal;
  }

  private async hideProgress(): Promise<void> {
    const progress = this.progress;
    this.progress = undefined;
    await (await progress)?.dismiss();
  }
}

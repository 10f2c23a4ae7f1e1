import { Service } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { AppUpdate, AppUpdateAvailability, type AppUpdateInfo } from '@capawesome/capacitor-app-update';
import { type Observable, Subject } from 'rxjs';

export const InstallSource = { GOOGLE_PLAY: 'com.android.vending' } as const;

/** Our own plugin in `native/`. Not available in a browser. */
const InstallSourcePlugin = registerPlugin<{
  getInstallSource(): Promise<{ readonly InstallerPackageName: string | null }>;
}>('InstallSourcePlugin');

/** Tells whether the app was installed from Google Play, and which updates the store has for it. */
@Service()
export class InstallSourceInfoService {
  private readonly installOriginReady = new Subject<true>();
  private isFromStore = false;
  private updateInfo: AppUpdateInfo | null = null;

  /** If the install source is unknown, the app counts as not installed from the store. */
  async init(): Promise<void> {
    try {
      const { InstallerPackageName } = await InstallSourcePlugin.getInstallSource();
      this.isFromStore = InstallerPackageName === InstallSource.GOOGLE_PLAY;
      if (this.isFromStore) await this.pollAppUpdateInfo();
    } catch (error) {
      console.warn('Could not find out where the app was installed from:', error);
    }
    this.installOriginReady.next(true);
  }

  async pollAppUpdateInfo(): Promise<void> {
    this.updateInfo = await AppUpdate.getAppUpdateInfo();
  }

  /** Emits only once. Subscribe before `init()`. */
  getInstallOriginReady(): Observable<true> {
    return this.installOriginReady.asObservable();
  }

  isInstalledFromPlayStore(): boolean {
    return this.isFromStore;
  }

  isUpdateAvailable(): boolean {
    return this.updateInfo?.updateAvailability === AppUpdateAvailability.UPDATE_AVAILABLE;
  }

  isImmediateUpdateAllowed(): boolean {
    return !!this.updateInfo?.immediateUpdateAllowed;
  }

  isFlexibleUpdateAllowed(): boolean {
    return !!this.updateInfo?.flexibleUpdateAllowed;
  }
}

import { type PluginListenerHandle, registerPlugin } from '@capacitor/core';

/** Plugin of the native app. Not available in a browser. */
export const InstallSourcePlugin = registerPlugin<{
  getInstallSource(): Promise<{ readonly InstallerPackageName: string | null }>;
}>('InstallSourcePlugin');

export interface AppUpdateInfo {
  readonly updateAvailability: number;
  readonly immediateUpdateAllowed?: boolean;
  readonly flexibleUpdateAllowed?: boolean;
}

export const UPDATE_AVAILABLE = 2;

export interface UpdateResult {
  readonly code: number;
}

export const UPDATE_CANCELED = 1;

export interface FlexibleUpdateState {
  readonly installStatus: number;
  readonly bytesDownloaded?: number;
  readonly totalBytesToDownload?: number;
}

export const INSTALL_STATUS = { DOWNLOADING: 2, FAILED: 5, CANCELED: 6, DOWNLOADED: 11 } as const;

/** Google Play's updates for apps that were installed from it. */
export const AppUpdate = registerPlugin<{
  getAppUpdateInfo(): Promise<AppUpdateInfo>;
  openAppStore(): Promise<void>;
  performImmediateUpdate(): Promise<UpdateResult>;
  startFlexibleUpdate(): Promise<UpdateResult>;
  completeFlexibleUpdate(): Promise<void>;
  addListener(
    event: 'onFlexibleUpdateStateChange',
    listener: (state: FlexibleUpdateState) => void,
  ): Promise<PluginListenerHandle>;
}>('AppUpdate');

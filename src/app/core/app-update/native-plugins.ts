import { type PluginListenerHandle, registerPlugin } from '@capacitor/core';

/** What the shell of the device app does for its page; there is nothing of it in a browser. */
export const InstallSourcePlugin = registerPlugin<{
  getInstallSource(): Promise<{ readonly InstallerPackageName: string | null }>;
}>('InstallSourcePlugin');

export interface AppUpdateInfo {
  readonly updateAvailability: number;
  readonly immediateUpdateAllowed?: boolean;
  readonly flexibleUpdateAllowed?: boolean;
}

export const UPDATE_AVAILABLE = 2;

/** How an update flow ended. */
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

/** The store's own updates of an app that came from it. */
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

import { Injector, Service, inject } from '@angular/core';
import { AlertVersionUpdate } from './alert-version-update';
import { GooglePlayVersionUpdate } from './google-play-version-update';
import { InstallSourceInfoService } from './install-source-info-service';

/** Looks for a newer version of the app, once it is known where this one came from. */
@Service()
export class VersionService {
  private readonly injector = inject(Injector);
  private readonly source = inject(InstallSourceInfoService);

  /** To be called before the source is read, which is told only once. */
  init(): void {
    this.source.getInstallOriginReady().subscribe(() => void this.updateVersion());
  }

  private async updateVersion(): Promise<void> {
    const way = this.source.isInstalledFromPlayStore() ? GooglePlayVersionUpdate : AlertVersionUpdate;
    try {
      await this.injector.get<GooglePlayVersionUpdate | AlertVersionUpdate>(way).updateVersion();
    } catch (error) {
      console.warn('The app was not updated:', error);
    }
  }
}

import { Injector, Service, inject } from '@angular/core';
import { AlertVersionUpdate } from './alert-version-update';
import { GooglePlayVersionUpdate } from './google-play-version-update';
import { InstallSourceInfoService } from './install-source-info-service';

/** Checks for a newer version of the app once its install source is known. */
@Service()
export class VersionService {
  private readonly injector = inject(Injector);
  private readonly source = inject(InstallSourceInfoService);

  /** Call this before `InstallSourceInfoService.init()`, which emits only once. */
  init(): void {
    this.source.getInstallOriginReady().subscribe(() => void this.updateVersion());
  }

  private async updateVersion(): Promise<void> {
    const updateService = this.source.isInstalledFromPlayStore()
      ? GooglePlayVersionUpdate
      : AlertVersionUpdate;
    try {
      await this.injector.get<GooglePlayVersionUpdate | AlertVersionUpdate>(updateService).updateVersion();
    } catch (error) {
      console.warn('Could not update the app:', error);
    }
  }
}

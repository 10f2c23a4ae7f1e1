import { Service, inject } from '@angular/core';
import { AppVersion } from '../core/device/app-version';
import { PlatformService } from '../core/device/platform-service';
import { type ClientVersion, type VersionInfoService } from '../core/session/version-info-service';
import { AppSettings } from '../core/settings/app-settings';
import { ViewTypeService } from '../core/view-type/view-type-service';

@Service()
export class ClientVersionInfo implements VersionInfoService {
  private readonly platform = inject(PlatformService);
  private readonly settings = inject(AppSettings);
  private readonly viewType = inject(ViewTypeService);

  getClientVersion(): ClientVersion {
    if (this.platform.isPlatformAndroid()) return { key: 'androidVersion', value: AppVersion };
    if (this.platform.isPlatformIos()) return { key: 'iosVersion', value: AppVersion };
    const isMobile = this.platform.isNative() || this.viewType.isViewTypeMobile();
    const key = isMobile ? 'mobileVersion' : 'desktopVersion';
    return { key, value: this.settings.properties?.version ?? '' };
  }

  getClientPlatform(): string {
    return this.platform.getClientPlatform();
  }

  isDevice(): boolean {
    return this.platform.isMobileDevice();
  }

  isApplication(): boolean {
    return this.platform.isNative();
  }
}

import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { AppVersion } from '../device/app-version';
import { InAppBrowserService } from '../device/in-app-browser-service';
import { PlatformService } from '../device/platform-service';
import { compareVersions } from '../device/version-order';
import { OverlayService } from '../overlays/overlay-service';
import { AppSettings } from '../settings/app-settings';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
import { NewVersionAlert } from './new-version-alert';

/** Key of the parameter VUDO2_ANDROID_VERSION in pushed changes. */
const LATEST_VERSION_KEY = 1944;

/**
 * Updates an app that was not installed from a store: the platform names the latest version, which the user
 * downloads from a web page.
 */
@Service()
export class AlertVersionUpdate {
  private readonly browser = inject(InAppBrowserService);
  private readonly newVersion = inject(NewVersionAlert);
  private readonly overlays = inject(OverlayService);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly platform = inject(PlatformService);
  private readonly settings = inject(AppSettings);
  private readonly translate = inject(TranslateService);

  updateVersion(): void {
    const latest = this.parameters.getParameterValue<string>('VUDO2_ANDROID_VERSION');
    if (!latest) return;
    this.checkForNewVersion(latest);
    this.parametersService.updates().subscribe(({ key, value }) => {
      if (Number(key) === LATEST_VERSION_KEY) this.checkForNewVersion(value);
    });
  }

  private checkForNewVersion(latest: string): void {
    const mustUpdate = isOlderThan(this.settings.properties?.['minVersion']);
    if (mustUpdate || isOlderThan(latest)) {
      void this.newVersion.open(mustUpdate, () => this.openDownloadPage());
    }
  }

  /** Opens the download page and blocks the app, so that the user starts nothing new in the old version. */
  private openDownloadPage(): void {
    const isIos = this.platform.isPlatformIos();
    const address = this.parameters.getIcParameterValue(isIos ? 'newVersionUrlIOS' : 'newVersionUrlAndroid');
    if (!address) return console.error('No download address is configured for the new version');
    this.browser.openExternalLinkInDefaultBrowser(address);
    void this.overlays.loading({ message: this.translate.instant('global.please_wait') });
  }
}

export const isOlderThan = (version: unknown) =>
  !!version && compareVersions(AppVersion, String(version)) < 0;

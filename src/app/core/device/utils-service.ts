import { DOCUMENT, Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { ClientVersion } from '../session/version-info-service';
import { AppSettings } from '../settings/app-settings';
import { UtilService } from '../texts/util-service';
import { ViewTypeService } from '../view-type/view-type-service';
import { AppVersion } from './app-version';
import { enterFullscreen, fullscreenElement, leaveFullscreen } from './fullscreen';
import { PlatformInfo } from './platform-info';
import { compareVersions } from './version-order';

/**
 * Tells where the app runs, according to Ionic, which reports iOS and Android in a phone's browser, too. Also
 * has small device functions for components.
 */
@Service()
export class UtilsService extends PlatformInfo {
  private readonly platform = inject(Platform);
  private readonly document = inject(DOCUMENT);
  private readonly settings = inject(AppSettings);
  private readonly viewType = inject(ViewTypeService);
  private readonly texts = inject(UtilService);

  isNative(): boolean {
    return this.platform.is('capacitor');
  }

  isPlatformIos(): boolean {
    return this.platform.is('ios') || this.platform.is('iphone') || this.platform.is('ipad');
  }

  isPlatformAndroid(): boolean {
    return this.platform.is('android');
  }

  isPWA(): boolean {
    return this.platform.is('pwa');
  }

  /** Selects the whole text of the tapped field. */
  selectAll(event: Event): void {
    const field = event.target as HTMLInputElement | HTMLTextAreaElement;
    // iOS needs a selection range, which number fields don't have.
    if (this.isPlatformIos() && field.selectionStart !== null) field.setSelectionRange(0, 9999);
    else field.select();
  }

  getDateStr(time: number): string {
    return this.texts.getDateStr(time);
  }

  compareVersion(a: string, b: string): 1 | 0 | -1 {
    return compareVersions(a, b);
  }

  /** Device type in image requests: D for the desktop view, MD for the native app, M for browsers. */
  getDeviceType(): 'D' | 'MD' | 'M' {
    if (this.viewType.getViewTypeValueForFeature('images') === 'DESKTOP') return 'D';
    return this.isNative() ? 'MD' : 'M';
  }

  /** Unlike `VersionInfoService`, returns `mobileVersion` for all browsers. */
  getClientVersion(): ClientVersion {
    const platform = this.getClientPlatform();
    if (platform === 'Android') return { key: 'androidVersion', value: AppVersion };
    if (platform === 'IOS') return { key: 'iosVersion', value: AppVersion };
    return { key: 'mobileVersion', value: this.settings.properties?.version ?? '' };
  }

  openFullscreen(): Promise<void> {
    return enterFullscreen(this.document);
  }

  closeFullscreen(): Promise<void> {
    return leaveFullscreen(this.document);
  }

  isFullScreen(): Element | null {
    return fullscreenElement(this.document);
  }
}

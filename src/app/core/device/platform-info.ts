import { isIPad, isMobileUserAgent } from './user-agent';

/**
 * Derives facts about the device from three basic ones. The native runtime and Ionic determine these
 * differently: in a phone's browser, only Ionic reports iOS or Android.
 */
export abstract class PlatformInfo {
  abstract isNative(): boolean;
  abstract isPlatformIos(): boolean;
  abstract isPlatformAndroid(): boolean;

  isMobileDevice(): boolean {
    return isMobileUserAgent(navigator.userAgent);
  }

  isDeviceIPad(): boolean {
    return isIPad(navigator.userAgent);
  }

  isPlatformDesktop(): boolean {
    return !this.isNative() && !this.isMobileDevice();
  }

  isPlatformMobileBrowser(): boolean {
    return !this.isNative() && this.isMobileDevice();
  }

  getClientPlatform(): 'Android' | 'IOS' | 'Unknown' | 'Browser' {
    if (!this.isNative()) return 'Browser';
    if (this.isPlatformAndroid()) return 'Android';
    return this.isPlatformIos() ? 'IOS' : 'Unknown';
  }
}

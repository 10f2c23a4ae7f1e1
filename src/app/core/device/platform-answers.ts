import { isIPad, isMobileUserAgent } from './user-agent';

/**
 * What can be said of the device once three answers are known. The native runtime and the screen
 * toolkit each give their own: in a phone's browser only the toolkit speaks of ios or android.
 */
export abstract class PlatformAnswers {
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

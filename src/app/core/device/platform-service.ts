import { Service, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Platform } from '@ionic/angular/platform';
import { type Observable, ReplaySubject } from 'rxjs';
import { isIPad, isMobileUserAgent } from './user-agent';

/** Where the app runs, by the native runtime: the answers about ios and android are native only. */
@Service()
export class PlatformService {
  private readonly readySignal = new ReplaySubject<void>(1);

  constructor() {
    void inject(Platform)
      .ready()
      .then(() => this.readySignal.next());
  }

  ready(): Observable<void> {
    return this.readySignal.asObservable();
  }

  isNative(): boolean {
    return Capacitor.isNativePlatform();
  }

  isPlatformIos(): boolean {
    return Capacitor.getPlatform() === 'ios';
  }

  isPlatformAndroid(): boolean {
    return Capacitor.getPlatform() === 'android';
  }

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

import { Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { type Observable, ReplaySubject } from 'rxjs';
import { PlatformInfo } from './platform-info';

/** Set by the native shell before any script runs. Missing in a browser. */
interface NativeWindow {
  readonly Capacitor?: { getPlatform(): string };
}

/** Tells where the app runs, according to the native runtime. Reports iOS and Android only for the native app. */
@Service()
export class PlatformService extends PlatformInfo {
  private readonly readySubject = new ReplaySubject<void>(1);

  constructor() {
    super();
    void inject(Platform)
      .ready()
      .then(() => this.readySubject.next());
  }

  ready(): Observable<void> {
    return this.readySubject.asObservable();
  }

  isNative(): boolean {
    return this.nativePlatform() !== 'web';
  }

  isPlatformIos(): boolean {
    return this.nativePlatform() === 'ios';
  }

  isPlatformAndroid(): boolean {
    return this.nativePlatform() === 'android';
  }

  /** Reads the page's own object, as the Capacitor library is loaded only with the first plugin. */
  private nativePlatform(): string {
    return (window as NativeWindow).Capacitor?.getPlatform() ?? 'web';
  }
}

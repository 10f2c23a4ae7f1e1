import { Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { type Observable, ReplaySubject } from 'rxjs';
import { PlatformAnswers } from './platform-answers';

/** What the native shell puts into its page before anything runs there; a browser has none of it. */
interface NativeWindow {
  readonly Capacitor?: { getPlatform(): string };
}

/** Where the app runs, by the native runtime: the answers about ios and android are native only. */
@Service()
export class PlatformService extends PlatformAnswers {
  private readonly readySignal = new ReplaySubject<void>(1);

  constructor() {
    super();
    void inject(Platform)
      .ready()
      .then(() => this.readySignal.next());
  }

  ready(): Observable<void> {
    return this.readySignal.asObservable();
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

  /** Asked of the page itself: the library that calls the shell is fetched with the first plugin. */
  private nativePlatform(): string {
    return (window as NativeWindow).Capacitor?.getPlatform() ?? 'web';
  }
}

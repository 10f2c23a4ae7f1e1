import { Service, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Platform } from '@ionic/angular/platform';
import { type Observable, ReplaySubject } from 'rxjs';
import { PlatformAnswers } from './platform-answers';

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
    return Capacitor.isNativePlatform();
  }

  isPlatformIos(): boolean {
    return Capacitor.getPlatform() === 'ios';
  }

  isPlatformAndroid(): boolean {
    return Capacitor.getPlatform() === 'android';
  }
}

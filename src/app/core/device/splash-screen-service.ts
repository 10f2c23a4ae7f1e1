import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

interface SplashOptions {
  readonly showDuration?: number;
  readonly autoHide?: boolean;
}

/** Shows and hides the splash screen of the native app. Does nothing in a browser. */
@Service()
export class SplashScreenService {
  private readonly platform = inject(PlatformService);

  async show({ showDuration = 2000, autoHide = true }: SplashOptions = {}): Promise<void> {
    if (!this.platform.isNative()) return;
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.show({ showDuration, autoHide });
  }

  async hide(): Promise<void> {
    if (!this.platform.isNative()) return;
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.hide();
  }
}

import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

/** The values that the native status bar takes. */
export type StatusBarStyle = 'DARK' | 'LIGHT' | 'DEFAULT';
export type StatusBarAnimation = 'NONE' | 'SLIDE' | 'FADE';

const FADE = { animation: 'FADE' as never };

/** The status bar of the native app; a browser has none. */
@Service()
export class StatusBarService {
  private readonly platform = inject(PlatformService);

  async setStyle({ style = 'DEFAULT' }: { readonly style?: StatusBarStyle } = {}): Promise<void> {
    await (await this.statusBar())?.setStyle({ style: style as never });
  }

  async setBackgroundColor({ color }: { readonly color: string }): Promise<void> {
    if (!this.platform.isPlatformIos()) await (await this.statusBar())?.setBackgroundColor({ color });
  }

  async hide(): Promise<void> {
    await (await this.statusBar())?.hide(FADE);
  }

  async show(): Promise<void> {
    await (await this.statusBar())?.show(FADE);
  }

  private async statusBar() {
    return this.platform.isNative() ? (await import('@capacitor/status-bar')).StatusBar : null;
  }
}

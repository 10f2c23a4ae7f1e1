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
    await (await this.plugin())?.StatusBar.setStyle({ style: style as never });
  }

  async setBackgroundColor({ color }: { readonly color: string }): Promise<void> {
    if (!this.platform.isPlatformIos()) await (await this.plugin())?.StatusBar.setBackgroundColor({ color });
  }

  async hide(): Promise<void> {
    await (await this.plugin())?.StatusBar.hide(FADE);
  }

  async show(): Promise<void> {
    await (await this.plugin())?.StatusBar.show(FADE);
  }

  /** Gives the module, not what is in it: a plugin answers to every name, so a promise takes it for a promise. */
  private async plugin() {
    return this.platform.isNative() ? import('@capacitor/status-bar') : null;
  }
}

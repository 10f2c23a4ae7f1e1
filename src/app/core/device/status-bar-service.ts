import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

/** Values of the native status bar. */
export type StatusBarStyle = 'DARK' | 'LIGHT' | 'DEFAULT';
export type StatusBarAnimation = 'NONE' | 'SLIDE' | 'FADE';

const FADE = { animation: 'FADE' as never };

/** Changes the status bar of the native app. Does nothing in a browser. */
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

  /**
   * Returns the module and not the plugin. A plugin has a method for every name, including `then`, so promises
   * would take it for another promise.
   */
  private async plugin() {
    return this.platform.isNative() ? import('@capacitor/status-bar') : null;
  }
}

import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

@Service()
export class ClipboardService {
  private readonly platform = inject(PlatformService);

  /** Rejects where there is no clipboard, as in a browser on an address without https. */
  async writeToClipboard(text: string): Promise<void> {
    if (!this.platform.isNative()) return navigator.clipboard.writeText(text);
    const { Clipboard } = await import('@capacitor/clipboard');
    await Clipboard.write({ string: text });
  }
}

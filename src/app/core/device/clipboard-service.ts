import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

@Service()
export class ClipboardService {
  private readonly platform = inject(PlatformService);

  /** Rejects if there is no clipboard, such as in a browser without HTTPS. */
  async writeToClipboard(text: string): Promise<void> {
    if (!this.platform.isNative()) return navigator.clipboard.writeText(text);
    const { Clipboard } = await import('@capacitor/clipboard');
    await Clipboard.write({ string: text });
  }
}

import { Service, inject } from '@angular/core';
import type { ShareOptions, ShareResult } from '@capacitor/share';
import { PlatformService } from './platform-service';

/** Opens the share sheet of the native app. In a browser, does nothing and returns `null`. */
@Service()
export class ShareService {
  private readonly platform = inject(PlatformService);

  async canShare(): Promise<boolean> {
    if (!this.platform.isNative()) return false;
    const { Share } = await import('@capacitor/share');
    return (await Share.canShare()).value;
  }

  shareUrl(url: string): Promise<ShareResult | null> {
    return this.share({ url });
  }

  shareText(text: string): Promise<ShareResult | null> {
    return this.share({ text });
  }

  private async share(options: ShareOptions): Promise<ShareResult | null> {
    if (!this.platform.isNative()) return null;
    const { Share } = await import('@capacitor/share');
    return Share.share(options);
  }
}

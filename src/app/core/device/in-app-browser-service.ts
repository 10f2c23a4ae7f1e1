import { DOCUMENT, Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { runsScript } from './address-scheme';
import { FrameModal } from './frame-modal';
import { PlatformService } from './platform-service';

/**
 * Opens links that lead out of the app, and publishes each of them before. The addresses come from banners, push
 * messages and parameters, so links that would run a script are refused.
 */
@Service()
export class InAppBrowserService {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly platform = inject(PlatformService);
  private readonly frame = inject(FrameModal);
  private readonly outboundLinks = new Subject<string>();

  getOutboundLinkAsObservable(): Observable<string> {
    return this.outboundLinks.asObservable();
  }

  openExternalLinkInApp(url: string): void {
    if (!this.publishIfSafe(url)) return;
    if (this.platform.isNative()) void openNativeBrowser(url);
    else this.openWindow(url);
  }

  openExternalLinkInDefaultBrowser(url: string): void {
    if (this.publishIfSafe(url)) this.openWindow(url, this.platform.isPlatformIos() ? '_top' : '_blank');
  }

  openExternalLinkInCurrentTab(url: string): void {
    if (this.publishIfSafe(url)) this.window.open(url, '_self');
  }

  async openExternalLinkInModal(url: string | null | undefined): Promise<void> {
    if (this.publishIfSafe(url ?? '')) await this.frame.open(url ?? '');
  }

  private openWindow(url: string, target = '_blank'): void {
    const opened = this.window.open(url, target);
    if (!opened) return;
    // With the feature "noopener", `open` would return no window to focus.
    opened.opener = null;
    opened.focus();
  }

  private publishIfSafe(url: string): boolean {
    if (runsScript(url)) {
      console.warn('Blocked a link that would run a script');
      return false;
    }
    this.outboundLinks.next(url);
    return true;
  }
}

async function openNativeBrowser(url: string): Promise<void> {
  try {
    const { Browser } = await import('@capacitor/browser');
    await Browser.open({ url });
  } catch (error) {
    console.warn('Could not open the in-app browser:', error);
  }
}

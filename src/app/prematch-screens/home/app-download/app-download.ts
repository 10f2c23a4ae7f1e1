import { Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { UtilsService } from '../../../core/device/utils-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';

const CLOSED_KEY = 'dateBannerClosed';
const DOWNLOADED_KEY = 'downloadAppClicked';
const DAY = 24 * 60 * 60 * 1000;

/** Offers the app to users of the site on Android phones. If they close the offer, it stays hidden for a day. */
@Component({
  selector: 'qz-app-download',
  imports: [TranslatePipe],
  template: `
    @if (isShown()) {
      <button
        type="button"
        class="qz-icon-button close icon-close"
        [attr.aria-label]="'global.close' | translate"
        (click)="close()"
      ></button>
      <span>{{ 'home.app_for_device' | translate }}</span>
      <button type="button" class="qz-button qz-main-button" (click)="download()">
        {{ 'home.app_download' | translate }}
      </button>
    }
  `,
  styleUrl: './app-download.css',
  host: { '[hidden]': '!isShown()' },
})
export class AppDownload {
  protected readonly isShown = signal(false);

  private readonly address = inject(ParameterUtils).getIcParameterValue('newVersionUrlAndroid');
  private readonly browser = inject(InAppBrowserService);

  constructor() {
    const device = inject(UtilsService);
    const isAndroidBrowser =
      !device.isNative() && device.isPlatformMobileBrowser() && device.isPlatformAndroid();
    const closedTime = Number(readStorage(CLOSED_KEY));
    const wasClosedRecently = closedTime > 0 && Date.now() - DAY <= closedTime;
    this.isShown.set(
      !!this.address && isAndroidBrowser && readStorage(DOWNLOADED_KEY) !== 'true' && !wasClosedRecently,
    );
  }

  protected close(): void {
    writeStorage(CLOSED_KEY, String(Date.now()));
    this.isShown.set(false);
  }

  protected download(): void {
    writeStorage(DOWNLOADED_KEY, 'true');
    this.isShown.set(false);
    this.browser.openExternalLinkInCurrentTab(this.address!);
  }
}

function readStorage(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

/** If the browser can't store the value, the offer is shown again on the next visit. */
function writeStorage(key: string, value: string): void {
  try {
    localStorage.setItem(key, value);
  } catch (error) {
    console.warn('Could not store that the app download was accepted or closed:', error);
  }
}

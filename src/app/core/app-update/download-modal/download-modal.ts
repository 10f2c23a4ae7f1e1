import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import type { Observable } from 'rxjs';

/** Minimum percentage to show. A shorter bar has no room for its number. */
const MIN_BAR_WIDTH = 20;

/** Shows the download progress of a new app version. */
@Component({
  selector: 'qz-download-modal',
  imports: [AsyncPipe],
  template: `
    <h2>Download progress</h2>
    @let width = widthAt((bytesDownloaded() | async) ?? 0);
    <div class="track">
      <div
        role="progressbar"
        aria-label="Download progress"
        [attr.aria-valuenow]="width"
        [style.width.%]="width"
      >
        {{ width }}%
      </div>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--qz-space-3);
      padding: var(--qz-space-4) var(--qz-space-4) calc(var(--qz-space-6) + env(safe-area-inset-bottom));
    }

    h2 {
      margin: 0;
      font-size: var(--qz-text-large);
    }

    .track {
      overflow: hidden;
      border-radius: 9px;
      background: var(--qz-line);
    }

    .track div {
      box-sizing: border-box;
      padding-inline-end: var(--qz-space-2);
      border-radius: 9px;
      background: var(--qz-link);
      color: var(--qz-surface);
      font-size: var(--qz-text-small);
      font-weight: 700;
      line-height: 18px;
      text-align: end;
    }
  `,
})
export class DownloadModal {
  readonly totalBytesToDownload = input.required<number>();
  readonly bytesDownloaded = input.required<Observable<number>>();

  protected widthAt(bytes: number): number {
    const percent = Math.round((100 * bytes) / this.totalBytesToDownload());
    return Math.min(Math.max(percent, MIN_BAR_WIDTH), 100);
  }
}

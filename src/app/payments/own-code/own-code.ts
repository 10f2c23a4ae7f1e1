import { Component, type ElementRef, inject, input, viewChild } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { ClipboardService } from '../../core/device/clipboard-service';
import { PlatformService } from '../../core/device/platform-service';
import { ShareService } from '../../core/device/share-service';
import { OverlayService } from '../../core/overlays/overlay-service';

/** A code of the user, with a button to copy it and, in the app, one to share it. */
@Component({
  selector: 'qz-own-code',
  imports: [TranslatePipe],
  template: `
    <span>{{ label() }}:</span>
    <output #text>{{ code() }}</output>
    <button type="button" class="qz-button icon-copy" (click)="copy()">
      {{ 'transfer.copy_code' | translate }}
    </button>
    @if (canShare) {
      <button type="button" class="qz-button icon-share" (click)="share()">
        {{ 'global.share' | translate }}
      </button>
    }
  `,
  styleUrl: './own-code.css',
})
export class OwnCode {
  readonly label = input.required<string>();
  readonly code = input.required<string>();

  protected readonly canShare = inject(PlatformService).isNative();
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');
  private readonly clipboard = inject(ClipboardService);
  private readonly overlays = inject(OverlayService);
  private readonly sharing = inject(ShareService);
  private readonly translate = inject(TranslateService);

  protected async copy(): Promise<void> {
    try {
      await this.clipboard.writeToClipboard(this.code());
    } catch {
      // Without a clipboard, select the code so that the user can copy it.
      return getSelection()?.selectAllChildren(this.text().nativeElement);
    }
    const message = this.translate.instant('transfer.code_copied_to_clipboard');
    await this.overlays.toast({ message, duration: 3000 });
  }

  protected async share(): Promise<void> {
    await this.sharing
      .shareText(this.code())
      .catch((error) => console.warn('Could not share the code:', error));
  }
}

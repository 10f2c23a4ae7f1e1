import { DOCUMENT, Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { Modals } from '../../core/overlays/modals';
import { isWebAddress } from '../../core/device/address-scheme';
import { ModalHeader } from '../modal-header/modal-header';

/** Time in ms that the external page has after loading to start listening for messages. */
const SESSION_MESSAGE_DELAY = 1000;

/** Shows an external page in an iframe. Renders nothing if `url` is not a web address. */
@Component({
  selector: 'qz-iframe',
  imports: [ModalHeader],
  templateUrl: './frame.html',
  styleUrl: './frame.css',
})
export class Frame {
  readonly url = input<string | null>();
  readonly hideCloseButton = input(false);
  /** If set, it is sent to the external page together with `userUuid`. */
  readonly sessionId = input<string | null>();
  readonly userUuid = input<string | null>();

  protected readonly address = computed(() => {
    const url = this.url();
    return url && isWebAddress(url) ? new URL(url, this.document.baseURI) : null;
  });
  protected readonly source = computed(() => {
    const address = this.address();
    return address && this.sanitizer.bypassSecurityTrustResourceUrl(address.href);
  });

  private readonly document = inject(DOCUMENT);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly modals = inject(Modals);

  protected close(): void {
    void this.modals.dismiss();
  }

  protected sendSession(frame: HTMLIFrameElement, { origin }: URL): void {
    const sessionId = this.sessionId();
    if (!sessionId) return;
    const message = { sessionId, userUuid: this.userUuid() };
    setTimeout(() => frame.contentWindow?.postMessage(message, origin), SESSION_MESSAGE_DELAY);
  }
}

import { Service, inject } from '@angular/core';
import { type Subscription, fromEvent } from 'rxjs';
import { IframeListenerService } from '../../core/hubs/iframe-listener-service';

/** Makes the frame of one provider's game as high as the game says, and asks again when the window changes. */
@Service()
export class ElbetIframeResizerService {
  private readonly messages = inject(IframeListenerService).getIFrameObservable();
  private frame: HTMLIFrameElement | null = null;
  private iframeElementOrigin = '';
  private ears?: Subscription;

  iFrameResizer(address: string, frame: HTMLIFrameElement): void {
    this.setupElbetPostMessage(new URL(address, location.href).origin, frame);
  }

  setupElbetPostMessage(origin: string, frame: HTMLIFrameElement): void {
    this.clear();
    this.frame = frame;
    this.iframeElementOrigin = origin;
    this.ears = this.messages.subscribe(({ origin: sender, message }) => {
      const { eventName, response } = (message ?? {}) as Record<string, unknown>;
      if (sender !== origin || eventName !== 'game_to_iframe') return;
      if (Number(response) > 0) frame.height = String(response);
    });
    this.ears.add(fromEvent(window, 'resize').subscribe(() => this.iframeToGameMessage()));
  }

  iframeToGameMessage(): void {
    const message = { eventName: 'iframe_to_game' };
    this.frame?.contentWindow?.postMessage(message, this.iframeElementOrigin);
  }

  /** A page that names its frame leaves that of the next one alone. */
  clear(frame = this.frame): void {
    if (frame !== this.frame) return;
    this.ears?.unsubscribe();
    this.frame = null;
  }
}

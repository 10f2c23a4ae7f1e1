import { Service, inject } from '@angular/core';
import { type Subscription, fromEvent } from 'rxjs';
import { IframeListenerService } from '../../core/hubs/iframe-listener-service';

/**
 * Sets the height of an ELBET game's iframe to what the game reports, and asks again when the window is resized.
 */
@Service()
export class ElbetIframeResizerService {
  private readonly messages = inject(IframeListenerService).getIFrameObservable();
  private frame: HTMLIFrameElement | null = null;
  private iframeElementOrigin = '';
  private subscriptions?: Subscription;

  iFrameResizer(address: string, frame: HTMLIFrameElement): void {
    this.setupElbetPostMessage(new URL(address, location.href).origin, frame);
  }

  setupElbetPostMessage(origin: string, frame: HTMLIFrameElement): void {
    this.clear();
    this.frame = frame;
    this.iframeElementOrigin = origin;
    this.subscriptions = this.messages.subscribe(({ origin: sender, message }) => {
      const { eventName, response } = (message ?? {}) as Record<string, unknown>;
      if (sender !== origin || eventName !== 'game_to_iframe') return;
      if (Number(response) > 0) frame.height = String(response);
    });
    this.subscriptions.add(fromEvent(window, 'resize').subscribe(() => this.iframeToGameMessage()));
  }

  iframeToGameMessage(): void {
    const message = { eventName: 'iframe_to_game' };
    this.frame?.contentWindow?.postMessage(message, this.iframeElementOrigin);
  }

  /**
   * Disconnects an iframe. A closing page passes its own, because the next page may have connected another
   * already.
   */
  clear(frame = this.frame): void {
    if (frame !== this.frame) return;
    this.subscriptions?.unsubscribe();
    this.frame = null;
  }
}

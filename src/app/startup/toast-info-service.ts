import { Service, inject } from '@angular/core';
import { filter, throttleTime } from 'rxjs';
import { ToastEventType, type ToastMessage, ToastService } from '../core/hubs/toast-service';
import { OverlayService } from '../core/overlays/overlay-service';
import { escapeHtml } from '../core/overlays/escape-html';

const DEFAULT_DURATION = 2000;
/**
 * Notifications can arrive by the hundred. Each toast stays for at least this many milliseconds before the
 * latest one replaces it.
 */
const MIN_NOTIFICATION_DURATION = 400;
const STYLE_CLASS = 'toast-add-match-to-ticket';

/** Shows toast messages, and those that the user must confirm as an alert. */
@Service()
export class ToastInfoService {
  private readonly toasts = inject(ToastService);
  private readonly overlays = inject(OverlayService);

  initToastMessages(): void {
    const messages = this.toasts.getToastChangedMessageSubject();
    const notifications = messages.pipe(
      filter(({ eventType }) => eventType === ToastEventType.NOTIFICATION),
      throttleTime(MIN_NOTIFICATION_DURATION, undefined, { leading: true, trailing: true }),
    );
    notifications.subscribe((message) => void this.showNotificationToast(message));
    messages.subscribe((message) => {
      if (message.eventType === ToastEventType.TIP_TYPE) void this.showTipInfoToast(message);
      if (message.eventType === ToastEventType.MAX_NUM_OF_MATCHES_ON_TICKET)
        this.openAlert('', message.message);
    });
  }

  async showTipInfoToast({ message, duration, color }: ToastMessage): Promise<void> {
    const options = { duration: duration || DEFAULT_DURATION, color, cssClass: [STYLE_CLASS, 'tip-info'] };
    await this.overlays.toast({ ...options, message, position: 'top' });
  }

  async showNotificationToast({ message, duration, color }: ToastMessage): Promise<void> {
    await this.overlays.toast({
      message: escapeHtml(message),
      duration: duration || DEFAULT_DURATION,
      color,
      cssClass: STYLE_CLASS,
      buttons: [{ text: 'X', role: 'cancel' }],
    });
  }

  openAlert(header: string, text: string): void {
    void this.overlays.alert({ header, subHeader: text });
  }
}

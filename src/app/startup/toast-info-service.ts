import { Service, inject } from '@angular/core';
import { ToastEventType, type ToastMessage, ToastService } from '../core/hubs/toast-service';
import { OverlayService } from '../core/overlays/overlay-service';

const DURATION = 2000;
const STYLE_CLASS = 'toast-add-match-to-ticket';

/** Turns toast requests into toasts, and the one that needs an answer into an alert. */
@Service()
export class ToastInfoService {
  private readonly toasts = inject(ToastService);
  private readonly overlays = inject(OverlayService);

  initToastMessages(): void {
    this.toasts.getToastChangedMessageSubject().subscribe((message) => {
      if (message.eventType === ToastEventType.TIP_TYPE) this.showTipInfoToast(message);
      if (message.eventType === ToastEventType.NOTIFICATION) this.showNotificationToast(message);
      if (message.eventType === ToastEventType.MAX_NUM_OF_MATCHES_ON_TICKET)
        this.openAlert('', message.message);
    });
  }

  showTipInfoToast({ message, duration, color }: ToastMessage): void {
    const look = { duration: duration || DURATION, color, cssClass: STYLE_CLASS };
    void this.overlays.toast({ ...look, message, position: 'top' });
  }

  showNotificationToast({ message, duration, color }: ToastMessage): void {
    const look = { duration: duration || DURATION, color, cssClass: STYLE_CLASS };
    void this.overlays.toast({
      ...look,
      message,
      position: 'bottom',
      buttons: [{ text: 'X', role: 'cancel' }],
    });
  }

  openAlert(header: string, text: string): void {
    void this.overlays.alert({ header, subHeader: text, buttons: [{ text: 'OK', role: 'cancel' }] });
  }
}

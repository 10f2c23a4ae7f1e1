import { Service, inject } from '@angular/core';
import type { AlertOptions, LoadingOptions, ToastOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { safeHtml } from './safe-html';

type PlainText<T> = Omit<T, 'message'> & { readonly message?: string };

/**
 * The one way to open alerts, toasts and loaders. They show markup, and their texts may hold what the
 * platform, a push message or another user wrote, so every message is cleaned on its way in.
 */
@Service()
export class OverlayService {
  private readonly alerts = inject(AlertController);
  private readonly toasts = inject(ToastController);
  private readonly loaders = inject(LoadingController);

  async alert(options: PlainText<AlertOptions>): Promise<HTMLIonAlertElement> {
    const alert = await this.alerts.create(cleaned(options));
    await alert.present();
    return alert;
  }

  async toast(options: PlainText<ToastOptions>): Promise<HTMLIonToastElement> {
    const toast = await this.toasts.create(cleaned(options));
    await toast.present();
    return toast;
  }

  async loading(options: PlainText<LoadingOptions>): Promise<HTMLIonLoadingElement> {
    const loading = await this.loaders.create(cleaned(options));
    await loading.present();
    return loading;
  }
}

/** Headers and buttons are shown as plain text; only the message takes markup. */
function cleaned<T extends { message?: string }>(options: T): T {
  return options.message ? { ...options, message: safeHtml(options.message) } : options;
}

import { Service, inject } from '@angular/core';
import {
  AlertController,
  type AlertOptions,
  LoadingController,
  type LoadingOptions,
  ToastController,
  type ToastOptions,
} from '@ionic/angular';
import { safeHtml } from './safe-html';

/**
 * The one way to open alerts, toasts and loaders. They show markup, and their texts may hold what the
 * platform, a push message or another user wrote, so every text is cleaned on its way in.
 */
@Service()
export class OverlayService {
  private readonly alerts = inject(AlertController);
  private readonly toasts = inject(ToastController);
  private readonly loaders = inject(LoadingController);

  async alert(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const alert = await this.alerts.create(cleaned(options));
    await alert.present();
    return alert;
  }

  async toast(options: ToastOptions): Promise<HTMLIonToastElement> {
    const toast = await this.toasts.create(cleaned(options));
    await toast.present();
    return toast;
  }

  async loading(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    const loading = await this.loaders.create(cleaned(options));
    await loading.present();
    return loading;
  }
}

const TEXTS = ['header', 'subHeader', 'message'];

function cleaned<T extends object>(options: T): T {
  const texts = Object.entries(options).filter(([key, value]) => TEXTS.includes(key) && value != null);
  return { ...options, ...Object.fromEntries(texts.map(([key, value]) => [key, safeHtml(String(value))])) };
}

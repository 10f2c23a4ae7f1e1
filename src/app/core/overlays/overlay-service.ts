import { Injector, Service, inject } from '@angular/core';
import type { AlertOptions, LoadingOptions, ToastOptions } from '@ionic/angular';
import { FirstScreen } from '../start/first-screen';
import { safeHtml } from './safe-html';

type PlainText<T> = Omit<T, 'message'> & { readonly message?: string };

/**
 * The one way to open alerts, toasts and loaders. They show markup, and their texts may hold what the
 * platform, a push message or another user wrote, so every message is cleaned on its way in.
 */
@Service()
export class OverlayService {
  private readonly injector = inject(Injector);

  constructor() {
    // Asked for before they are needed, so that even a lost connection can be told, but behind the first screen.
    inject(FirstScreen)
      .stands()
      .then(() => this.controllers())
      .catch(() => undefined);
  }

  async alert(options: PlainText<AlertOptions>): Promise<HTMLIonAlertElement> {
    const { AlertController } = await this.controllers();
    const alert = await this.injector.get(AlertController).create(cleaned(options));
    await alert.present();
    return alert;
  }

  async toast(options: PlainText<ToastOptions>): Promise<HTMLIonToastElement> {
    const { ToastController } = await this.controllers();
    const toast = await this.injector.get(ToastController).create(cleaned(options));
    await toast.present();
    return toast;
  }

  async loading(options: PlainText<LoadingOptions>): Promise<HTMLIonLoadingElement> {
    const { LoadingController } = await this.controllers();
    const loading = await this.injector.get(LoadingController).create(cleaned(options));
    await loading.present();
    return loading;
  }

  /** A download of their own: the first page opens none. */
  private controllers() {
    return import('./overlay-controllers');
  }
}

/** Headers and buttons are shown as plain text; only the message takes markup. */
function cleaned<T extends { message?: string }>(options: T): T {
  return options.message ? { ...options, message: safeHtml(options.message) } : options;
}

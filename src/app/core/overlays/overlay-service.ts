import { Injector, Service, inject } from '@angular/core';
import type { AlertButton, AlertOptions, LoadingOptions, ToastOptions } from '@ionic/angular';
import { FirstScreen } from '../start/first-screen';
import { safeHtml } from './safe-html';

type PlainText<T> = Omit<T, 'message'> & { readonly message?: string };

export interface Alert extends PlainText<AlertOptions> {
  /**
   * What follows when the user has taken note, so that a tap beside the alert does not close it; one that leaves
   * a choice brings its own buttons.
   */
  readonly answered?: AlertButton['handler'];
}

/**
 * The one way to open alerts, toasts and loaders. They show markup, and their texts may hold what the
 * platform, a push message or another user wrote, so every message is cleaned on its way in.
 */
@Service()
export class OverlayService {
  private readonly injector = inject(Injector);
  /** The last one at each edge of the screen. */
  private readonly toasts = new Map<ToastOptions['position'], HTMLIonToastElement>();

  constructor() {
    // Asked for before they are needed, so that even a lost connection can be told, but behind the first screen.
    inject(FirstScreen)
      .stands()
      .then(() => this.controllers())
      .catch(() => undefined);
  }

  /** Says something and waits for an answer: without buttons of its own, for an "OK". */
  async alert({ answered, ...options }: Alert): Promise<HTMLIonAlertElement> {
    const { AlertController } = await this.controllers();
    const ok: AlertButton = answered ? { text: 'OK', handler: answered } : { text: 'OK', role: 'cancel' };
    const alert = await this.injector
      .get(AlertController)
      .create(named(cleaned({ backdropDismiss: !answered, ...options, buttons: options.buttons ?? [ok] })));
    await alert.present();
    return alert;
  }

  /** Says something that may pass unread. Two at one edge would lie on top of each other: the newest stays. */
  async toast({ position = 'bottom', ...options }: PlainText<ToastOptions>): Promise<HTMLIonToastElement> {
    const { ToastController } = await this.controllers();
    const toast = await this.injector.get(ToastController).create({ ...cleaned(options), position });
    await toast.present();
    void this.toasts.get(position)?.dismiss();
    this.toasts.set(position, toast);
    return toast;
  }

  /** Covers the page until whoever opened it dismisses it. */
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

/** The toolkit takes an alert's name from its headers; one without any is called by what it says. */
function named(options: PlainText<AlertOptions>): PlainText<AlertOptions> {
  const { header, subHeader, message = '', htmlAttributes } = options;
  if (header || subHeader) return options;
  const name = new DOMParser().parseFromString(message, 'text/html').body.textContent;
  return { ...options, htmlAttributes: { 'aria-label': name, ...htmlAttributes } };
}

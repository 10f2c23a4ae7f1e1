import { Injector, Service, inject } from '@angular/core';
import type { AlertButton, AlertOptions, LoadingOptions, ToastOptions } from '@ionic/angular';
import { FirstScreen } from '../start/first-screen';
import { safeHtml } from './safe-html';

type WithStringMessage<T> = Omit<T, 'message'> & { readonly message?: string };

export interface Alert extends WithStringMessage<AlertOptions> {
  /**
   * Called when the user confirms with "OK". The alert can then not be closed by a tap beside it. For an alert
   * with a choice, set `buttons` instead.
   */
  readonly onConfirm?: AlertButton['handler'];
}

/**
 * Opens all alerts, toasts and loaders. They render HTML, and their texts may come from the platform, a push
 * message or another user, so every message is sanitized.
 */
@Service()
export class OverlayService {
  private readonly injector = inject(Injector);
  /** The latest toast at each edge of the screen. */
  private readonly toasts = new Map<ToastOptions['position'], HTMLIonToastElement>();

  constructor() {
    // Load the controllers early, so that even a lost connection can be reported, but only after the first
    // screen.
    inject(FirstScreen)
      .whenShown()
      .then(() => this.controllers())
      .catch(() => undefined);
  }

  /** Shows an alert, by default with an "OK" button. */
  async alert({ onConfirm, buttons, ...options }: Alert): Promise<HTMLIonAlertElement> {
    const { AlertController } = await this.controllers();
    const ok: AlertButton = onConfirm ? { text: 'OK', handler: onConfirm } : { text: 'OK', role: 'cancel' };
    const allOptions = { backdropDismiss: !onConfirm, buttons: buttons ?? [ok], ...sanitized(options) };
    const alert = await this.injector.get(AlertController).create(withAriaLabel(allOptions));
    await alert.present();
    return alert;
  }

  /**
   * Shows a message that the user may miss. It replaces an earlier toast at the same edge, which it would cover.
   */
  async toast({
    position = 'bottom',
    ...options
  }: WithStringMessage<ToastOptions>): Promise<HTMLIonToastElement> {
    const { ToastController } = await this.controllers();
    const toast = await this.injector.get(ToastController).create({ ...sanitized(options), position });
    await toast.present();
    void this.toasts.get(position)?.dismiss();
    this.toasts.set(position, toast);
    return toast;
  }

  /** Blocks the page until the caller dismisses the loader. */
  async loading(options: WithStringMessage<LoadingOptions>): Promise<HTMLIonLoadingElement> {
    const { LoadingController } = await this.controllers();
    const loading = await this.injector.get(LoadingController).create(sanitized(options));
    await loading.present();
    return loading;
  }

  /** Lazy-loaded, as the first page opens no overlay. */
  private controllers() {
    return import('./overlay-controllers');
  }
}

/** Sanitizes the message. Ionic shows headers and buttons as plain text. */
function sanitized<T extends { message?: string }>(options: T): T {
  return options.message ? { ...options, message: safeHtml(options.message) } : options;
}

/** Ionic takes an alert's accessible name from its headers. An alert without headers is named by its message. */
function withAriaLabel(options: WithStringMessage<AlertOptions>): WithStringMessage<AlertOptions> {
  const { header, subHeader, message = '', htmlAttributes } = options;
  if (header || subHeader) return options;
  const name = new DOMParser().parseFromString(message, 'text/html').body.textContent;
  return { ...options, htmlAttributes: { 'aria-label': name, ...htmlAttributes } };
}

import { EnvironmentInjector, Service, createEnvironmentInjector, inject } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import type { ModalController } from '@ionic/angular/modal-controller';
import { reportFailedDialog } from './failed-dialog';

export interface Dialog extends ModalOptions {
  /**
   * The browser's back button closes only the dialog and keeps the page, which may hold a half-filled form.
   * Don't use it for a dialog that leads to another page.
   */
  readonly keepsPage?: boolean;
}

/** Opens dialogs over the page. Ionic's code for them is lazy-loaded, as the first page opens none. */
@Service()
export class Modals {
  private readonly injector = inject(EnvironmentInjector);
  private controller: ModalController | undefined;

  /**
   * Opens a lazy-loaded dialog. Resolves once it is shown, or with `null` if it failed to load and the user was
   * told.
   */
  async open(load: () => Promise<Dialog>): Promise<HTMLIonModalElement | null> {
    try {
      const modal = await this.create(await load());
      await modal.present();
      return modal;
    } catch (error) {
      await reportFailedDialog(this.injector, error);
      return null;
    }
  }

  async create({ keepsPage, ...options }: Dialog): Promise<HTMLIonModalElement> {
    const { addHistoryEntry } = await import('./overlay-controllers');
    const modal = await (await this.loadController()).create(options);
    modal.addEventListener('ionModalWillPresent', () => {
      nameDialog(modal);
      if (keepsPage) addHistoryEntry(modal);
    });
    return modal;
  }

  /** Without an `id`, closes the topmost dialog. */
  async dismiss(data?: unknown, role?: string, id?: string): Promise<boolean> {
    return (await this.loadController()).dismiss(data, role, id);
  }

  async getTop(): Promise<HTMLIonModalElement | undefined> {
    return (await this.loadController()).getTop();
  }

  /** Closes the topmost dialog when the user leaves the page. Downloads nothing if no dialog was ever opened. */
  async dismissTop(): Promise<void> {
    if (await this.controller?.getTop()) await this.controller?.dismiss();
  }

  private async loadController(): Promise<ModalController> {
    const { AngularDelegate, ModalController } = await import('./overlay-controllers');
    const providers = [AngularDelegate, ModalController];
    this.controller ??= createEnvironmentInjector(providers, this.injector).get(ModalController);
    return this.controller;
  }
}

/** Gives the dialog its heading as accessible name, which Ionic does not do. */
function nameDialog(modal: HTMLIonModalElement): void {
  const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
  if (!dialog || dialog.hasAttribute('aria-label')) return;
  const texts = [...modal.querySelectorAll('h1, h2, p, iframe')].map(
    (element) => element.textContent?.trim() || element.getAttribute('title'),
  );
  dialog.setAttribute('aria-label', texts.find(Boolean) ?? '');
}

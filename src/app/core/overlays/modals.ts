import { EnvironmentInjector, Service, createEnvironmentInjector, inject } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import type { ModalController } from '@ionic/angular/modal-controller';
import { tellMissingDialog } from './missing-dialog';

export interface Dialog extends ModalOptions {
  /**
   * The browser's way back closes the dialog alone, as a form may stand behind it that is half filled in. Not for one
   * that leads to another page.
   */
  readonly keepsPage?: boolean;
}

/** Dialogs over the page. What draws them is a download of its own: the first page opens none. */
@Service()
export class Modals {
  private readonly injector = inject(EnvironmentInjector);
  private controller: ModalController | undefined;

  /**
   * For a dialog that is a download of its own. Ends when it stands, or with null when the user has been told that it
   * did not come.
   */
  async open(load: () => Promise<Dialog>): Promise<HTMLIonModalElement | null> {
    try {
      const modal = await this.create(await load());
      await modal.present();
      return modal;
    } catch (error) {
      await tellMissingDialog(this.injector, error);
      return null;
    }
  }

  async create({ keepsPage, ...options }: Dialog): Promise<HTMLIonModalElement> {
    const { ownWayBack } = await import('./overlay-controllers');
    const modal = await (await this.load()).create(options);
    modal.addEventListener('ionModalWillPresent', () => {
      nameDialog(modal);
      if (keepsPage) ownWayBack(modal);
    });
    return modal;
  }

  /** Without an `id` the uppermost one goes. */
  async dismiss(data?: unknown, role?: string, id?: string): Promise<boolean> {
    return (await this.load()).dismiss(data, role, id);
  }

  async getTop(): Promise<HTMLIonModalElement | undefined> {
    return (await this.load()).getTop();
  }

  /** For whoever leaves the page; where no dialog was ever opened nothing is downloaded. */
  async dismissTop(): Promise<void> {
    if (await this.controller?.getTop()) await this.controller?.dismiss();
  }

  private async load(): Promise<ModalController> {
    const { AngularDelegate, ModalController } = await import('./overlay-controllers');
    const parts = [AngularDelegate, ModalController];
    return (this.controller ??= createEnvironmentInjector(parts, this.injector).get(ModalController));
  }
}

/** Screen readers announce a dialog by its heading, which the toolkit does not tie to it. */
function nameDialog(modal: HTMLIonModalElement): void {
  const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
  if (!dialog || dialog.hasAttribute('aria-label')) return;
  const texts = [...modal.querySelectorAll('h1, h2, p, iframe')].map(
    (element) => element.textContent?.trim() || element.getAttribute('title'),
  );
  dialog.setAttribute('aria-label', texts.find(Boolean) ?? '');
}

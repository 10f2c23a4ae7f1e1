import { EnvironmentInjector, Service, inject, runInInjectionContext } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import type { ModalController } from '@ionic/angular/modal-controller';

/** Dialogs over the page. What draws them is a download of its own: the first page opens none. */
@Service()
export class Modals {
  private readonly injector = inject(EnvironmentInjector);
  private controller: ModalController | undefined;

  async create(options: ModalOptions): Promise<HTMLIonModalElement> {
    return (await this.load()).create(options);
  }

  /** Without an `id` the uppermost one goes. */
  async dismiss(data?: unknown, role?: string, id?: string): Promise<boolean> {
    return (await this.load()).dismiss(data, role, id);
  }

  async getTop(): Promise<HTMLIonModalElement | undefined> {
    return (await this.load()).getTop();
  }

  private async load(): Promise<ModalController> {
    const { ModalController } = await import('./overlay-controllers');
    return (this.controller ??= runInInjectionContext(this.injector, () => new ModalController()));
  }
}

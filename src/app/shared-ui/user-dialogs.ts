import { Injector, Service, inject } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import { Modals } from '../core/overlays/modals';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../core/overlays/overlay-service';
import { showNetworkError } from '../core/start/network-error-overlay';
import { hasNewRelease } from '../core/start/new-release';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * Dialogs about the user's account, by name. Several roads lead to each, so a second wish finds it open;
 * and none outlives the session of its user.
 */
@Service()
export class UserDialogs {
  private readonly modals = inject(Modals);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);
  /** Null while the dialog is on its way. */
  private readonly shown = new Map<string, HTMLIonModalElement | null>();

  constructor() {
    userChanges(inject(UserInfoService).iUserInfoData).subscribe(() =>
      [...this.shown.keys()].forEach((name) => void this.close(name)),
    );
  }

  /**
   * Ends when the dialog stands, or when the user has been told that it did not come. Null is no new dialog.
   */
  async open(
    name: string,
    load: () => Promise<Omit<ModalOptions, 'id'>>,
  ): Promise<HTMLIonModalElement | null> {
    if (this.shown.has(name)) return null;
    this.shown.set(name, null);
    try {
      const options = await load();
      if (!this.shown.has(name)) return null;
      const modal = await this.modals.create({ ...options, id: name });
      this.shown.set(name, modal);
      void modal.onDidDismiss().then(() => this.forget(name, modal));
      await modal.present();
      return modal;
    } catch (error) {
      this.shown.delete(name);
      console.warn(`The dialog ${name} did not open:`, error);
      await this.tellFailure();
      return null;
    }
  }

  async close(name: string): Promise<void> {
    const modal = this.shown.get(name);
    this.shown.delete(name);
    await modal?.dismiss();
  }

  /** What draws alerts may be the very part that did not come. */
  private async tellFailure(): Promise<void> {
    if (await hasNewRelease()) return location.reload();
    try {
      const message = await this.translate.getAsync('page_not_opened');
      await this.injector.get(OverlayService).alert({ message });
    } catch {
      showNetworkError(document, this.translate.getCurrentLang() ?? null, () => location.reload());
    }
  }

  private forget(name: string, modal: HTMLIonModalElement): void {
    if (this.shown.get(name) === modal) this.shown.delete(name);
  }
}

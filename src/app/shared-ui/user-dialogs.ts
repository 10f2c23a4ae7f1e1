import { Injector, Service, inject } from '@angular/core';
import { filter, merge, take } from 'rxjs';
import { reportFailedDialog } from '../core/overlays/failed-dialog';
import { type Dialog, Modals } from '../core/overlays/modals';
import { type Alert, OverlayService } from '../core/overlays/overlay-service';
import { AuthService } from '../core/session/auth-service';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * Opens dialogs about the user's account, by name. Each can be opened from several places, but only once at a
 * time. All of them close when the user changes or the session expires.
 */
@Service()
export class UserDialogs {
  private readonly modals = inject(Modals);
  private readonly injector = inject(Injector);
  private readonly user = inject(UserInfoService).iUserInfoData;
  /** `null` while the dialog is loading. */
  private readonly openDialogs = new Map<string, HTMLIonModalElement | null>();

  constructor() {
    // An expired session sends the user to the home page, even if the same user logs in again. `userChanges`
    // doesn't emit then.
    merge(userChanges(this.user), inject(AuthService).getSessionExpiredSubject()).subscribe(() =>
      [...this.openDialogs.keys()].forEach((name) => void this.close(name)),
    );
  }

  /**
   * Resolves when the dialog is visible, or with `null` if it is already open or fails to load. In the second
   * case the user gets an error message.
   */
  async open(name: string, load: () => Promise<Omit<Dialog, 'id'>>): Promise<HTMLIonModalElement | null> {
    if (this.openDialogs.has(name)) return null;
    this.openDialogs.set(name, null);
    try {
      const options = await load();
      if (!this.openDialogs.has(name)) return null;
      const modal = await this.modals.create({ ...options, id: name });
      if (!this.openDialogs.has(name)) {
        modal.remove();
        return null;
      }
      this.openDialogs.set(name, modal);
      void modal.onDidDismiss().then(() => this.forget(name, modal));
      await modal.present();
      return modal;
    } catch (error) {
      this.openDialogs.delete(name);
      await reportFailedDialog(this.injector, error);
      return null;
    }
  }

  async close(name: string): Promise<void> {
    const modal = this.openDialogs.get(name);
    this.openDialogs.delete(name);
    await modal?.dismiss();
  }

  /**
   * Opens an alert that only the current user may read or answer. Resolves with the answer when it is closed. It
   * also closes when the user changes.
   */
  async ask<T>(options: Alert): Promise<{ readonly role?: string; readonly data?: T }> {
    const uuid = this.user.value?.uuid;
    const alert = await this.injector.get(OverlayService).alert(options);
    const subscription = this.user
      .pipe(
        filter((user) => user?.uuid !== uuid),
        take(1),
      )
      .subscribe(() => void alert.dismiss());
    const result = await alert.onDidDismiss<T>();
    subscription.unsubscribe();
    return result;
  }

  private forget(name: string, modal: HTMLIonModalElement): void {
    if (this.openDialogs.get(name) === modal) this.openDialogs.delete(name);
  }
}

import { Injector, Service, inject } from '@angular/core';
import { filter, merge, take } from 'rxjs';
import { tellMissingDialog } from '../core/overlays/missing-dialog';
import { type Dialog, Modals } from '../core/overlays/modals';
import { type Alert, OverlayService } from '../core/overlays/overlay-service';
import { AuthService } from '../core/session/auth-service';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * Dialogs about the user's account, by name. Several roads lead to each, so a second wish finds it open;
 * and none outlives the session of its user.
 */
@Service()
export class UserDialogs {
  private readonly modals = inject(Modals);
  private readonly injector = inject(Injector);
  private readonly user = inject(UserInfoService).iUserInfoData;
  /** Null while the dialog is on its way. */
  private readonly shown = new Map<string, HTMLIonModalElement | null>();

  constructor() {
    // Whose session is lost is led home, also when it is opened for him again.
    merge(userChanges(this.user), inject(AuthService).getSessionExpiredSubject()).subscribe(() =>
      [...this.shown.keys()].forEach((name) => void this.close(name)),
    );
  }

  /**
   * Ends when the dialog stands, or when the user has been told that it did not come. Null is no new dialog.
   */
  async open(name: string, load: () => Promise<Omit<Dialog, 'id'>>): Promise<HTMLIonModalElement | null> {
    if (this.shown.has(name)) return null;
    this.shown.set(name, null);
    try {
      const options = await load();
      if (!this.shown.has(name)) return null;
      const modal = await this.modals.create({ ...options, id: name });
      if (!this.shown.has(name)) {
        modal.remove();
        return null;
      }
      this.shown.set(name, modal);
      void modal.onDidDismiss().then(() => this.forget(name, modal));
      await modal.present();
      return modal;
    } catch (error) {
      this.shown.delete(name);
      await tellMissingDialog(this.injector, error);
      return null;
    }
  }

  async close(name: string): Promise<void> {
    const modal = this.shown.get(name);
    this.shown.delete(name);
    await modal?.dismiss();
  }

  /** For what only this user may read or answer. Ends when it has closed, with what he has answered. */
  async ask<T>(options: Alert): Promise<{ readonly role?: string; readonly data?: T }> {
    const uuid = this.user.value?.uuid;
    const alert = await this.injector.get(OverlayService).alert(options);
    const leaving = this.user
      .pipe(
        filter((user) => user?.uuid !== uuid),
        take(1),
      )
      .subscribe(() => void alert.dismiss());
    const answer = await alert.onDidDismiss<T>();
    leaving.unsubscribe();
    return answer;
  }

  private forget(name: string, modal: HTMLIonModalElement): void {
    if (this.shown.get(name) === modal) this.shown.delete(name);
  }
}

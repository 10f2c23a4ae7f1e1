import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Modals } from '../../core/overlays/modals';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { type LoginGoal, loginPathSuffix } from './partner-game';

const LOGIN_MODAL = 'login-modal';
/** How soon the login is opened again by the one who was refused, and not by the next user of the device. */
const RETRY_TIME = 60_000;

/** The login as a dialog over the desktop's page. Meanwhile the address bar shows the login's own address. */
@Service()
export class LoginModal {
  private readonly dialogs = inject(UserDialogs);
  private readonly modals = inject(Modals);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly viewType = inject(ViewTypeService);
  private isOpen = false;
  private end = Promise.resolve();
  private refused = { name: '', until: 0 };

  /** Ends when the dialog is closed. It takes the place of the one on top. */
  open(goal: LoginGoal): Promise<void> {
    if (!this.isOpen) this.end = this.show(goal);
    return this.end;
  }

  /** The address changes back at once: a navigation that follows would leave the login's in the history. */
  async close(): Promise<void> {
    this.restoreAddress();
    await this.dialogs.close(LOGIN_MODAL);
    await this.end;
  }

  /** The dialog closes when the platform refuses a login; a phone's page stays with all that was typed. */
  keepRefusedName(name: string): void {
    if (this.viewType.isViewTypeDesktop()) this.refused = { name, until: Date.now() + RETRY_TIME };
  }

  /** Good for the next try alone. */
  takeRefusedName(): string {
    const { name, until } = this.refused;
    this.refused = { name: '', until: 0 };
    return Date.now() < until ? name : '';
  }

  private async show(goal: LoginGoal): Promise<void> {
    this.isOpen = true;
    this.showAddress(`/${AppNavigationRoutes.LOGIN}${loginPathSuffix(goal)}`);
    const dialog = await this.dialogs.open(LOGIN_MODAL, async () => {
      const { LoginPage } = await import('downloads/login');
      const top = await this.modals.getTop();
      await top?.dismiss();
      return {
        component: LoginPage,
        componentProps: { ...goal, isDialog: true },
        cssClass: 'login-modal',
        animated: true,
      };
    });
    // Whoever is quick has begun to type.
    if (!dialog?.querySelector(':focus')) dialog?.querySelector('input')?.focus();
    await dialog?.onDidDismiss();
    this.restoreAddress();
  }

  private restoreAddress(): void {
    if (!this.isOpen) return;
    this.isOpen = false;
    const isLogin = this.router.url === encodeURI(`/${AppNavigationRoutes.LOGIN}`);
    this.showAddress(isLogin ? `/${AppNavigationRoutes.HOME}` : this.router.url);
  }

  /** What the page below has noted in the browser's history stays there, as the room of a lobby. */
  private showAddress(address: string): void {
    this.location.replaceState(address, '', this.location.getState());
  }
}

import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Modals } from '../../core/overlays/modals';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { type LoginGoal, loginPathSuffix } from './partner-game';

const LOGIN_MODAL = 'login-modal';
/**
 * How long the name of a refused login is kept for the next try. After that, another user may be at the device.
 */
const REFUSED_NAME_LIFETIME = 60_000;

/** The login as a dialog on desktop. While it is open, the address bar shows the address of the login page. */
@Service()
export class LoginModal {
  private readonly dialogs = inject(UserDialogs);
  private readonly modals = inject(Modals);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly viewType = inject(ViewTypeService);
  private isOpen = false;
  private whenClosed = Promise.resolve();
  private refused = { name: '', until: 0 };

  /** Resolves when the dialog is closed. Closes the topmost dialog first. */
  open(goal: LoginGoal): Promise<void> {
    if (!this.isOpen) this.whenClosed = this.show(goal);
    return this.whenClosed;
  }

  /**
   * Restores the address at once. Otherwise the next navigation would leave the login's address in the history.
   */
  async close(): Promise<void> {
    this.restoreAddress();
    await this.dialogs.close(LOGIN_MODAL);
    await this.whenClosed;
  }

  /**
   * Keeps the username for the next try, as the dialog closes when a login is refused. On mobile the page stays
   * open with everything that was typed.
   */
  keepRefusedName(name: string): void {
    if (this.viewType.isViewTypeDesktop()) this.refused = { name, until: Date.now() + REFUSED_NAME_LIFETIME };
  }

  /** Returns the name only once. */
  takeRefusedName(): string {
    const { name, until } = this.refused;
    this.refused = { name: '', until: 0 };
    return Date.now() < until ? name : '';
  }

  private async show(goal: LoginGoal): Promise<void> {
    this.isOpen = true;
    this.showAddress(`/${AppNavigationRoutes.LOGIN}${loginPathSuffix(goal)}`);
    const dialog = await this.dialogs.open(LOGIN_MODAL, async () => {
      const { LoginPage } = await import('bundles/login');
      const top = await this.modals.getTop();
      await top?.dismiss();
      return {
        component: LoginPage,
        componentProps: { ...goal, isDialog: true },
        cssClass: 'login-modal',
        animated: true,
      };
    });
    // Focus the first field, unless the user has already started to type.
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

  /** Keeps the history state of the page below, e.g. the room of a lobby. */
  private showAddress(address: string): void {
    this.location.replaceState(address, '', this.location.getState());
  }
}

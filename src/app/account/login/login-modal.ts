import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Modals } from '../../core/overlays/modals';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { type PartnerGame, loginPathSuffix } from './partner-game';

const LOGIN_MODAL = 'login-modal';

/** The login as a dialog over the desktop's page. Meanwhile the address bar shows the login's own address. */
@Service()
export class LoginModal {
  /** The dialog closes when the platform refuses a login; whoever tries again need not type the name anew. */
  refusedName = '';
  private readonly dialogs = inject(UserDialogs);
  private readonly modals = inject(Modals);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private isOpen = false;

  /** Ends when the dialog is closed. It takes the place of the one on top. */
  async open(game: PartnerGame): Promise<void> {
    if (this.isOpen) return;
    this.isOpen = true;
    this.location.replaceState(`/${AppNavigationRoutes.LOGIN}${loginPathSuffix(game)}`);
    const dialog = await this.dialogs.open(LOGIN_MODAL, async () => {
      const { LoginPage } = await import('./login-page/login-page');
      const top = await this.modals.getTop();
      await top?.dismiss();
      return {
        component: LoginPage,
        componentProps: { ...game, isDialog: true },
        cssClass: 'login-modal',
        animated: true,
      };
    });
    dialog?.querySelector('input')?.focus();
    await dialog?.onDidDismiss();
    this.restoreAddress();
  }

  /** The address changes back at once: a navigation that follows would leave the login's in the history. */
  close(): Promise<void> {
    this.restoreAddress();
    return this.dialogs.close(LOGIN_MODAL);
  }

  private restoreAddress(): void {
    if (!this.isOpen) return;
    this.isOpen = false;
    const isLogin = this.router.url === encodeURI(`/${AppNavigationRoutes.LOGIN}`);
    this.location.replaceState(isLogin ? `/${AppNavigationRoutes.HOME}` : this.router.url);
  }
}

import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Modals } from '../../core/overlays/modals';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { type PartnerGame, loginPathSuffix } from './partner-game';

const MODAL_ID = 'login-modal';

/** The login as a dialog over the desktop's page. Meanwhile the address bar shows the login's own address. */
@Service()
export class LoginModal {
  private readonly modals = inject(Modals);
  private readonly location = inject(Location);
  private readonly router = inject(Router);

  async open(game: PartnerGame): Promise<void> {
    this.location.replaceState(`/${AppNavigationRoutes.LOGIN}${loginPathSuffix(game)}`);
    const top = await this.modals.getTop();
    await top?.dismiss();
    const { LoginPage } = await import('./login-page/login-page');
    const modal = await this.modals.create({
      id: MODAL_ID,
      component: LoginPage,
      componentProps: { ...game },
      cssClass: 'login-modal',
      animated: true,
    });
    void modal.onDidDismiss().then(() => this.restoreAddress());
    await modal.present();
  }

  /** Closes the dialog if it is open, and no other. */
  async close(): Promise<void> {
    const modal = document.querySelector<HTMLIonModalElement>(`ion-modal#${MODAL_ID}`);
    await modal?.dismiss();
  }

  private restoreAddress(): void {
    const isLogin = this.router.url === encodeURI(`/${AppNavigationRoutes.LOGIN}`);
    this.location.replaceState(isLogin ? `/${AppNavigationRoutes.HOME}` : this.router.url);
  }
}

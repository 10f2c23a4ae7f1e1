import { DOCUMENT, Service, inject } from '@angular/core';
import type { MenuController } from '@ionic/angular/menu-controller';

/**
 * Opens and closes the phone's drawers: the side menu and the bet slip. They are lazy-loaded: if the user taps
 * before they are loaded, the drawer opens as soon as it is rendered.
 */
@Service()
export class Drawers {
  private readonly document = inject(DOCUMENT);
  /** Ionic's menu controller, which is loaded together with the drawers. */
  private readonly menus = Promise.withResolvers<MenuController>();
  private lastAction: Promise<unknown> = this.menus.promise;
  private opener: HTMLElement | null = null;

  open(drawer: 'sideMenu' | 'ticketMenu'): void {
    // Ionic moves the focus before it emits its event for the opening.
    this.opener = this.document.activeElement as HTMLElement | null;
    this.enqueue((menus) => menus.open(drawer));
  }

  close(): void {
    this.enqueue((menus) => menus.close());
  }

  /** Called by the drawers when they are rendered. */
  register(menus: MenuController): void {
    this.menus.resolve(menus);
  }

  /**
   * Returns the focus to the button that opened the drawer, for keyboard users. Has no effect if that button's
   * page is hidden by now.
   */
  restoreFocus(): void {
    this.opener?.focus();
    this.opener = null;
  }

  /**
   * Ionic ignores calls during a drawer's animation, so wait for it to end. Otherwise a quick tap leaves the
   * menu open.
   */
  private enqueue(action: (menus: MenuController) => Promise<boolean>): void {
    const next = async () => action(await this.menus.promise);
    this.lastAction = this.lastAction.then(next, next);
  }
}

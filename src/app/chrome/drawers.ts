import { DOCUMENT, Service, inject } from '@angular/core';
import type { MenuController } from '@ionic/angular/menu-controller';

/**
 * Opens and closes the phone's drawers. They are a download of their own: a tap that comes before them opens
 * them when they stand.
 */
@Service()
export class Drawers {
  private readonly document = inject(DOCUMENT);
  /** What moves them comes with them. */
  private readonly menus = Promise.withResolvers<MenuController>();
  private lastMove: Promise<unknown> = this.menus.promise;
  private opener: HTMLElement | null = null;

  open(drawer: 'sideMenu' | 'ticketMenu'): void {
    // The toolkit takes the focus away before it tells of the opening.
    this.opener = this.document.activeElement as HTMLElement | null;
    this.move((menus) => menus.open(drawer));
  }

  close(): void {
    this.move((menus) => menus.close());
  }

  /** Called by the drawers themselves. */
  stand(menus: MenuController): void {
    this.menus.resolve(menus);
  }

  /** Whoever came by key goes on where he was; on a page that he has left nothing takes the focus. */
  closed(): void {
    this.opener?.focus();
    this.opener = null;
  }

  /** The toolkit forgets what it is asked while a drawer moves: a quick tap in an opening menu left it open. */
  private move(way: (menus: MenuController) => Promise<boolean>): void {
    const next = async () => way(await this.menus.promise);
    this.lastMove = this.lastMove.then(next, next);
  }
}

import { DOCUMENT, Service, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';

/**
 * Opens and closes the phone's drawers. They are a download of their own: a tap that comes before them opens
 * them when they stand.
 */
@Service()
export class Drawers {
  private readonly menus = inject(MenuController);
  private readonly document = inject(DOCUMENT);
  private readonly arrival = Promise.withResolvers<void>();
  private lastMove: Promise<unknown> = this.arrival.promise;
  private opener: HTMLElement | null = null;

  open(drawer: 'sideMenu' | 'ticketMenu'): void {
    // The toolkit takes the focus away before it tells of the opening.
    this.opener = this.document.activeElement as HTMLElement | null;
    this.move(() => this.menus.open(drawer));
  }

  close(): void {
    this.move(() => this.menus.close());
  }

  /** Called by the drawers themselves. */
  stand(): void {
    this.arrival.resolve();
  }

  /** Whoever came by key goes on where he was; on a page that he has left nothing takes the focus. */
  closed(): void {
    this.opener?.focus();
    this.opener = null;
  }

  /** The toolkit forgets what it is asked while a drawer moves: a quick tap in an opening menu left it open. */
  private move(next: () => Promise<boolean>): void {
    this.lastMove = this.lastMove.then(next, next);
  }
}

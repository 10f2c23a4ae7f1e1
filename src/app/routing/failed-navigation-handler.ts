import { DOCUMENT, Injector, Service, inject } from '@angular/core';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  Router,
  type Routes,
} from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { hasNewRelease } from '../core/start/new-release';
import { AppNavigationRoutes } from './named-routes';

/** How long to wait before the first page is asked for again. */
const RETRY_DELAY = 3000;

/**
 * A page that is refused or does not arrive leaves the user on the one before. The first page of a table
 * has none before it, so another must come, or the screen stays empty.
 */
@Service()
export class FailedNavigationHandler {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);
  private readonly document = inject(DOCUMENT);
  /** The table that the page on the screen came from. */
  private shownTable: Routes | null = null;

  init(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) {
        this.shownTable = this.router.config;
      } else if (event instanceof NavigationCancel) {
        const isRefused = event.code === NavigationCancellationCode.GuardRejected;
        if (isRefused && !this.hasPage()) this.open(AppNavigationRoutes.HOME);
      } else if (event instanceof NavigationError) {
        console.error(`${event.url} could not be opened:`, event.error);
        this.openAnew(event.url).catch((error) => console.warn(error));
        if (!this.hasPage()) setTimeout(() => this.hasPage() || this.open(event.url), RETRY_DELAY);
      }
    });
  }

  private hasPage(): boolean {
    return this.shownTable === this.router.config;
  }

  private open(address: string): void {
    void this.nav.navigateRoot(address, { replaceUrl: true });
  }

  private async openAnew(address: string): Promise<void> {
    if (this.hasPage() && (await hasNewRelease())) return this.document.location.assign(address);
    const message = await this.translate.getAsync('page_not_opened');
    // Only now: the first page opens without it.
    const { OverlayService } = await import('../core/overlays/overlay-service');
    await this.injector.get(OverlayService).toast({ message, duration: RETRY_DELAY });
  }
}

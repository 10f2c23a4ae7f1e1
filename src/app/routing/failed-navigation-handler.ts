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

/** In ms, before the first page is requested again. */
const RETRY_DELAY = 3000;

/**
 * Handles navigations that a guard rejects or whose chunk fails to load. The user stays on the current page.
 * Without a current page the screen would be empty, so the home page opens or the page is requested again.
 */
@Service()
export class FailedNavigationHandler {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);
  private readonly document = inject(DOCUMENT);
  /** Route table that the current page was opened with. Each setup of the router installs a new table. */
  private pageRouteTable: Routes | null = null;

  init(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) {
        this.pageRouteTable = this.router.config;
      } else if (event instanceof NavigationCancel) {
        if (event.code === NavigationCancellationCode.GuardRejected)
          this.openFirstPage(AppNavigationRoutes.HOME);
      } else if (event instanceof NavigationError) {
        console.error(`Could not open ${event.url}:`, event.error);
        this.reloadOrShowError(event.url).catch((error) => console.warn(error));
        if (!this.hasPage()) setTimeout(() => this.openFirstPage(event.url), RETRY_DELAY);
      }
    });
  }

  private hasPage(): boolean {
    return this.pageRouteTable === this.router.config;
  }

  /** Does nothing if a page is open. */
  private openFirstPage(address: string): void {
    if (!this.hasPage()) void this.nav.navigateRoot(address, { replaceUrl: true });
  }

  private async reloadOrShowError(address: string): Promise<void> {
    if (this.hasPage() && (await hasNewRelease())) return this.document.location.assign(address);
    const message = await this.translate.getAsync('page_not_opened');
    // Loaded only here, because the first page doesn't need it.
    const { OverlayService } = await import('../core/overlays/overlay-service');
    await this.injector.get(OverlayService).toast({ message, duration: RETRY_DELAY });
  }
}

import { Location } from '@angular/common';
import { DOCUMENT, Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import type { ViewType } from '../core/settings/view-type';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { buildAppRoutes } from './app-routes';
import { FailedNavigationHandler } from '../routing/failed-navigation-handler';
import { AppNavigationRoutes, NavigationRouteTemplates } from '../routing/named-routes';
import { RouterService } from '../routing/router-service';

/** Milliseconds to wait after the routes have changed before navigating. */
const NAVIGATION_DELAY = 10;

/** Sets the routes for the view type and the language, and replaces them when either changes. */
@Service()
export class BootstrapRouterService {
  /** `false` until the first routes are set. Nothing may navigate before that. */
  isRouterInitialized = false;

  private readonly document = inject(DOCUMENT);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly routerService = inject(RouterService);
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly locale = inject(LocaleStateService);
  private prevViewType: ViewType | null = null;

  constructor() {
    inject(FailedNavigationHandler).init();
    inject(ViewTypeService)
      .getViewTypeAsObservable()
      .subscribe((viewType) => {
        if (this.isRouterInitialized && viewType !== this.prevViewType) {
          this.reload(this.locale.getLocale(), viewType, this.address());
        }
      });
  }

  /** Call this before the router's first navigation, which then opens the address that the browser shows. */
  init(viewType: ViewType | null): void {
    this.install(viewType);
    this.isRouterInitialized = true;
    if (this.isHomePath()) this.openRoot(AppNavigationRoutes.HOME);
  }

  /** Replaces the routes. Then opens the address with its navigation state, or without one the home page. */
  reload(locale: string | null, viewType: ViewType | null, address?: string): void {
    const state = address ? (this.location.getState() as object | null) : null;
    this.install(viewType, locale);
    setTimeout(() => this.openRoot(address ?? AppNavigationRoutes.HOME, state), NAVIGATION_DELAY);
  }

  isHomePath(): boolean {
    const path = this.document.location.pathname.replace(/\/$/, '');
    const baseHref = this.settings.properties?.baseHref;
    return path === '' || (!!baseHref && path === `/${baseHref}`);
  }

  private install(viewType: ViewType | null, language?: string | null): void {
    this.prevViewType = viewType;
    const isLanguageInAddress = this.parameters.getIcParameterValue('showLanguageInURL') !== 'false';
    const routes = buildAppRoutes(viewType, isLanguageInAddress);
    this.routerService.setupRouter(routes, AppNavigationRoutes, NavigationRouteTemplates, language);
  }

  /** Returns the address of the current page, or of one that is still loading. */
  private address(): string {
    const navigation = this.router.currentNavigation();
    if (navigation) return navigation.extractedUrl.toString();
    return this.router.navigated ? this.router.url : this.location.path();
  }

  private openRoot(address: string, state: object | null = null): void {
    void this.nav.navigateRoot(address, { replaceUrl: true, state: state ?? undefined });
  }
}

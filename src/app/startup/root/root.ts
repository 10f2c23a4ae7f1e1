import { Component, DestroyRef, afterNextRender, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, RouterOutlet } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { filter, first, startWith } from 'rxjs';
import { PlatformService } from '../../core/device/platform-service';
import { SplashScreenService } from '../../core/device/splash-screen-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { needsConsent } from '../../third-party/cookie-consent';
import { NavService } from '../../routing/nav-service';
import { LazyComponent } from '../../shared-ui/lazy-component/lazy-component';
import { ConsentAnswer } from '../consent-answer';
import { CookiesConsentModal } from '../cookies-consent-modal/cookies-consent-modal';
import { InitializerService } from '../initializer-service';

/** The root component: the shell for phones or for the desktop, with the cookie consent above it. */
@Component({
  selector: 'qz-root',
  imports: [CookiesConsentModal, IonApp, IonRouterOutlet, RouterOutlet, LazyComponent],
  templateUrl: './root.html',
  styleUrl: './root.css',
})
export class Root {
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly animated = inject(ParameterUtils).isIcParameterOn('enableNavigationAnimations');
  protected readonly showCookieModal = signal(false);
  protected readonly hasTexts = inject(InitializerService).hasTexts;
  protected readonly hasPage = signal(false);

  private readonly consentAnswer = inject(ConsentAnswer);
  private readonly platform = inject(PlatformService);
  private readonly splashScreen = inject(SplashScreenService);

  constructor() {
    inject(InitializerService).initialize();
    const destroyRef = inject(DestroyRef);
    const router = inject(Router);
    // Starts with the home route, so it must be created after `initialize` has translated the routes.
    const navigation = inject(NavService);
    afterNextRender(() => {
      router.events
        .pipe(
          filter((event) => event instanceof NavigationEnd),
          startWith(null),
          takeUntilDestroyed(destroyRef),
        )
        .subscribe(() => navigation.updateCurrentRouteUrl(router.url));
      if (!this.platform.isNative()) this.showCookieModal.set(needsConsent(localStorage, new Date()));
      const ready = this.platform.ready().pipe(first(), takeUntilDestroyed(destroyRef));
      ready.subscribe(() => void this.splashScreen.hide());
    });
  }

  /** Lazy-loaded, as they can't be opened before there is a page. */
  protected readonly menus = async () => (await import('bundles/every-visit')).PhoneMenus;

  protected readonly footer = async () => (await import('bundles/every-visit')).Footer;

  protected closeCookieModal(): void {
    this.showCookieModal.set(false);
    this.consentAnswer.next();
  }
}

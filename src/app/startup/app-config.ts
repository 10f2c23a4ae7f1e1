import { ViewportScroller } from '@angular/common';
import { provideHttpClient, withInterceptors, withXsrfConfiguration } from '@angular/common/http';
import { type ApplicationConfig, inject, provideAppInitializer } from '@angular/core';
import { REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { RouteReuseStrategy, provideRouter, withInMemoryScrolling, withRouterConfig } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideTranslateLoader, provideTranslateService } from '@ngx-translate/core';
import { FrameModal } from '../core/device/frame-modal';
import { PlatformService } from '../core/device/platform-service';
import { FilterParameters } from '../core/offer/filter-parameters';
import { FilterParamsService } from '../offer-data/filters/filter-params-service';
import { httpSessionInterceptor } from '../core/session/http-session-interceptor-service';
import { NavigationService } from '../core/session/navigation-service';
import { VersionInfoService } from '../core/session/version-info-service';
import { AppSettings } from '../core/settings/app-settings';
import { DomainService } from '../core/settings/domain-service';
import { environment } from '../core/settings/environment';
import { AppLoadService } from '../core/start/app-load-service';
import { ApplicationReload } from '../core/start/application-reload';
import { nextTask } from '../core/start/task-queue';
import { TranslationFileLoader } from '../core/texts/translation-file-loader';
import { FrameInModal } from '../shared-ui/frame-in-modal';
import { PageWrapperScroller } from '../routing/page-wrapper-scroller';
import { ClientVersionInfo } from './client-version-info';
import { HomeNavigation } from './home-navigation';
import { InitializerService } from './initializer-service';
import { SCROLL_STYLE } from './scroll-style';
import { provideUiKit } from './ui-kit';

/**
 * The root providers of the application. They also set the implementations of the abstract classes in `core/`.
 */
export const appConfig: ApplicationConfig = {
  providers: [
    provideRouter(
      [],
      withInMemoryScrolling({ scrollPositionRestoration: 'enabled' }),
      withRouterConfig({ resolveNavigationPromiseOnError: true }),
    ),
    { provide: ViewportScroller, useExisting: PageWrapperScroller },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideUiKit(),
    provideHttpClient(
      withInterceptors([httpSessionInterceptor]),
      withXsrfConfiguration({ cookieName: 'XSRF-TOKEN', headerName: 'X-XSRF-TOKEN' }),
    ),
    // Keep the styles: whenever a style sheet is added or removed, the browser recalculates the styles of the
    // whole page.
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
    provideTranslateService({ loader: provideTranslateLoader(TranslationFileLoader) }),

    { provide: NavigationService, useExisting: HomeNavigation },
    { provide: VersionInfoService, useExisting: ClientVersionInfo },
    { provide: FrameModal, useExisting: FrameInModal },
    { provide: ApplicationReload, useExisting: InitializerService },
    { provide: FilterParameters, useExisting: FilterParamsService },

    provideAppInitializer(() => {
      const settings = inject(AppSettings);
      settings.baseUrl = '';
      settings.scrollCustomStyle = SCROLL_STYLE;
      const { VUDO_ADDRESS, VUDO2_MOBILE_ADDRESS, REST_API_ADDRESS, FACE_ADDRESS } = environment;
      const isBrowser = !inject(PlatformService).isNative();
      inject(DomainService).init(
        VUDO_ADDRESS,
        VUDO2_MOBILE_ADDRESS,
        REST_API_ADDRESS,
        FACE_ADDRESS,
        isBrowser,
      );
      return inject(AppLoadService).initializeApp().then(nextTask);
    }),
  ],
};

import { Service, inject } from '@angular/core';
import { type Observable, Subject, map, of, switchMap } from 'rxjs';
import { pathOf } from '../core/requests/path-of';
import { RestApi } from '../core/requests/rest-api';
import { VudoApi } from '../core/requests/vudo-api';
import { PolledAnswer } from '../core/session/polled-answer';
import { ParameterUtils } from '../core/settings/parameter-utils';
import type { ApplicationType, ViewType } from '../core/settings/view-type';
import { type CaptionAnswer, captionRequest, withCaptions } from './slot-captions';
import type { ToolbarRouteMap } from './toolbar-route-map';
import type { ToolbarNavigationEvent, ToolbarSlot } from './toolbar-slot';

type Slots = readonly ToolbarSlot[] | null;

export interface ToolbarConfigOptions {
  readonly sideMenuConfigEnabled?: boolean;
  readonly casinoEnabled?: boolean;
  readonly navMenuConfigEnabled?: boolean;
}

/** The toolbars and menus that the operator puts together on the platform, in the user's language. */
@Service()
export class ToolbarService {
  /** The targets of the items; none before the first start of the feeds. */
  routes: ToolbarRouteMap | null = null;

  private readonly api = inject(VudoApi);
  private readonly rest = inject(RestApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly navigation = new Subject<ToolbarNavigationEvent>();
  private readonly toolbar = new PolledAnswer<Slots>('the toolbar');
  private readonly sideMenu = new PolledAnswer<Slots>('the side menu');
  private readonly casinoToolbar = new PolledAnswer<Slots>('the casino toolbar');
  private readonly navMenu = new PolledAnswer<unknown>('the navigation menu');
  private readonly landingPage = new PolledAnswer<unknown>('the landing page');

  init(routes: ToolbarRouteMap): void {
    this.routes = routes;
  }

  /** Not replayed: a choice is carried out once, by whoever listens then. */
  navigateObservable(): Observable<ToolbarNavigationEvent> {
    return this.navigation.asObservable();
  }

  pollLandingHomeConfigWithResourceId(deviceType: ViewType | null): void {
    this.landingPage.poll(
      this.api.get('/getVudoLandingHomeConfigResourceId.json', { deviceType: String(deviceType) }),
    );
  }

  /** Everything that the toolbars and menus of one language and application type need. */
  pollResponsiveToolbarConfig(
    language: string,
    application: ApplicationType | null,
    { sideMenuConfigEnabled = true, casinoEnabled = true, navMenuConfigEnabled = true }: ToolbarConfigOptions,
  ): void {
    const forApplication = (mobile: string, desktop: string) => (application === 'MOBILE' ? mobile : desktop);
    const toolbar = forApplication(
      '/getToolbarConfigForMobileAppResourceId.json',
      '/getToolbarConfigForDesktopResourceId.json',
    );
    this.toolbar.poll(this.readSlots(toolbar, language));
    if (sideMenuConfigEnabled) {
      this.sideMenu.poll(this.readSlots('/getSideMenuConfigForMobileAppResourceId.json', language));
    }
    if (navMenuConfigEnabled) {
      const navMenu = forApplication(
        '/getNavMenuConfigForMobileResourceId.json',
        '/getNavMenuConfigForDesktopResourceId.json',
      );
      this.navMenu.poll(this.api.get(navMenu));
    }
    if (casinoEnabled) {
      this.casinoToolbar.poll(this.readSlots('/getCasinoToolbarConfigForMobileAppResourceId.json', language));
    }
  }

  /** What was put together for one user is not for the next; a reload brings his own. */
  clearData(): void {
    this.toolbar.publish(null);
    this.sideMenu.publish(null);
  }

  /** The toolbar of the last application type that was asked for. */
  getToolbarConfiguration(): Observable<Slots> {
    return this.toolbar.asObservable();
  }

  getToolbarStackConfiguration(): Observable<Slots> {
    return this.sideMenu.asObservable();
  }

  getCasinoToolbarConfiguration(): Observable<Slots> {
    return this.casinoToolbar.asObservable();
  }

  getNavMenuConfigSubject(): Observable<unknown> {
    return this.navMenu.asObservable();
  }

  getLandingPageConfiguration(): Observable<unknown> {
    return this.landingPage.asObservable();
  }

  private readSlots(path: string, language: string): Observable<Slots> {
    return this.api.get<Slots>(path).pipe(switchMap((slots) => this.inLanguage(slots, language)));
  }

  /** Items for a sport or league are called what the offer calls it. */
  private inLanguage(slots: Slots, language: string): Observable<Slots> {
    const request = captionRequest(slots, this.parameters.getParameterValue('BOOK_ANNEX_CODE'));
    if (!request) return of(slots);
    const path = pathOf`/translate/${language}/getTranslatedSportsAndLeagues`;
    return this.rest.post<CaptionAnswer>(path, request).pipe(map((names) => withCaptions(slots, names)));
  }
}

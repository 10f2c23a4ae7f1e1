import {
  Component,
  ElementRef,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ProductList } from '../../analytics/analytics-events';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { ProvidersService } from '../../casino/games/providers-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { LiveFilterService } from '../../offer-data/filters/live-filter-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { shownAddress } from '../../routing/shown-address';
import { SideScroll } from '../../shared-ui/side-scroll/side-scroll';
import { KeroService } from '../flash-bets/kero-service';

/** Where the e-sports open when they are reached from here, as their frame wants to be told. */
const ESPORTS_START = btoa('{"route":"/timeline","type":"live"}');
const SCROLL_DELAY = 500;

/** The sports that run now, one of them or all chosen; the address of the live list says which. */
@Component({
  selector: 'qz-live-sports',
  imports: [SideScroll, TranslatePipe],
  templateUrl: './live-sports.html',
  styleUrl: '../../offer-view/sport-filter/sport-filter.css',
  host: { role: 'group' },
})
export class LiveSports {
  /** The sports that still have matches under the list's other filters. */
  readonly filteredSports = input<ReadonlySet<string>>(new Set());
  readonly activeAnyFilter = input(false);

  protected readonly selected = toSignal(inject(LiveFilterService).getSelectedSportAsObservable());
  protected readonly sports = computed(() => {
    const running = this.live.getSportsRunning();
    return this.activeAnyFilter() ? running.filter(({ value }) => this.filteredSports().has(value)) : running;
  });
  protected readonly hasFlashBets = computed(() => Object.keys(this.flashBets() ?? {}).length > 0);
  protected readonly hasEsports = computed(
    () => !!this.areProvidersKnown() && this.providers.isEnableProvider('ODDIN'),
  );

  private readonly strip = viewChild.required(SideScroll);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly filters = inject(LiveFilterService);
  private readonly flashBets = toSignal(inject(KeroService).getLiveEventsUpdatedAsObservable());
  private readonly providers = inject(ProvidersService);
  private readonly areProvidersKnown = toSignal(this.providers.isProvidersDataReady());
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly offerNav = inject(OfferNavService);
  private readonly navigation = inject(NavService);
  private readonly nav = inject(NavController);
  private readonly isMobile = inject(ViewTypeService).isViewTypeMobile();
  private readonly address = toSignal(this.navigation.getCurrentRouteUrlAsObservable());
  /** The home page has these sports, too, and keeps its own address. */
  private readonly showAddress = inject(Router).url.includes(AppNavigationRoutes.LIVE_OFFER)
    ? shownAddress()
    : undefined;

  constructor() {
    const route = inject(ActivatedRoute);
    const { params, data } = (route.firstChild ?? route).snapshot;
    const sport = route.snapshot.params['sport'] ?? params['sport'];
    if (sport && data['origin'] !== 'LIVE_SPECIAL') this.filters.updateSelectedSport(sport);

    effect(() => {
      const chosen = this.selected() ?? null;
      if (this.followsAddress()) untracked(() => this.select(chosen, false));
    });
    // The last match of the chosen sport has ended: back to all of them. The sports come after the first matches.
    const isComplete = toSignal(this.live.getInitEndMessageProceededObservable());
    effect(() => {
      const running = this.live.getSportsRunning();
      const chosen = untracked(() => this.selected());
      const isGone = chosen && !running.some(({ value }) => value === chosen) && isComplete();
      if (isGone && untracked(() => this.followsAddress())) untracked(() => this.select(null, false));
    });
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      if (!this.isMobile || !this.selected()) return;
      setTimeout(() => {
        const chip = host.querySelector<HTMLElement>(`.sport-${CSS.escape(this.selected() ?? '')}`);
        if (chip) this.strip().startWith(chip);
      }, SCROLL_DELAY);
    });
  }

  protected select(sport: string | null, isTap = true): void {
    if (isTap) this.analytics.reportNarrowedList(Ga4ProductList.LIVE, sport);
    const route = sport ? this.offerNav.getSportLiveOfferRoute(sport) : AppNavigationRoutes.LIVE_OFFER;
    this.showAddress?.(`/${route}`);
    this.filters.updateSelectedSport(sport);
  }

  protected openFlashBets(): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes.KERO_SPORTS}`);
  }

  protected openEsports(): void {
    this.analytics.reportNarrowedList(Ga4ProductList.LIVE, 'E');
    void this.nav.navigateForward(`/${AppNavigationRoutes.ODDIN}/${ESPORTS_START}`);
  }

  private followsAddress(): boolean {
    const address = this.address()?.currentRoute ?? '';
    return !this.isMobile || this.offerNav.isCurrentRouteLiveOffer(address, this.selected());
  }
}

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
import { OfferNavService } from '../../routing/offer-nav-service';
import { createAddressUpdater } from '../../routing/address-updater';
import { SideScroll } from '../../shared-ui/side-scroll/side-scroll';
import { KeroService } from '../flash-bets/kero-service';

/** Start parameter that opens the live timeline in the e-sports iframe, in the format that it expects. */
const ESPORTS_START = btoa('{"route":"/timeline","type":"live"}');
const SCROLL_DELAY = 500;

/**
 * Selects one or all of the sports with running matches. On the live list, the selection is part of the address.
 */
@Component({
  selector: 'qz-live-sports',
  imports: [SideScroll, TranslatePipe],
  templateUrl: './live-sports.html',
  styleUrl: '../../offer-view/sport-filter/sport-filter.css',
  host: { role: 'group' },
})
export class LiveSports {
  /** The sports that have matches with the other filters applied. */
  readonly filteredSports = input<ReadonlySet<string>>(new Set());
  readonly activeAnyFilter = input(false);

  private readonly filters = inject(LiveFilterService);
  protected readonly selected = toSignal(this.filters.getSelectedSportAsObservable());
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
  private readonly flashBets = toSignal(inject(KeroService).getLiveEventsUpdatedAsObservable());
  private readonly providers = inject(ProvidersService);
  private readonly areProvidersKnown = toSignal(this.providers.isProvidersDataReady());
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly offerNav = inject(OfferNavService);
  private readonly nav = inject(NavController);
  private readonly isMobile = inject(ViewTypeService).isViewTypeMobile();
  /** Undefined on the home page, which has the same sports but keeps its own address. */
  private readonly showAddress = inject(Router).url.includes(AppNavigationRoutes.LIVE_OFFER)
    ? createAddressUpdater()
    : undefined;

  constructor() {
    const route = inject(ActivatedRoute);
    const { params, data } = (route.firstChild ?? route).snapshot;
    const sport = (route.snapshot.params['sport'] ?? params['sport'] ?? null) as string | null;
    if (sport && data['origin'] !== 'LIVE_SPECIAL') this.filters.updateSelectedSport(sport);

    let addressSport = sport;
    effect(() => {
      const chosen = this.selected() ?? null;
      // On a phone's home page, a sport without running matches stays selected.
      const shouldResetEndedSport = !this.isMobile || !!this.showAddress;
      if (chosen && shouldResetEndedSport && this.live.hasSportEnded(chosen)) {
        untracked(() => this.filters.updateSelectedSport(null));
      } else if (chosen !== addressSport) {
        addressSport = chosen;
        const path = chosen ? this.offerNav.getSportLiveOfferRoute(chosen) : AppNavigationRoutes.LIVE_OFFER;
        this.showAddress?.(`/${path}`);
      }
    });
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      if (!this.isMobile || !this.selected()) return;
      setTimeout(() => {
        const chip = host.querySelector<HTMLElement>(`.sport-${CSS.escape(this.selected() ?? '')}`);
        if (chip) this.strip().scrollToElement(chip);
      }, SCROLL_DELAY);
    });
  }

  protected select(sport: string | null): void {
    this.analytics.reportFilteredList(Ga4ProductList.LIVE, sport);
    this.filters.updateSelectedSport(sport);
  }

  protected openFlashBets(): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes.KERO_SPORTS}`);
  }

  protected openEsports(): void {
    this.analytics.reportFilteredList(Ga4ProductList.LIVE, 'E');
    void this.nav.navigateForward(`/${AppNavigationRoutes.ODDIN}/${ESPORTS_START}`);
  }
}

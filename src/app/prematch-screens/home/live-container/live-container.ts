import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { LiveSports } from '../../../live/live-sports/live-sports';
import { LiveBetPickGroupFilter } from '../../../live/live-bet-pick-group-filter/live-bet-pick-group-filter';
import { LiveMatch } from '../../../live/live-match/live-match';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { LiveFilter, LiveFilterService } from '../../../offer-data/filters/live-filter-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { MessageDispatcherService } from '../../../offer-data/live/message-dispatcher-service';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { renderInBatches } from '../../../shared-ui/render-in-batches';
import { LazyComponent } from '../../../shared-ui/lazy-component/lazy-component';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';

const ROWS = 5;

/** The first live matches, with the same filters as the live list. */
@Component({
  selector: 'qz-live-container',
  imports: [
    EmptyState,
    LiveBetPickGroupFilter,
    LiveMatch,
    LiveSports,
    LazyComponent,
    SkeletonRows,
    TranslatePipe,
  ],
  template: `
    @if (wsError()) {
      <p class="notice" role="status">{{ wsError() }}</p>
    }
    <qz-live-sports [filteredSports]="filteredSports()" [activeAnyFilter]="isFiltered()" />
    @if (isReady()) {
      @if (viewType() === 'MOBILE') {
        <qz-live-betpickgroup-filter
          [selectedSport]="sport()"
          [column]="column()"
          (selectedColumnOutput)="column.set($event)"
        />
      }
      @for (match of rendered(); track match.matchCode) {
        @if (viewType() === 'DESKTOP' && match.sport !== rendered()[$index - 1]?.sport) {
          <div class="market-names">
            <qz-lazy-component [load]="marketNames" [inputs]="{ selectedSport: match.sport }" />
          </div>
        }
        <qz-live-match
          [liveMatch]="match"
          [column]="column()"
          [category]="category"
          [matchIndexFromList]="$index"
        />
      } @empty {
        <qz-empty-state [message]="'message.no_matches' | translate" />
      }
      @if (liveMatches().length - rendered().length; as missing) {
        <qz-skeleton-rows matches [count]="missing" />
      }
    } @else {
      <qz-skeleton-rows matches [count]="rows" />
    }
  `,
  styles: `
    :host {
      display: block;
      container-type: inline-size;
    }

    /* Next to the name in the heading above, where it covers no match. */
    .notice {
      width: max-content;
      height: 32px;
      margin: -40px 44px 8px auto;
      color: var(--qz-warning);
      font-size: var(--qz-text-small);
      font-weight: 700;
      line-height: 32px;
      pointer-events: none;
    }

    /* Reserves space for the names, which load later. */
    .market-names {
      height: 40px;
      background: var(--qz-base);
    }

    .market-names ::ng-deep .oddsGroupIndex-3 {
      display: none;
    }

    /* A narrow column on a desktop has space for only one market, which needs no name. */
    @container (max-width: 640px) {
      .market-names,
      :host-context(.DESK-main-page-wrapper) ::ng-deep .odds > :nth-child(n + 2) {
        display: none;
      }
    }
  `,
})
export class LiveContainer {
  protected readonly rows = ROWS;
  protected readonly category = Ga4ListCategory.LIVE;
  protected readonly marketNames = async () =>
    (await import('bundles/every-visit')).LiveBetPickGroupFilterDesk;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly wsError = toSignal(inject(MessageDispatcherService).getWebsocketErrorSubject());
  protected readonly isReady = computed(() => this.live.isLiveOfferReady() && this.betPicks.isReady());
  protected readonly isFiltered = computed(() => this.filters.selectedFilter !== LiveFilter.ALL);
  protected readonly column = linkedSignal({ source: () => this.sport(), computation: () => 1 });
  /** The sport filter offers every sport that has a match with the current filter. */
  protected readonly filteredSports = computed(
    () => new Set(this.filteredMatches().map(({ sport }) => sport)),
  );
  protected readonly liveMatches = computed(() => {
    const sport = this.sport();
    return this.filteredMatches()
      .filter((match) => !sport || match.sport === sport)
      .slice(0, ROWS);
  });
  protected readonly rendered = renderInBatches(this.liveMatches, ({ matchCode }) => matchCode);

  private readonly live = inject(LiveMessageProcessorService);
  private readonly betPicks = inject(BetPickService);
  private readonly filters = inject(LiveFilterService);
  protected readonly sport = toSignal(this.filters.getSelectedSportAsObservable());
  private readonly filteredMatches = computed(() =>
    this.live.getLiveHeadersRunning().filter((match) => this.filters.displayLiveMatch(match)),
  );
}

import { Component, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import type { Ga4ProductList } from '../../../analytics/analytics-events';
import { GoogleAnalyticsHelperService } from '../../../analytics/google-analytics-helper-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import type { MatchList as Matches } from '../../../offer-data/prematch/es-match';
import { PrematchService } from '../../../offer-data/prematch/prematch-service';
import { BetPickGroupFilter } from '../../../offer-view/bet-pick-group-filter/bet-pick-group-filter';
import { MatchList } from '../../../offer-view/match-list/match-list';
import { offerList } from '../../../offer-view/offer-list';
import { SportFilter } from '../../../offer-view/sport-filter/sport-filter';
import { HomeReloads } from '../home-reloads';

const FIRST_ROWS = 10;

/** Settings of one block on the home page. */
export interface BlockSource {
  /** Unique name of the block, for the ids of its buttons and its cached responses. */
  readonly location: string;
  readonly category: string;
  readonly list: Ga4ProductList;
  /** Shows the rest of the matches when the user reaches the end of the list. */
  readonly canShowAll?: boolean;
  readonly sports: (offer: PrematchService) => Observable<string[]>;
  readonly matches: (offer: PrematchService, sport: string | null) => Observable<Matches>;
}

/** Short list of matches on the home page, of all sports or of one. */
@Component({
  selector: 'qz-prematch-block',
  imports: [BetPickGroupFilter, MatchList, SportFilter],
  template: `
    <qz-sport-filter
      [sports]="sports.value()"
      [selectedSport]="sport()"
      (selectedSportOutput)="selectSport($event)"
    />
    @if (viewType() === 'MOBILE') {
      <qz-betpickgroup-filter
        [hidden]="!matches.value()?.esMatches?.length"
        [sport]="sport()"
        [location]="source().location"
        (columnOutput)="column.set($event)"
        (favOutput)="starredMarkets.set($event)"
      />
    }
    <qz-match-list
      [matches]="matches.value()?.esMatches"
      [list]="sport()"
      [firstRows]="firstRows"
      [moreRows]="moreRows()"
      [column]="column()"
      [markets]="1"
      [category]="source().category"
      [loading]="matches.isLoading()"
      [failed]="matches.hasFailed()"
      (retry)="reload()"
    />
  `,
})
export class PrematchBlock {
  readonly source = input.required<BlockSource>();

  protected readonly firstRows = FIRST_ROWS;
  protected readonly moreRows = computed(() => (this.source().canShowAll ? Infinity : 0));
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly sport = signal<string | null>(null);
  protected readonly column = signal(1);
  /** Whether the market filter shows only the user's favourite markets. */
  protected readonly starredMarkets = signal(false);
  protected readonly sports = offerList(
    () => `home-${this.source().location}-sports`,
    () => this.source().sports(this.offer),
  );
  protected readonly matches = offerList(
    () => `home-${this.source().location}-${this.sport()}`,
    () => this.source().matches(this.offer, this.sport()),
  );

  private readonly offer = inject(PrematchService);
  private readonly betPicks = inject(BetPickService);
  private readonly analytics = inject(GoogleAnalyticsHelperService);

  constructor() {
    inject(HomeReloads)
      .requested.pipe(takeUntilDestroyed())
      .subscribe(() => this.reload());
  }

  /** Selecting the same sport again reloads its matches. */
  protected selectSport(sport: string | null): void {
    if (sport === this.sport()) {
      this.reload();
      return;
    }
    this.sport.set(sport);
    this.analytics.reportFilteredList(this.source().list, sport);
    this.column.set(this.betPicks.getPMFirstColumn(sport, this.starredMarkets()));
    this.sports.reload();
  }

  protected reload(): void {
    this.sports.reload();
    this.matches.reload();
  }
}

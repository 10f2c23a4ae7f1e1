import { formatDate } from '@angular/common';
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { EMPTY, Subject, catchError, filter, interval, merge, switchMap } from 'rxjs';
import { onlineAgain } from '../../core/device/online-again';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { PlatformClock } from '../../core/requests/platform-clock';
import { AppSettings } from '../../core/settings/app-settings';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { CategoriesService } from '../../offer-data/prematch/categories-service';
import type { TimeFilterChoices } from '../../offer-data/prematch/offer-category';
import { tomorrowOf } from './tomorrow';

const ALL: OfferFilter = { type: 'all', child: null };
/** Interval in milliseconds for checking whether the choices are missing or from yesterday. */
const CHECK_INTERVAL = 60_000;

interface TimeCell {
  readonly filter: OfferFilter;
  /** Missing for hours, which need no translation. */
  readonly text?: 'global.today' | 'global.tomorrow' | 'global.all';
}

/**
 * Filters the pre-match offer by the next hours or by a day. The parent component decides when to load the
 * choices.
 */
@Component({
  selector: 'qz-categories-filter',
  imports: [TranslatePipe],
  template: `
    @if (!hasFailed()) {
      <div role="group" [attr.aria-label]="'offer.time_filter' | translate">
        @for (cell of cells(); track cell.filter.child) {
          <button
            type="button"
            [class.selected]="selected().child === cell.filter.child"
            [attr.aria-pressed]="selected().child === cell.filter.child"
            (click)="select(cell.filter)"
          >
            {{ cell.text ? (cell.text | translate) : cell.filter.child + 'h' }}
          </button>
        }
      </div>
    }
  `,
  styleUrl: './categories-filter.css',
  host: { '[class.slideUpHeader]': 'slideUpHeader()' },
})
export class CategoriesFilter {
  readonly slideUpHeader = input(false);
  readonly filterSelected = output<OfferFilter>();

  protected readonly selected = signal<OfferFilter>(ALL);
  /** Set if the choices can't be loaded. Until then their space is reserved, so that nothing below is moved. */
  protected readonly hasFailed = signal(false);
  protected readonly cells = computed(() => {
    const choices = this.choices();
    if (!choices) return [];
    const [today, tomorrow = tomorrowOf(new Date())] = choices.forDayList;
    const cells: TimeCell[] = choices.inNextHoursList.map((hours) => ({
      filter: { type: 'hour', child: hours },
    }));
    if (today) cells.push({ filter: { type: 'date', child: today }, text: 'global.today' });
    cells.push({ filter: { type: 'date', child: tomorrow }, text: 'global.tomorrow' });
    cells.push({ filter: ALL, text: 'global.all' });
    return cells;
  });

  private readonly filters = inject(FilterParamsService);
  private readonly settings = inject(AppSettings);
  private readonly clock = inject(PlatformClock);
  private readonly choices = signal<TimeFilterChoices | null>(null);
  private readonly loads = new Subject<void>();

  constructor() {
    const categories = inject(CategoriesService);
    const checks = merge(interval(CHECK_INTERVAL), onlineAgain());
    merge(this.loads, checks.pipe(filter(() => this.hasFailed() || this.areChoicesOutdated())))
      .pipe(
        switchMap(() =>
          categories.getCategoriesFilter().pipe(
            catchError(() => {
              this.hasFailed.set(!this.choices());
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((choices) => {
        this.hasFailed.set(false);
        this.choices.set(choices);
        this.replacePastDay();
      });
  }

  /** Selects a filter without waiting for the choices, so that the lists below can load at the same time. */
  loadFilterData(reset: boolean): void {
    this.loads.next();
    this.select(reset ? ALL : this.selected());
  }

  selectedOption(type: OfferFilter['type'], child?: string | number | null): void {
    this.select(type === 'all' ? ALL : ({ type, child } as OfferFilter));
  }

  /**
   * Emits a new object every time, because lists reload only then. This way a second tap on a cell also reloads
   * them.
   */
  protected select(choice: OfferFilter): void {
    const filter = { ...choice };
    this.selected.set(filter);
    this.filters.changeFilter(filter);
    this.filterSelected.emit(filter);
  }

  /** Whether the choices are from yesterday, in the platform's time zone. */
  private areChoicesOutdated(): boolean {
    const today = formatDate(this.clock.now() + this.settings.timezoneOffsetInMs, 'dd.MM.', 'en');
    const [known] = this.choices()?.forDayList ?? [];
    return !!known && known !== today;
  }

  /** Selects today if the selected day has passed. */
  private replacePastDay(): void {
    const days = this.cells().flatMap(({ filter }) => (filter.type === 'date' ? [filter] : []));
    const { type, child } = this.selected();
    if (type === 'date' && !days.some((day) => day.child === child)) this.select(days[0]!);
  }
}

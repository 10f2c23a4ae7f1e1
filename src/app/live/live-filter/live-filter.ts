/*
 * Draws a row of filter buttons and keeps it in step with the filter that the live lists share. A
 * click only informs the filter service, and the service reports the new filter back through its
 * observable, which then marks the button. A change made elsewhere takes the same path.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { LiveFilter, LiveFilterService } from '../../offer-data/filters/live-filter-service';

/**
 * The order here is the order of the buttons, after the one for all matches.
 */
const CHOICES = [
  { filter: LiveFilter.LMT, icon: 'icon-tracker', text: 'live.filter_tracker' },
  { filter: LiveFilter.STREAM, icon: 'icon-video', text: 'live.filter_stream' },
  { filter: LiveFilter.BET_BUILDER, icon: 'icon-bet-builder', text: 'live.filter_bet_builder' },
] as const;

/** Filters all live lists by matches with a tracker, a video stream or a bet builder. */
@Component({
  selector: 'qz-live-filter',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      [class.selected]="selected() === LiveFilter.ALL"
      [attr.aria-pressed]="selected() === LiveFilter.ALL"
      (click)="choose(LiveFilter.ALL)"
    >
      <span>{{ 'global.all' | translate }}</span>
    </button>
    @for (choice of choices; track choice.filter) {
      <button
        type="button"
        [class.selected]="selected() === choice.filter"
        [attr.aria-pressed]="selected() === choice.filter"
        [attr.aria-label]="choice.text | translate"
        (click)="choose(choice.filter)"
      >
        <span [class]="choice.icon"></span>
      </button>
    }
  `,
  styleUrl: './live-filter.css',
  host: { role: 'group' },
})
export class LiveFilterBar {
  readonly selectedFilter = input<LiveFilter>(LiveFilter.ALL);

  protected readonly LiveFilter = LiveFilter;
  /**
   * Can be set by the subscription below, and starts again from the input whenever the input
   * changes.
   */
  protected readonly selected = linkedSignal(() => this.selectedFilter());
  private readonly filters = inject(LiveFilterService);
  /**
   * Evaluated once per component, so a later change of a setting does not add or remove buttons.
   * It needs the service field above it, and the list of choices below needs this record.
   */
  private readonly isOffered = {
    [LiveFilter.LMT]: true,
    [LiveFilter.STREAM]: inject(ParameterUtils).isIcParameterOn('enableMatchStream'),
    [LiveFilter.BET_BUILDER]: this.filters.isBetBuilderEnabled(),
  };
  protected readonly choices = CHOICES.filter(({ filter }) => this.isOffered[filter]);

  /**
   * The subscription is made in the constructor because takeUntilDestroyed without an argument
   * needs an injection context. It ends with the component.
   */
  constructor() {
    this.filters
      .getSelectedLiveFilterAsObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((filter) => this.selected.set(filter));
  }

  /**
   * Does not mark the button itself. The mark follows when the service emits the filter, so there
   * is one source of truth.
   */
  protected choose(filter: LiveFilter): void {
    this.filters.updateFilter(filter);
  }
}

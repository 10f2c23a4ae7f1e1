/*
 * Offers a button for live results and one for each given day, and marks the active one. A click
 * only emits the formatted day; the marking follows the handler's streams, so it changes once the
 * handler has published the new selection. The parent therefore has to pass the outputs on to the
 * handler.
 */
import { DatePipe } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ResultsHandlerService, formatDay } from '../results-handler-service';

/** Selects the live results or one of the last days. `ResultsHandlerService` stores the selection. */
@Component({
  selector: 'qz-results-date-filter',
  imports: [DatePipe, TranslatePipe],
  template: `
    <button type="button" [class.selected]="showLive()" [attr.aria-pressed]="showLive()" (click)="setLive()">
      {{ 'router.home.live' | translate }}
    </button>
    @for (date of dateFilter(); track date.getTime()) {
      <button
        type="button"
        [class.selected]="isSelected(date)"
        [attr.aria-pressed]="isSelected(date)"
        (click)="updateDay(date)"
      >
        @switch ($index) {
          @case (0) {
            {{ 'global.today' | translate }}
          }
          @case (1) {
            {{ 'global.yesterday' | translate }}
          }
          @default {
            {{ date | date: 'dd.MM.' }}
          }
        }
      </button>
    }
  `,
  styleUrl: '../../offer-view/bet-pick-group-filter/bet-pick-group-filter.css',
  host: { role: 'group' },
})
export class ResultsDateFilter {
  /** Starts with today. */
  readonly dateFilter = input.required<readonly Date[]>();
  /**
   * Both outputs carry a day as text in the format of `formatDay`. Which output fires tells the
   * parent whether live results or the whole day are wanted.
   */
  readonly selectedLiveOutput = output<string>();
  readonly selectedDateOutput = output<string>();

  private readonly handler = inject(ResultsHandlerService);
  protected readonly showLive = toSignal(this.handler.getShowLiveAsObservable());
  private readonly selectedDay = toSignal(this.handler.getSelectedDayAsObservable());

  protected isSelected(date: Date): boolean {
    // Live results have a selected day as well, so without the first check today would be marked
    // together with the live button. Comparing the formatted days ignores the time of day.
    return !this.showLive() && formatDay(date) === this.selectedDay();
  }

  /** Live results belong to the first day, which is today. */
  protected setLive(): void {
    // With an empty list there is no first day, and the click does nothing.
    const [today] = this.dateFilter();
    if (today) this.selectedLiveOutput.emit(formatDay(today));
  }

  protected updateDay(date: Date): void {
    this.selectedDateOutput.emit(formatDay(date));
  }
}

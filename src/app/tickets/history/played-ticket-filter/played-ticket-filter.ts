import { DatePipe, TitleCasePipe } from '@angular/common';
import { Component, type OnInit, inject, input, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { chooseMonth, monthNumber } from '../../../shared-ui/month-filter-modal/choose-month';
import type { TicketsFilterChange, TimeFilter, TypeFilter } from '../history-query';

const TYPES = [
  ['ALL', '', 'profile_t_history.all'],
  ['WON', 'icon-status odd-status-win', 'profile_t_history.won'],
  ['LOSS', 'icon-status odd-status-loss', 'profile_t_history.lost'],
  ['OPEN', 'icon-status odd-status-unknown', 'profile_t_history.active'],
] as const;
const TIMES = [
  ['today', 'global.today'],
  ['yesterday', 'global.yesterday'],
  ['rest', 'profile_transactions.thirty_days'],
] as const;

/** Filters the played tickets by result and date, and switches between their pages. */
@Component({
  selector: 'qz-user-played-ticket-filter',
  imports: [DatePipe, TitleCasePipe, TranslatePipe],
  templateUrl: './played-ticket-filter.html',
  styleUrl: '../../../shared-ui/history-filter.css',
})
export class PlayedTicketFilter implements OnInit {
  readonly hasNext = input(false);
  readonly hasPrev = input(false);
  readonly loading = input(false);
  readonly ticketsFilterChanged = output<TicketsFilterChange>();

  protected readonly types = TYPES;
  protected readonly times = TIMES;
  protected readonly typeFilter = signal<TypeFilter>('ALL');
  protected readonly timeFilter = signal<TimeFilter>('today');
  protected readonly month = signal<Date | null>(null);
  protected readonly numberOfMonthsInFilter = Number(
    inject(ParameterUtils).getIcParameterValue('numberOfMonthsInFilter') ?? 0,
  );
  protected readonly language = inject(TranslateService).getCurrentLang() ?? undefined;
  private readonly modals = inject(Modals);
  private page = 1;

  ngOnInit(): void {
    this.updateFilter('ALL', 'today');
  }

  /** Goes to the first page unless a step to another page is given. */
  updateFilter(
    type: TypeFilter,
    time: TimeFilter,
    step: TicketsFilterChange['nextClicked'] = 0,
    page = 1,
    month: Date | null = null,
  ): void {
    this.typeFilter.set(type);
    this.timeFilter.set(time);
    this.month.set(month);
    this.page = page;
    this.ticketsFilterChanged.emit({
      timeFilter: time,
      typeFilter: type,
      nextClicked: step,
      page,
      month: month && monthNumber(month),
    });
  }

  protected incresePage(): void {
    if (this.hasNext() && !this.loading()) this.changePage(1);
  }

  protected decresePage(): void {
    if (this.hasPrev() && !this.loading()) this.changePage(-1);
  }

  protected async openMonthFilterModal(): Promise<void> {
    const month = await chooseMonth(this.modals, this.numberOfMonthsInFilter, this.month());
    if (month) this.updateFilter(this.typeFilter(), 'month', 0, 1, month);
  }

  private changePage(step: 1 | -1): void {
    this.updateFilter(this.typeFilter(), this.timeFilter(), step, this.page + step, this.month());
  }
}

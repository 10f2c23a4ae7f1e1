import { DatePipe, TitleCasePipe } from '@angular/common';
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import '../../../core/texts/locales';
import { chooseMonth, monthNumber } from '../../../shared-ui/month-filter-modal/choose-month';
import {
  type AccountType,
  FIRST_FILTER,
  FIRST_HISTORY_FILTER,
  type TransactionFilter,
  type TransactionHistoryFilter,
} from '../transaction-filter';

const ACCOUNTS = [
  { type: 'INTERNET', text: 'tickets.accountTypeInternet' },
  { type: 'FB', text: 'ticket.accountType.freebet' },
] as const;
const PERIODS = [
  { days: '7', view: 'WEEK', text: 'profile_t_history.seven_days' },
  { days: '30', view: 'ALL', text: 'profile_transactions.thirty_days' },
] as const;
type Period = (typeof PERIODS)[number];

/**
 * Filters the transactions by time and account, and switches between pages. The edition uses either numbered
 * pages or the transaction history, each with its own filter.
 */
@Component({
  selector: 'qz-transactions-filter',
  imports: [DatePipe, TitleCasePipe, TranslatePipe],
  templateUrl: './transactions-filter.html',
  styleUrls: ['../../../shared-ui/history-filter.css', './transactions-filter.css'],
})
export class TransactionsFilter {
  readonly numOfPages = input(0);
  readonly hasNext = input(false);
  readonly hasPrev = input(false);
  /** Id of the previous page. */
  readonly startId = input<unknown>(null);
  /** Id of the next page. */
  readonly endId = input<unknown>(null);
  /** Whether the shown page is outdated, and with it the ids of the previous and next page. */
  readonly loading = input(false);
  readonly filterChanged = output<TransactionFilter>();
  readonly filterHistoryChanged = output<TransactionHistoryFilter>();

  protected readonly accounts = ACCOUNTS;
  protected readonly periods = PERIODS;
  protected readonly month = signal<Date | null>(null);
  protected readonly language = inject(TranslateService).getCurrentLang() ?? undefined;
  private readonly modals = inject(Modals);
  private readonly parameters = inject(ParameterUtils);
  protected readonly useHistory = this.parameters.isIcParameterOn('useTransactionHistory');
  /** Months can only be selected with the transaction history. */
  protected readonly numberOfMonthsInFilter = this.useHistory
    ? Number(this.parameters.getIcParameterValue('numberOfMonthsInFilter') ?? 0)
    : 0;
  private readonly filter = signal(FIRST_FILTER);
  private readonly history = signal(FIRST_HISTORY_FILTER);
  protected readonly accountType = computed(
    () => (this.useHistory ? this.history() : this.filter()).accountType,
  );
  protected readonly canGoBack = computed(() => (this.useHistory ? this.hasPrev() : this.filter().page! > 1));
  protected readonly canGoForward = computed(() =>
    this.useHistory ? this.hasNext() : this.filter().page! < this.numOfPages(),
  );

  protected isSelected({ days, view }: Period): boolean {
    return this.useHistory ? this.history().transactionHistoryView === view : this.filter().days === days;
  }

  protected choosePeriod({ days, view }: Period): void {
    this.month.set(null);
    this.updateTranactionFilter({ days }, { transactionHistoryView: view, month: null });
  }

  protected chooseAccount(accountType: AccountType): void {
    this.updateTranactionFilter({ accountType }, { accountType });
  }

  protected async openMonthFilterModal(): Promise<void> {
    const month = await chooseMonth(this.modals, this.numberOfMonthsInFilter, this.month());
    if (!month) return;
    this.month.set(month);
    this.updateTranactionFilter({}, { transactionHistoryView: 'YEAR', month: monthNumber(month) });
  }

  protected turnPage(isNext: boolean): void {
    if (this.loading()) return;
    const startId = isNext ? this.endId() : this.startId();
    this.send({ page: this.filter().page! + (isNext ? 1 : -1) }, { previousNext: isNext, startId });
  }

  /** Any change of the filter returns to the first page. */
  private updateTranactionFilter(change: TransactionFilter, historyChange: TransactionHistoryFilter): void {
    this.send({ page: 1, ...change }, { startId: null, previousNext: null, ...historyChange });
  }

  private send(change: TransactionFilter, historyChange: TransactionHistoryFilter): void {
    if (this.useHistory) {
      this.history.update((filter) => ({ ...filter, ...historyChange }));
      this.filterHistoryChanged.emit(this.history());
    } else {
      this.filter.update((filter) => ({ ...filter, ...change }));
      this.filterChanged.emit(this.filter());
    }
  }
}

import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import {
  FIRST_HISTORY_FILTER,
  type TransactionFilter,
  type TransactionHistoryFilter,
} from '../transaction-filter';
import { TransactionList } from '../transaction-list/transaction-list';
import { TransactionsFilter } from '../transactions-filter/transactions-filter';
import type { UserTransactions } from '../user-transaction';
import { UserTransactionsService } from '../user-transactions-service';

/** Shows the user's transactions. */
@Component({
  selector: 'qz-user-transactions-page',
  imports: [Failure, Page, SkeletonRows, TransactionList, TransactionsFilter, TranslatePipe],
  template: `
    <qz-page
      [backTo]="home"
      [titleTo]="profile"
      [title]="
        (viewType() === 'MOBILE' ? 'router.profile.transactions' : 'profile_menu.transactions') | translate
      "
    >
      <qz-transactions-filter
        pageFilter
        [numOfPages]="lastResponse()?.transactionFilterForm?.numOfPages ?? 0"
        [hasNext]="!!lastResponse()?.hasNext"
        [hasPrev]="!!lastResponse()?.hasPrevious"
        [startId]="lastResponse()?.startIdPrevious"
        [endId]="lastResponse()?.startIdNext"
        [loading]="answer.isLoading() || !!answer.error()"
        (filterChanged)="applyFilter($event)"
        (filterHistoryChanged)="applyFilter($event)"
      />
      @if (answer.error()) {
        <qz-failure (retry)="answer.reload()" />
      }
      @if (lastResponse(); as list) {
        <qz-transaction-accordion-list
          [class.outdated]="isOutdated()"
          [attr.aria-busy]="isOutdated()"
          [transactions]="list.transactionsWithCount?.transactions"
          [providerMap]="list.providerMap"
          [ccy]="list.ccy"
        />
      } @else if (answer.isLoading()) {
        <qz-skeleton-rows [count]="10" />
      }
    </qz-page>
  `,
  styles: `
    .outdated {
      opacity: 0.4;
      transition: opacity 150ms 150ms;
      pointer-events: none;
    }

    :host-context(.DESK-main-page-wrapper) qz-transactions-filter {
      border-radius: 10px 10px 0 0;
    }

    :host-context(.DESK-main-page-wrapper) qz-transaction-accordion-list {
      border-radius: 0 0 10px 10px;
    }
  `,
})
export class TransactionsPage {
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly profile = `/${AppNavigationRoutes.PROFILE}`;
  private readonly service = inject(UserTransactionsService);
  private readonly parameters = inject(ParameterUtils);
  private readonly useHistory = this.parameters.isIcParameterOn('useTransactionHistory');
  private readonly page = viewChild(Page);
  /** `null` until the user selects a filter; the platform then returns its default list. */
  private readonly filter = signal<TransactionFilter | TransactionHistoryFilter | null>(null);
  protected readonly answer = rxResource({
    params: () => this.filter(),
    stream: ({ params }) => {
      if (this.useHistory) {
        return this.service.getFilteredUserTransactionHistory(
          (params as TransactionHistoryFilter | null) ?? FIRST_HISTORY_FILTER,
        );
      }
      return params
        ? this.service.getFilteredUserTransaction(params as TransactionFilter)
        : this.service.getUserTransactions();
    },
  });
  /** The last response stays visible until the next one arrives. */
  protected readonly lastResponse = linkedSignal<UserTransactions | undefined, UserTransactions | undefined>({
    source: () => (this.answer.hasValue() ? this.answer.value() : undefined),
    computation: (newest, last) => newest ?? last?.value,
  });
  /** Whether the shown list belongs to an earlier filter. */
  protected readonly isOutdated = computed(() => ['loading', 'error'].includes(this.answer.status()));

  constructor() {
    if (this.parameters.getIcParameterValue('luckySixTicketDetailsUrl')) this.service.getNSoftKey();
  }

  protected applyFilter(filter: TransactionFilter | TransactionHistoryFilter): void {
    this.page()?.scrollToTop();
    this.filter.set(filter);
  }
}

export const UserTransactionsPageModule: Routes = [{ path: '', component: TransactionsPage }];

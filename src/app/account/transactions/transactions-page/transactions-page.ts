import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { FIRST_HISTORY_FILTER } from '../transaction-filter';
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
        [loading]="response.isLoading() || !!response.error()"
        (filterChanged)="load(transactions.getFilteredUserTransaction($event))"
        (filterHistoryChanged)="load(transactions.getFilteredUserTransactionHistory($event))"
      />
      @if (response.error()) {
        <qz-failure (retry)="response.reload()" />
      }
      @if (lastResponse(); as list) {
        <qz-transaction-accordion-list
          [class.outdated]="isOutdated()"
          [attr.aria-busy]="isOutdated()"
          [transactions]="list.transactionsWithCount?.transactions"
          [providerMap]="list.providerMap"
          [ccy]="list.ccy"
        />
      } @else if (response.isLoading()) {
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
  protected readonly transactions = inject(UserTransactionsService);
  private readonly parameters = inject(ParameterUtils);
  private readonly page = viewChild(Page);
  /** The request for the shown transactions. */
  private readonly request = signal(
    this.parameters.isIcParameterOn('useTransactionHistory')
      ? this.transactions.getFilteredUserTransactionHistory(FIRST_HISTORY_FILTER)
      : this.transactions.getUserTransactions(),
  );
  protected readonly response = rxResource({
    params: () => this.request(),
    stream: ({ params: request }) => request,
  });
  /** The last response stays visible until the next one arrives. */
  protected readonly lastResponse = linkedSignal<UserTransactions | undefined, UserTransactions | undefined>({
    source: () => (this.response.hasValue() ? this.response.value() : undefined),
    computation: (newest, last) => newest ?? last?.value,
  });
  /** Whether the shown list belongs to an earlier filter. */
  protected readonly isOutdated = computed(() => ['loading', 'error'].includes(this.response.status()));

  constructor() {
    if (this.parameters.getIcParameterValue('luckySixTicketDetailsUrl')) this.transactions.getNSoftKey();
  }

  protected load(request: Observable<UserTransactions>): void {
    this.page()?.scrollToTop();
    this.request.set(request);
  }
}

export const UserTransactionsPageModule: Routes = [{ path: '', component: TransactionsPage }];

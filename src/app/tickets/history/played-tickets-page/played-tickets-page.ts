import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { startWith, switchMap } from 'rxjs';
import type { PlayedTicketList, PlayedTicketsForm, TicketHistoryFilter } from '../played-tickets';
import { UserPlayedTicketsService } from '../user-played-tickets-service';
import { Page } from '../../../chrome/page/page';
import { LoginService } from '../../../core/session/login-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { type TicketsFilterChange, historyQuery, shortQuery } from '../history-query';
import { PlayedTicketFilter } from '../played-ticket-filter/played-ticket-filter';
import { PlayedTicketsList } from '../played-tickets-list/played-tickets-list';

/** Page with all tickets of the user. */
@Component({
  selector: 'qz-user-played-tickets-page',
  imports: [Failure, Page, PlayedTicketFilter, PlayedTicketsList, SkeletonRows, TranslatePipe],
  template: `
    <qz-page
      [backTo]="home"
      [title]="
        (viewType() === 'MOBILE' ? 'nx_profile_menu.played_tickets' : 'profile_menu.played_tickets')
          | translate
      "
    >
      <qz-user-played-ticket-filter
        pageFilter
        [hasNext]="!!list()?.hasNext"
        [hasPrev]="!!list()?.hasPrevious"
        [loading]="response.isLoading() || !!response.error()"
        (ticketsFilterChanged)="applyFilter($event)"
      />
      @if (response.error()) {
        <qz-failure (retry)="response.reload()" />
      }
      @if (list(); as shown) {
        <qz-played-tickets-accordion-list
          [class.outdated]="isOutdated()"
          [attr.aria-busy]="isOutdated()"
          [tickets]="shown.tickets"
        />
      } @else if (response.isLoading()) {
        <qz-skeleton-rows />
      }
    </qz-page>
  `,
  styles: `
    .outdated {
      opacity: 0.4;
      transition: opacity 150ms 150ms;
      pointer-events: none;
    }

    /* This page has no side column. At full width the amounts would be too far from their tickets. */
    :host-context(.DESK-main-page-wrapper) {
      justify-self: center;
      width: 100%;
      max-width: 960px;
    }
  `,
})
export class PlayedTicketsPage {
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly response = rxResource({
    params: () => this.query(),
    stream: ({ params }) =>
      this.playedTickets.getReloadPlayedTicketsObservable().pipe(
        startWith(null),
        switchMap(() => this.login.logoutIfNull(this.playedTickets.getPlayedTickets(params))),
      ),
  });
  /** Keeps the last list until the next one is loaded. */
  protected readonly list = linkedSignal<PlayedTicketList | null | undefined, PlayedTicketList | undefined>({
    source: () => (this.response.hasValue() ? this.response.value() : undefined),
    computation: (newest, last) => newest ?? last?.value,
  });
  /** Whether the list shown belongs to an older query. */
  protected readonly isOutdated = computed(() => this.response.status() === 'loading');
  private readonly page = viewChild(Page);
  private readonly query = signal<TicketHistoryFilter | PlayedTicketsForm | undefined>(undefined);
  private readonly playedTickets = inject(UserPlayedTicketsService);
  private readonly login = inject(LoginService);
  private readonly useTicketHistory = inject(ParameterUtils).isIcParameterOn('useTicketHistory');

  protected applyFilter(change: TicketsFilterChange): void {
    this.page()?.scrollToTop();
    this.query.set(this.useTicketHistory ? historyQuery(change, this.list()) : shortQuery(change));
  }
}

export const UserPlayedTicketsPageModule: Routes = [{ path: '', component: PlayedTicketsPage }];

import { Component, ElementRef, effect, inject, input, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { type Observable, filter } from 'rxjs';
import { rxResource, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NotificationService } from '../../../account/notifications/notification-service';
import { UserService } from '../../../account/user/user-service';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { UserRequests } from '../../../core/session/user-requests';
import type { VudoResponse } from '../../../core/session/vudo-response';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';
import { PrepaymentCountdown } from '../prepayment-countdown/prepayment-countdown';
import { PrepayoutService } from '../prepayout-service';

/** Dialog with the platform's cash-out offer for an open ticket, which the user accepts or rejects. */
@Component({
  selector: 'qz-ticket-prepayment',
  imports: [CurrencyFormatPipe, IonSpinner, PlayedTicketView, PrepaymentCountdown, TranslatePipe],
  templateUrl: './ticket-prepayment.html',
  styleUrl: '../../ticket-dialog.css',
})
export class TicketPrepayment {
  readonly ticketUuid = input.required<string>();
  readonly prepaymentUuid = input.required<string>();
  readonly proposedPayout = input.required<number>();
  /** Milliseconds since the epoch. */
  readonly requestDeadline = input.required<number>();

  protected readonly hasChosen = signal(false);
  protected readonly hasFailed = signal(false);
  private readonly ticketResource = rxResource({
    params: () => this.ticketUuid(),
    stream: ({ params }) => this.users.getTicketByUuid(params),
  });
  private readonly offers = inject(PrepayoutService);
  private readonly users = inject(UserService);
  private readonly userRequests = inject(UserRequests);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // Close if another tab has answered or the offer is no longer valid.
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .pipe(
        filter(({ data }) => data?.['ticketUuid'] === this.ticketUuid() && !this.hasChosen()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.close());
    // The code that opened the dialog then reports the payout.
    effect(() => {
      if (this.ticket()?.prepayment) this.close();
    });
  }

  /** The offer can also be answered while the ticket is not loaded. */
  protected ticket() {
    return this.ticketResource.hasValue() ? this.ticketResource.value().ITicket : null;
  }

  protected accept(): void {
    void this.choose(this.offers.acceptPrepayment(this.prepaymentUuid()));
  }

  protected reject(): void {
    void this.choose(this.offers.rejectPrepayment(this.prepaymentUuid()));
  }

  /** Closes this dialog, not another one that may have opened on top of it. */
  protected close(response?: VudoResponse): void {
    void this.host.closest('ion-modal')?.dismiss(response);
  }

  /** If the user has just answered, the dialog stays open until the response has arrived. */
  protected closeExpired(): void {
    if (!this.hasChosen() || this.hasFailed()) this.close();
  }

  private async choose(request: Observable<VudoResponse>): Promise<void> {
    this.hasChosen.set(true);
    const response = await this.userRequests.responseFor(request);
    if (response !== null) return this.close(response);
    this.hasFailed.set(true);
    // The request may have succeeded and only its response got lost, so check the ticket.
    this.ticketResource.reload();
  }
}

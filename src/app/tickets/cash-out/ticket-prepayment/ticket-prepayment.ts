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

/** What the platform offers for a running ticket, for the user to accept or to reject. */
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
  private readonly answer = rxResource({
    params: () => this.ticketUuid(),
    stream: ({ params }) => this.users.getTicketByUuid(params),
  });
  private readonly offers = inject(PrepayoutService);
  private readonly users = inject(UserService);
  private readonly userRequests = inject(UserRequests);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // Another tab has answered, or the offer has gone.
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .pipe(
        filter(({ data }) => data?.['ticketUuid'] === this.ticketUuid() && !this.hasChosen()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.close());
    // Whoever has opened the dialog tells that the money has come.
    effect(() => {
      if (this.ticket()?.prepayment) this.close();
    });
  }

  /** The offer stands by itself: it can be answered without the ticket. */
  protected ticket() {
    return this.answer.hasValue() ? this.answer.value().ITicket : null;
  }

  protected accept(): void {
    void this.choose(this.offers.acceptPrepayment(this.prepaymentUuid()));
  }

  protected reject(): void {
    void this.choose(this.offers.rejectPrepayment(this.prepaymentUuid()));
  }

  /** This dialog and no other: one may have come over it. */
  protected close(answer?: VudoResponse): void {
    void this.host.closest('ion-modal')?.dismiss(answer);
  }

  private async choose(request: Observable<VudoResponse>): Promise<void> {
    this.hasChosen.set(true);
    const answer = await this.userRequests.answerFor(request);
    if (answer !== null) return this.close(answer);
    this.hasFailed.set(true);
    // Only the answer may have been lost.
    this.answer.reload();
  }
}

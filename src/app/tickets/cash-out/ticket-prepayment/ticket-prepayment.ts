import { Component, DestroyRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { type Observable, interval, map, startWith, throwIfEmpty, timer } from 'rxjs';
import { UserService } from '../../../account/services/user-service';
import { Modals } from '../../../core/overlays/modals';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import type { VudoResponse } from '../../../core/session/vudo-response';
import type { ITicket } from '../../played/played-ticket';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';
import { PrepayoutService } from '../prepayout-service';

/** An offer never stands for longer than this. */
const LONGEST_OFFER = 30_000;

/** What the platform offers for a running ticket, for the user to accept or to reject. */
@Component({
  selector: 'qz-ticket-prepayment',
  imports: [CurrencyFormatPipe, PlayedTicketView, TranslatePipe],
  templateUrl: './ticket-prepayment.html',
})
export class TicketPrepayment implements OnInit {
  readonly ticketUuid = input.required<string>();
  readonly prepaymentUuid = input.required<string>();
  readonly proposedPayout = input.required<number>();
  /** Milliseconds since the epoch. */
  readonly requestDeadline = input.required<number>();

  protected readonly ticket = signal<ITicket | null>(null);
  protected readonly hasChosen = signal(false);
  protected readonly secondsLeft = computed(() => {
    const end = Math.min(this.requestDeadline() || Infinity, this.opened + LONGEST_OFFER);
    return Math.max(Math.ceil((end - this.now()) / 1000), 0);
  });
  private readonly opened = Date.now();
  private readonly now = toSignal(
    interval(250).pipe(
      startWith(0),
      map(() => Date.now()),
    ),
    { requireSync: true },
  );
  private readonly offers = inject(PrepayoutService);
  private readonly users = inject(UserService);
  private readonly modals = inject(Modals);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    const untilDeadline = this.requestDeadline() - this.opened;
    const time = untilDeadline > 0 ? Math.min(untilDeadline, LONGEST_OFFER) : LONGEST_OFFER;
    timer(time)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.modals.dismiss());
    this.users
      .getTicketByUuid(this.ticketUuid())
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (answer) => this.ticket.set(answer?.ITicket ?? null),
        error: (error) => console.warn('The ticket cannot be read:', error),
      });
  }

  protected accept(): void {
    this.choose(this.offers.acceptPrepayment(this.prepaymentUuid()));
  }

  protected reject(): void {
    this.choose(this.offers.rejectPrepayment(this.prepaymentUuid()));
  }

  private choose(request: Observable<VudoResponse>): void {
    this.hasChosen.set(true);
    request.pipe(throwIfEmpty()).subscribe({
      next: (answer) => void this.modals.dismiss(answer),
      error: (error) => console.warn('The choice did not reach the platform:', error),
    });
  }
}

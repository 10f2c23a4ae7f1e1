import { Component, DestroyRef, ElementRef, type OnInit, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { type Subscription, filter, timer } from 'rxjs';
import { NotificationService } from '../../../account/notifications/notification-service';
import { TicketHelperService } from '../../../core/hubs/ticket-helper-service';
import { UserRequests } from '../../../core/session/user-requests';
import type { VudoResponse } from '../../../core/session/vudo-response';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import type { ITicket } from '../../played/played-ticket';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';
import { isProposal } from '../authorisation-outcome';
import { TicketAuthService } from '../ticket-auth-service';

/** Time in milliseconds for the user to decide, if the platform sets no other. */
const DEFAULT_TIMEOUT = 30_000;

/** Dialog with an operator's changes to a ticket. The user accepts or declines them before the time runs out. */
@Component({
  selector: 'qz-ticket-auth',
  imports: [IonSpinner, LoadingSpinner, PlayedTicketView, TranslatePipe],
  templateUrl: './ticket-auth.html',
  styleUrl: '../../ticket-dialog.css',
})
export class TicketAuth implements OnInit {
  readonly ticketUuid = input.required<string>();

  /** The user can't answer until the tickets are loaded. */
  protected readonly tickets = signal<readonly [played?: ITicket, changed?: ITicket] | null>(null);
  protected readonly isSending = signal(false);
  protected readonly hasFailed = signal(false);
  private readonly authorisation = inject(TicketAuthService);
  private readonly hub = inject(TicketHelperService);
  private readonly parameters = inject(ParameterUtils);
  private readonly userRequests = inject(UserRequests);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private clock: Subscription | undefined;

  constructor() {
    // Close if another tab has answered or the time is over.
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .pipe(
        filter((news) => news.data?.['ticketUuid'] === this.ticketUuid() && !isProposal(news)),
        filter(() => !this.isSending()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.close());
  }

  ngOnInit(): void {
    this.closeAfter(DEFAULT_TIMEOUT);
    this.authorisation
      .getTicketAuthByUuid(this.ticketUuid())
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (response) => {
          this.tickets.set(response.ITicketList ?? null);
          this.hasFailed.set(!response.ITicketList);
          this.closeAfter(this.timeFor(response.ITicketList?.[1]?.ticketType));
        },
        error: (error) => {
          console.warn('Could not load the changed ticket:', error);
          this.hasFailed.set(true);
        },
      });
  }

  protected async answer(accept: boolean): Promise<void> {
    this.isSending.set(true);
    // Keep the dialog open until the response has arrived, even if the time runs out.
    this.clock?.unsubscribe();
    // An alert will show the result, so don't show a toast as well.
    this.hub.setTicketUuidInProcessing(this.ticketUuid());
    const request = this.authorisation.acceptOrRejectChangedRequestByUuid(this.ticketUuid(), accept);
    const response = await this.userRequests.responseFor(request);
    this.close(response === null ? {} : response);
  }

  /**
   * Closes this dialog, not another one that may have opened on top of it. `response` is `{}` if it was lost.
   */
  protected close(response?: Partial<VudoResponse>): void {
    void this.host.closest('ion-modal')?.dismiss(response);
  }

  private closeAfter(time: number): void {
    this.clock?.unsubscribe();
    this.clock = timer(time)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.close());
  }

  private timeFor(ticketType: string | null | undefined): number {
    const value = (name: string) => this.parameters.getParameterValue<number>(name);
    if (ticketType === 'JBET') return 1000 * (value('VUDO_AUTH_CHANGED_LIVE_TICKET_IUSER_DURATION') ?? 30);
    if (ticketType === 'VUDO') return 60_000 * (value('VUDO_AUTH_CHANGED_TICKET_IUSER_DURATION') ?? 1);
    return DEFAULT_TIMEOUT;
  }
}

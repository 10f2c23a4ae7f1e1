import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { BufferedSubject } from './buffered-subject';

/** A plain string is a button that only closes the alert. */
export type TicketAlertButton = string | { readonly text: string; readonly handler?: () => void };

export interface TicketAlertMessage {
  readonly title: string;
  readonly message: string;
  readonly alertMark: 'success' | 'warning' | 'error';
  readonly alertButtons?: readonly TicketAlertButton[];
  readonly prePayout?: boolean;
  readonly ticket?: unknown;
}

export interface ExpressTicketAlertMessage {
  readonly title: string;
  readonly confirmMessageTranslation: string;
  readonly confirmCodeTranslation: string;
  readonly ticketCode: string;
  readonly confirmInfoTranslation: string;
}

export interface TicketDetailsRequest {
  readonly ticketUuid: string;
  readonly isContest: boolean;
  readonly ticketStatus?: string;
}

/** Passes messages about tickets from the services that process them to the handlers that show them. */
@Service()
export class TicketHelperService {
  private readonly alerts = new BufferedSubject<TicketAlertMessage>();
  private readonly expressAlerts = new Subject<ExpressTicketAlertMessage>();
  private readonly copies = new Subject<unknown>();
  private readonly details = new BufferedSubject<TicketDetailsRequest>();
  /** The ticket whose pay-in or cash-out the user is waiting for. No toast is shown for it. */
  private ticketUuidInProcessing: string | null = null;

  /** Shows an alert about a ticket. It is buffered until `TicketHandlerService` subscribes. */
  ticketAlert(
    title: string,
    message: string,
    alertMark: TicketAlertMessage['alertMark'],
    alertButtons?: readonly TicketAlertButton[],
    prePayout?: boolean,
    ticket?: unknown,
  ): void {
    this.alerts.next({ title, message, alertMark, alertButtons, prePayout, ticket });
  }

  ticketAlertSubscribe(): Observable<TicketAlertMessage> {
    return this.alerts.asObservable();
  }

  ticketAlertHandlerInvoke(): void {
    this.ticketUuidInProcessing = null;
  }

  expressTicketAlert(
    title: string,
    confirmMessageTranslation: string,
    confirmCodeTranslation: string,
    ticketCode: string,
    confirmInfoTranslation: string,
  ): void {
    this.expressAlerts.next({
      title,
      confirmMessageTranslation,
      confirmCodeTranslation,
      ticketCode,
      confirmInfoTranslation,
    });
  }

  expressTicketAlertSubscribe(): Observable<ExpressTicketAlertMessage> {
    return this.expressAlerts.asObservable();
  }

  expressTicketAlertHandlerInvoke(): void {
    this.ticketUuidInProcessing = null;
  }

  /**
   * Opens a ticket's details, for code that must not import from `tickets/`. Buffered until
   * `TicketHandlerService` subscribes.
   */
  requestTicketDetails(request: TicketDetailsRequest): void {
    this.details.next(request);
  }

  getTicketDetailsRequests(): Observable<TicketDetailsRequest> {
    return this.details.asObservable();
  }

  /** Asks to copy the last ticket that was paid in. `TicketService` ignores the parameter. */
  sendCopyTicket(ticket?: unknown): void {
    this.copies.next(ticket);
  }

  getCopyTicketSubject(): Observable<unknown> {
    return this.copies.asObservable();
  }

  setTicketUuidInProcessing(uuid: string | null): void {
    this.ticketUuidInProcessing = uuid;
  }

  getTicketUuidInProcessing(): string | null {
    return this.ticketUuidInProcessing;
  }
}

import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { PatientSubject } from './patient-subject';

/** A text alone only closes the alert. */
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

/** The hub between those who hold a ticket's flow and those who show it. */
@Service()
export class TicketHelperService {
  private readonly alerts = new PatientSubject<TicketAlertMessage>();
  private readonly expressAlerts = new Subject<ExpressTicketAlertMessage>();
  private readonly copies = new Subject<unknown>();
  private readonly details = new PatientSubject<TicketDetailsRequest>();
  /** No toast is shown for the ticket that the user is looking at. */
  private ticketUuidInProcessing: string | null = null;

  /** Waits until tickets are shown. */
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

  /** For those who stand below the tickets; their handler opens what it is asked for, once it listens. */
  requestTicketDetails(request: TicketDetailsRequest): void {
    this.details.next(request);
  }

  getTicketDetailsRequests(): Observable<TicketDetailsRequest> {
    return this.details.asObservable();
  }

  /** Without a ticket the last one paid in is copied. */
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

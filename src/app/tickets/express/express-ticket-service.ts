import { Service, inject } from '@angular/core';
import { EMPTY, type Observable } from 'rxjs';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { PlatformClock } from '../../core/requests/platform-clock';
import { VudoApi } from '../../core/requests/vudo-api';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { ITicket } from '../played/played-ticket';
import type { ExpressTicket } from './express-ticket';

const STORAGE_KEY = 'expressTickets';
const MAX_TICKETS = 10;

/**
 * Stores a short list of the slips that wait to be paid at a shop, newest first, and reads their details from
 * the platform.
 */
@Service()
export class ExpressTicketService {
  private readonly api = inject(VudoApi);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly parameters = inject(ParameterUtils);
  private readonly clock = inject(PlatformClock);

  addAndSaveExpressTicket(ticket: ExpressTicket): void {
    this.write(this.payableTickets([ticket, ...this.read().slice(0, MAX_TICKETS - 1)]));
  }

  /** Also removes the tickets that can no longer be paid, of every user. */
  getExpressTickets(userUuid?: string): ExpressTicket[] {
    const tickets = this.read();
    this.write(tickets);
    return userUuid ? tickets.filter((ticket) => ticket.userUuid === userUuid) : tickets;
  }

  getTranslatedXTicketByUuid(uuid: string): Observable<ITicket | null> {
    return this.api.get<ITicket>('/ticket/getTranslatedXTicketByUuid.json', { uuid }).pipe(nullIfNoContent);
  }

  getXTicketByCode(code: string | null | undefined): Observable<ITicket | null> {
    return code ? this.api.get<ITicket>('/ticket/getXTicket.json', { code }).pipe(nullIfNoContent) : EMPTY;
  }

  getCurrentRound(): Observable<{ readonly toDate: number }> {
    return this.api.get('/getCurrentRound.json');
  }

  getExpressTicketsForUser(): Observable<unknown> {
    return this.api.post(
      '/profile/xTickets.html',
      '',
      {},
      { headers: { 'Content-Type': 'application/json' } },
    );
  }

  private read(): ExpressTicket[] {
    try {
      const stored: unknown = JSON.parse(localStorage.getItem(STORAGE_KEY) ?? '[]');
      return Array.isArray(stored) ? this.payableTickets(stored) : [];
    } catch {
      return [];
    }
  }

  /** If the storage is full, the list is not saved, but the user still sees the code of the ticket. */
  private write(tickets: readonly ExpressTicket[]): void {
    try {
      localStorage.setItem(STORAGE_KEY, JSON.stringify(tickets));
    } catch (error) {
      console.warn('Could not store the express tickets:', error);
    }
  }

  /**
   * A ticket can be paid until its first match starts. With live matches it can be paid as long as one of them
   * may be running.
   */
  private payableTickets(tickets: readonly ExpressTicket[]): ExpressTicket[] {
    const now = this.clock.now();
    const withLive = this.parameters.isIcParameterOn('enableExpressTicketWithLiveTip');
    const isOfferComplete = this.live.isLiveOfferComplete();
    const running = this.live.getLiveHeadersRunning().filter(({ liveStatus }) => liveStatus !== 'FINISHED');
    const mayRun = (id: number) => !isOfferComplete || running.some((header) => header.id === id);
    return tickets.filter(
      ({ firstMatchKickOff, liveMatchIds }) =>
        firstMatchKickOff >= now || (withLive && !!liveMatchIds?.some(mayRun)),
    );
  }
}

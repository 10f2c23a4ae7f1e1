/*
 * Sends the requests about tickets that need an operator's decision, and about cancelling a
 * ticket. Reading is a plain GET that returns both versions of a ticket, while the other methods
 * submit a form through `post`. The methods keep no state and leave errors to the subscriber.
 */
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { ITicket } from '../played/played-ticket';

/** A ticket that an operator has to decide on: as it was played, and as the operator has changed it. */
export interface TicketAuthorisation {
  /**
   * The position carries the meaning: index 0 is the ticket as played and index 1 the changed one,
   * from which `outcomeOf` reads the decision. The list or either entry can be missing.
   */
  readonly ITicketList?: readonly [played?: ITicket, changed?: ITicket] | null;
}

/** Reads the tickets that wait for an operator, and answers the operator's proposals. */
@Service()
export class TicketAuthService {
  private readonly api = inject(VudoApi);

  getTicketAuthByUuid(uuid: string): Observable<TicketAuthorisation> {
    return this.api.get(pathOf`/profile/getTicketAuthByUuid/${uuid}.json`);
  }

  acceptOrRejectChangedRequestByUuid(uuid: string, accept: boolean): Observable<VudoResponse> {
    return this.post('/profile/acceptOrRejectChangedRequestByUuid.html', { uuid, accept });
  }

  authorizeTicket(code: string, auth: string): Observable<VudoResponse> {
    return this.post('/profile/authoriseTicket.html', { code, auth });
  }

  rejectChangedRequestById(id: string | number): Observable<VudoResponse> {
    return this.post('/profile/rejectChangedRequestById.html', { id });
  }

  ticketCancellation(tcode: string, pin: string): Observable<VudoResponse> {
    return this.post('/ticket/cancelTicket.html', { tcode, pin });
  }

  /**
   * Callers tell success from failure by `vudoResponseStatus`, for example 'OK', so that field is
   * required of every form response.
   */
  private post(path: string, form: Record<string, string | number | boolean>): Observable<VudoResponse> {
    return this.api
      .postForm<VudoResponse>(path, form, { form: 'standard' })
      .pipe(requireField('vudoResponseStatus'));
  }
}

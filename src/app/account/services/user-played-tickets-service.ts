import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { FORM_HEADERS, uriParameters } from '../../core/session/uri-parameters';
import type { VudoResponse } from '../../core/session/vudo-response';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { PlayedTicketList, PlayedTicketsForm, TicketHistoryFilter } from './played-tickets';

/** Lists the tickets that the user has paid in, and pays one out before its end. */
@Service()
export class UserPlayedTicketsService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly useTicketHistory = inject(ParameterUtils).isIcParameterOn('useTicketHistory');
  private readonly reloads = new Subject<void>();

  /** Asks every open list of played tickets to read its page again. */
  reloadPlayedTickets(): void {
    this.reloads.next();
  }

  getReloadPlayedTicketsObservable(): Observable<void> {
    return this.reloads.asObservable();
  }

  /** The caller asks in the form that the instance parameter `useTicketHistory` chooses, as this does. */
  getPlayedTickets(filter: TicketHistoryFilter | PlayedTicketsForm): Observable<PlayedTicketList | null> {
    const address = this.domain.getAddress();
    if (this.useTicketHistory)
      return this.http.post<PlayedTicketList | null>(`${address}/profile/ticketsHistory.json`, filter);
    const form = uriParameters(filter as PlayedTicketsForm);
    return this.http.post<PlayedTicketList | null>(`${address}/profile/ticketsShort.html`, form, {
      headers: FORM_HEADERS,
    });
  }

  /** `data` is "payout" when the money has been paid at once; otherwise the operator has yet to agree. */
  submitPrePayoutRequest(
    tuuid: string,
    requestUuid: string,
    cashoutValue: number,
    token?: string | null,
  ): Observable<VudoResponse<string>> {
    const form = uriParameters({ tuuid, requestUuid, cashoutValue, token: token || null });
    return this.http.post<VudoResponse<string>>(
      `${this.domain.getAddress()}/ticket/submitPrePayoutRequest.json`,
      form,
      { headers: { 'Content-Type': 'application/x-www-form-urlencoded' } },
    );
  }
}

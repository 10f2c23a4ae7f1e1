import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { answeredWith, orNull } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { PlayedTicketList, PlayedTicketsForm, TicketHistoryFilter } from './played-tickets';

/** Lists the tickets that the user has paid in, and pays one out before its end. */
@Service()
export class UserPlayedTicketsService {
  private readonly api = inject(VudoApi);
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
    const tickets = this.useTicketHistory
      ? this.api.post<PlayedTicketList>('/profile/ticketsHistory.json', filter)
      : this.api.postForm<PlayedTicketList>('/profile/ticketsShort.html', {
          ...(filter as PlayedTicketsForm),
        });
    return tickets.pipe(orNull);
  }

  /** `data` is "payout" when the money has been paid at once; otherwise the operator has yet to agree. */
  submitPrePayoutRequest(
    tuuid: string,
    requestUuid: string,
    cashoutValue: number,
    token?: string | null,
  ): Observable<VudoResponse<string>> {
    const fields = { tuuid, requestUuid, cashoutValue, token: token || null };
    return this.api
      .postForm<VudoResponse<string>>('/ticket/submitPrePayoutRequest.json', fields, { form: 'uri' })
      .pipe(answeredWith('vudoResponseStatus'));
  }
}

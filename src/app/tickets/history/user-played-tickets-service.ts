import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { requireField, nullIfNoContent } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { PlayedTicketList, PlayedTicketsForm, TicketHistoryFilter } from './played-tickets';

/** Lists the tickets that the user has paid in, and requests the cash-out of an open one. */
@Service()
export class UserPlayedTicketsService {
  private readonly api = inject(VudoApi);
  private readonly useTicketHistory = inject(ParameterUtils).isIcParameterOn('useTicketHistory');
  private readonly reloads = new Subject<void>();

  /** Makes every open list of played tickets reload its page. */
  reloadPlayedTickets(): void {
    this.reloads.next();
  }

  getReloadPlayedTicketsObservable(): Observable<void> {
    return this.reloads.asObservable();
  }

  /** `filter` must have the form that the instance parameter `useTicketHistory` selects. */
  getPlayedTickets(filter: TicketHistoryFilter | PlayedTicketsForm): Observable<PlayedTicketList | null> {
    const tickets = this.useTicketHistory
      ? this.api.post<PlayedTicketList>('/profile/ticketsHistory.json', filter)
      : this.api.postForm<PlayedTicketList>('/profile/ticketsShort.html', {
          ...(filter as PlayedTicketsForm),
        });
    return tickets.pipe(nullIfNoContent);
  }

  /**
   * In the response, `data` is "payout" if the money was paid at once. Otherwise an operator still has to agree.
   */
  submitPrePayoutRequest(
    tuuid: string,
    requestUuid: string,
    cashoutValue: number,
    token?: string | null,
  ): Observable<VudoResponse<string>> {
    const fields = { tuuid, requestUuid, cashoutValue, token: token || null };
    return this.api
      .postForm<VudoResponse<string>>('/ticket/submitPrePayoutRequest.json', fields, { form: 'uri' })
      .pipe(requireField('vudoResponseStatus'));
  }
}

/*
 * Posts a ticket's code, category and optional comment as JSON to an address from the settings.
 * The category is derived from the ticket's status and extra win type. Nothing is sent until the
 * caller subscribes, and a second subscription sends the ticket again.
 */
import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { REQUEST_TIMEOUT } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';

/** Publishes a played ticket in the community, which is an external service. */
@Service()
export class TicketVeloraSharingService {
  private readonly http = inject(HttpClient);
  private readonly parameters = inject(ParameterUtils);

  /** An error response contains a number as `error` if the community refuses the ticket. */
  shareTicket(
    playerId: string | null | undefined,
    ticketCode: string,
    ticketStatus: number,
    winExtraType?: string | null,
    analysisText?: string | null,
  ): Observable<{ readonly message?: string } | null> {
    // `JSON.stringify` leaves out `undefined` values, so an empty comment or a missing category
    // has no key in the body.
    const body = JSON.stringify({
      player_id: playerId,
      category: categoryOf(ticketStatus, winExtraType),
      ticket_id: ticketCode,
      analysis_text: analysisText || undefined,
    });
    const address = this.parameters.getIcParameterValue('ticketVeloraSharingUrl') ?? '';
    return this.http.post<{ message?: string } | null>(address, body, {
      headers: { 'Content-Type': 'application/json' },
      timeout: REQUEST_TIMEOUT,
    });
  }
}

/**
 * Status 1 gives 3 without an extra type and 1 with 'PB'; with another type there is no category.
 */
function categoryOf(status: number, winExtraType: string | null | undefined): number | undefined {
  if (status === 0) return 0;
  if (status !== 1) return undefined;
  if (!winExtraType) return 3;
  return winExtraType === 'PB' ? 1 : undefined;
}

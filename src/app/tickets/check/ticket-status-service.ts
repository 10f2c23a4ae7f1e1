import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { type Observable, Subject, firstValueFrom } from 'rxjs';
import { UserService } from '../../account/user/user-service';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { ITicket } from '../played/played-ticket';
import { type LuckySixBet, type LuckySixTicket, betsOf, withParsedValues } from './lucky-six';

/** `status` is "ERROR" if there is no such ticket; `msg` then contains the message for the user. */
export interface TicketStatusAnswer {
  readonly status?: string | null;
  readonly msg?: string | null;
  readonly ticket?: ITicket | null;
}

export interface LuckySixDetails {
  readonly ticketResponse: LuckySixTicket;
  /** By event id; `null` if nothing is known about the event. */
  readonly luckySixRounds: Readonly<Record<string, { readonly results: readonly unknown[] } | null>>;
}

/** Looks up tickets, also for people who did not play them. */
@Service()
export class TicketStatusService {
  private readonly api = inject(VudoApi);
  private readonly http = inject(HttpClient);
  private readonly users = inject(UserService);
  private readonly parameters = inject(ParameterUtils);
  private readonly luckySixTicketDetailsUrl = this.parameters.getIcParameterValue('luckySixTicketDetailsUrl');
  private readonly luckySixBetDetailsUrl = this.parameters.getIcParameterValue('luckySixBetDetailsUrl');
  private readonly tickets = new Subject<ITicket>();

  getTicketByPinCode({
    code,
    pin,
  }: {
    readonly code: string;
    readonly pin: string;
  }): Observable<TicketStatusAnswer> {
    return this.api.get(pathOf`/ticketsStatus/${pin}/${code}.json`);
  }

  getTicketByUuid(uuid: string): Observable<{ readonly ITicket?: ITicket | null } | null> {
    return this.users.getTicketByUuid(uuid).pipe(nullIfNoContent);
  }

  getTicketByQrCode(code: string, pin: string): Observable<TicketStatusAnswer> {
    return this.getTicketByPinCode({ code, pin });
  }

  getAllTicketsByPinCodeAndLoc(pin: string, location: string): Observable<unknown> {
    return this.api.get(pathOf`/ticketStatusAll/${location}/${pin}.json`);
  }

  getLuckySixKey(): Observable<{ readonly string: string }> {
    return this.api.get('/profile/getLuckySixKey.json');
  }

  /** The credential is requested each time and never stored. */
  async getLuckySixTicketDetails(
    playerId: string,
    ticketNumber: string,
    language: string,
  ): Promise<LuckySixDetails> {
    const { string: credential } = await firstValueFrom(this.getLuckySixKey());
    const headers = { Authorization: `Basic ${credential}`, 'Content-Type': 'Application/json' };
    const params = { playerId, ticketNo: ticketNumber, locale: language === 'sr_ME' ? 'me' : 'en' };
    const address = `${this.luckySixTicketDetailsUrl}${encodeURIComponent(ticketNumber)}`;
    const ticket = await firstValueFrom(this.http.get<LuckySixTicket>(address, { headers, params }));
    const ticketResponse = withParsedValues(ticket);
    const rounds = this.luckySixBetDetailsUrl
      ? await this.roundsOf(betsOf(ticketResponse), ticketResponse.products?.at(-1)?.product ?? '', headers)
      : [];
    return { ticketResponse, luckySixRounds: Object.fromEntries(rounds) };
  }

  publishTicket(ticket: ITicket): void {
    this.tickets.next(ticket);
  }

  getTicketObservable(): Observable<ITicket> {
    return this.tickets.asObservable();
  }

  private roundsOf(bets: readonly LuckySixBet[], product: string, headers: Record<string, string>) {
    const events = [...new Set(bets.map(({ eventId }) => String(eventId)))];
    return Promise.all(
      events.map(async (event) => {
        const address = `${this.luckySixBetDetailsUrl}${encodeURIComponent(event)}&product=${encodeURIComponent(product)}`;
        const details = await firstValueFrom(
          this.http.get<readonly { readonly result: unknown }[] | null>(address, {
            headers: { ...headers, version: '2' },
          }),
        );
        return [event, details ? { results: details.map(({ result }) => result) } : null] as const;
      }),
    );
  }
}

import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, map, throwError } from 'rxjs';
import { requireContent, requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import { REQUEST_TIMEOUT } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type {
  BetRadarTicket,
  ExefeedTranslation,
  NSoftCopy,
  NSoftTicket,
  PlatformNSoftBets,
  PlatformNSoftTicket,
} from './provider-records';
import type { TransactionFilter, TransactionHistoryFilter } from './transaction-filter';
import type { UserTransactions } from './user-transaction';

const NSOFT_STATES: Readonly<Record<number, string>> = { [-1]: 'lost', 0: 'open', 1: 'payedout' };
/** Languages that have another code at the provider. */
const NSOFT_LOCALES: Readonly<Record<string, string>> = { sr_ME: 'me', ba: 'bs' };

/** A response without this field is treated as an error, not as an empty list. */
const requireTransactions = requireField('transactionsWithCount');

/** Loads the user's transactions, and the tickets that they have played with game providers. */
@Service()
export class UserTransactionsService {
  private readonly api = inject(VudoApi);
  private readonly http = inject(HttpClient);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly nSoftAddress = this.parameters.getIcParameterValue('luckySixTicketDetailsUrl');
  private nSoftKey: string | null = null;

  getUserTransactions(): Observable<UserTransactions> {
    return this.api.get<UserTransactions>('/profile/transactions.json').pipe(requireTransactions);
  }

  getFilteredUserTransaction(filter: TransactionFilter): Observable<UserTransactions> {
    return this.api.put<UserTransactions>('/profile/transactions.html', filter).pipe(requireTransactions);
  }

  getFilteredUserTransactionHistory(filter: TransactionHistoryFilter): Observable<UserTransactions> {
    return this.api
      .post<UserTransactions>('/profile/transactionHistory.html', filter)
      .pipe(requireTransactions);
  }

  /** The format of the response depends on the provider. */
  getTicketDetails<T extends object>(
    ticketId: string,
    application?: string | null,
    provider?: string | null,
    domain?: string | null,
  ): Observable<T> {
    const query = { ticketId, application, provider, domain };
    return this.api.get('/profile/ticketDetailsById.json', query);
  }

  getBetRadarTicketDetails(
    ticketId: string,
    application?: string | null,
    provider?: string | null,
    domain?: string | null,
  ): Observable<BetRadarTicket> {
    const query = { ticketId, application, provider, domain };
    return this.api.get('/profile/ticketDetailsBetRadarById.json', query);
  }

  getTicketDetailsByETicketId(eTicketId: string): Observable<PlatformNSoftTicket> {
    return this.api.get('/profile/ticketDetailsByETicketId.json', { eTicketId });
  }

  getTranslatedExefeedTicketDetails(
    ticketID: string,
    gameCode?: string | null,
  ): Observable<ExefeedTranslation> {
    const clientUuid = this.parameters.getIcParameterValue('exefeedNewVirtualGamesClientUUID');
    const query = { ticketID, gameCode, clientUuid };
    return this.api.get('/getExefeedTicketTranslation.json', query);
  }

  /**
   * Loads the key for NSoft's common address. Without it, tickets are loaded from addresses that don't need a
   * key, or from the platform's copies.
   */
  getNSoftKey(): void {
    this.api.get<{ readonly string: string }>('/profile/getLuckySixKey.json').subscribe({
      next: ({ string }) => (this.nSoftKey = string),
      error: () => (this.nSoftKey = null),
    });
  }

  /** If NSoft fails or isn't configured, loads the platform's copy, which needs an `eTicketId`. */
  getNSoftTicketDetails(
    playerId: string,
    ticketNumber: string,
    product?: string | null,
    eTicketId?: string | null,
  ): Observable<readonly NSoftTicket[] | NSoftCopy> {
    const templates = this.parameters.getParameterValue<string>('NS7_TICKET_DETAILS_URL_CONFIGURATION');
    if (!templates && !this.nSoftAddress) return this.loadNSoftCopy(eTicketId);
    const template = this.parameters.convertNsoftTokenToMap(templates).get(product ?? '');
    return this.requestNSoftTicket(playerId, ticketNumber, template).pipe(
      catchError((failure: Error) => {
        console.warn('NSoft api not available: ', failure.message, 'using fallback.');
        return this.loadNSoftCopy(eTicketId);
      }),
    );
  }

  nSoftMapNativeToExternalTicket(native: PlatformNSoftTicket): NSoftCopy {
    const { bets } = JSON.parse(native.ticketDetails) as PlatformNSoftBets;
    const value = NSOFT_STATES[native.pstatus];
    return {
      message: {
        ...native,
        status: value ? { value } : native.status,
        barcode: native.externalCode,
        createdAt: native.payinTime,
        bets: bets.map(({ title, outcome }) => ({ name: title, type: outcome.title, value: outcome.value })),
      },
    };
  }

  getNs7TicketDetailsLocale(): string {
    const language = this.translate.getCurrentLang() ?? '';
    return NSOFT_LOCALES[language] ?? language;
  }

  private loadNSoftCopy(eTicketId: string | null | undefined): Observable<NSoftCopy> {
    if (!eTicketId) return throwError(() => new Error('The ticket is not available'));
    const native = this.getTicketDetailsByETicketId(eTicketId);
    return native.pipe(map((ticket) => this.nSoftMapNativeToExternalTicket(ticket)));
  }

  private requestNSoftTicket(
    playerId: string,
    ticketNo: string,
    template: string | undefined,
  ): Observable<readonly NSoftTicket[]> {
    const locale = this.getNs7TicketDetailsLocale();
    const number = encodeURIComponent(ticketNo);
    if (template) {
      const address = template.replace('$ticketBarcode$', () => number).replace('$locale$', locale);
      return this.http
        .get<readonly NSoftTicket[]>(address, { timeout: REQUEST_TIMEOUT })
        .pipe(requireContent);
    }
    if (!this.nSoftAddress || !this.nSoftKey)
      return throwError(() => new Error('No key is configured for NSoft tickets'));
    const headers = { 'Content-Type': 'Application/json', Authorization: `Basic ${this.nSoftKey}` };
    const params = { playerId, ticketNo, locale };
    return this.http
      .get<readonly NSoftTicket[]>(this.nSoftAddress + number, { headers, params, timeout: REQUEST_TIMEOUT })
      .pipe(requireContent);
  }
}

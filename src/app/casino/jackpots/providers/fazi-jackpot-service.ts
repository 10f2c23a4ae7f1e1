import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import {
  BehaviorSubject,
  EMPTY,
  type Observable,
  Subject,
  type Subscription,
  filter,
  merge,
  switchMap,
  takeUntil,
  timer,
} from 'rxjs';
import { uriParameters } from '../../../core/requests/uri-parameters';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ProvidersService } from '../../games/providers-service';

/** A jackpot as the provider sends it. */
export type FaziJackpot = Readonly<Record<string, unknown>>;

interface FaziResponse {
  readonly errorOccured?: boolean;
  readonly Result?: readonly FaziJackpot[] | null;
}

const POLL_INTERVAL = 5000;
const FORM_HEADERS = { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' };

/** Jackpots of the FAZI games, polled from the provider's own address while a component shows them. */
@Service()
export class FaziJackpotService {
  private readonly http = inject(HttpClient);
  private readonly parameters = inject(ParameterUtils);
  private readonly providers = inject(ProvidersService);

  private readonly pause = new BehaviorSubject(false);
  private readonly stops = new Subject<void>();
  private readonly data = new Subject<readonly FaziJackpot[]>();
  private readonly winners = new Subject<unknown>();
  private faziJackpotData: readonly FaziJackpot[] | null = null;
  private winnersModalOpened = false;

  isFaziJackpotActive(): boolean {
    return this.providers.isEnableProvider('FAZI') && !!this.parameters.getIcParameterValue('faziJackpotUrl');
  }

  /** Polls until `stopTimer` is called or a request fails. */
  getFaziJackpot(): Subscription {
    return merge(this.pause, timer(0, POLL_INTERVAL))
      .pipe(
        // If the page was opened by its address, the providers may not be loaded yet.
        filter(() => !this.pause.value && this.isFaziJackpotActive()),
        switchMap(() => this.pollFaziJackpot()),
        takeUntil(this.stops),
      )
      .subscribe({
        next: (response) => this.storeResponse(response),
        error: (error: unknown) => console.warn('Stopped loading the FAZI jackpots after an error:', error),
      });
  }

  stopTimer(): void {
    this.stops.next();
  }

  pollFaziJackpot(): Observable<FaziResponse | null> {
    const valueOf = (name: string) => this.parameters.getIcParameterValue(name);
    const url = valueOf('faziJackpotUrl');
    if (!url) return EMPTY;
    const form = uriParameters({ Name: valueOf('faziJackpotName'), Currencies: valueOf('faziJackpotCcy') });
    return this.http.post<FaziResponse | null>(url, form, { headers: FORM_HEADERS });
  }

  setPause(): void {
    this.pause.next(true);
  }

  resetPause(): void {
    this.pause.next(false);
  }

  getFaziJackpotData(): readonly FaziJackpot[] | null {
    return this.faziJackpotData;
  }

  updateJackpotDataAsObs(): Observable<readonly FaziJackpot[]> {
    return this.data.asObservable();
  }

  updateFaziJackpotData(list: readonly FaziJackpot[]): void {
    this.data.next(list);
  }

  updateWinnersObs(): Observable<unknown> {
    return this.winners.asObservable();
  }

  updateWinners(value: unknown): void {
    this.winners.next(value);
  }

  setWinnersModalOpenedFlag(isOpened: boolean): void {
    this.winnersModalOpened = isOpened;
  }

  getWinersModalOpenedFlag(): boolean {
    return this.winnersModalOpened;
  }

  private storeResponse(response: FaziResponse | null): void {
    if (!response?.Result?.length || response.errorOccured === true) return;
    this.faziJackpotData = response.Result;
    this.updateFaziJackpotData(response.Result);
  }
}

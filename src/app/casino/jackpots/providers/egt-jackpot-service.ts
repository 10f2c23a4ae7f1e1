import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, first, map } from 'rxjs';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { MessageUtilService } from '../../../core/push/message-util-service';
import type { PushFrame } from '../../../core/push/push-frame';
import { VudoApi } from '../../../core/requests/vudo-api';
import { responseOrNull } from '../../../core/session/response-of';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ProvidersService } from '../../games/providers-service';
import { JSON_REQUEST_OPTIONS } from './provider-jackpot-feed';

const LEVELS = ['levelI', 'levelII', 'levelIII', 'levelIV'] as const;

export type EgtJackpotLevel = (typeof LEVELS)[number];

/** Fields by level, such as "lastWinLevelII". Amounts are in cents, dates are strings. */
export type EgtJackpotResult = Readonly<Record<string, number | string | null>>;

/** One level, formatted for display. */
export interface EgtJackpotLevelDetails {
  readonly largestWinner: string;
  readonly largestWinDate: Date | null;
  readonly numberOfWinners: number | null;
  readonly lastWin: string;
  readonly lastWinDate: Date | null;
  readonly currency: string | null;
}

/** Jackpot levels of the EGT games, as the platform pushes them. */
@Service()
export class EgtJackpotService {
  private readonly api = inject(VudoApi);
  private readonly messages = inject(MessageUtilService);
  private readonly numberFormat = inject(NumberFormatPipe);
  private readonly parameters = inject(ParameterUtils);
  private readonly providers = inject(ProvidersService);

  private readonly results = new ReplaySubject<EgtJackpotResult>(1);
  private egtJackpotResult: EgtJackpotResult | null = null;
  private interval: ReturnType<typeof setInterval> | undefined;
  private winnersModalOpened = false;

  isEgtJackpotActive(): boolean {
    return this.providers.isEnableProvider('EGT') && this.parameters.isIcParameterOn('enableEgtJackpot');
  }

  isEgtJackpotActiveObservable(): Observable<boolean> {
    return this.providers.isProvidersDataReady().pipe(map(() => this.isEgtJackpotActive()));
  }

  /** Requests the jackpots, for components that can't wait for the first push. */
  initEgtJackpot(): void {
    this.isEgtJackpotActiveObservable()
      .pipe(first(Boolean))
      .subscribe(() => void this.getEgtJackpotData());
  }

  getEgtJackpot(): Observable<{ readonly data?: { readonly body?: string | null } | null }> {
    return this.api.get('/getEgtJackpots.json', {}, JSON_REQUEST_OPTIONS);
  }

  async getEgtJackpotData(): Promise<void> {
    const response = await responseOrNull(this.getEgtJackpot());
    const body = response?.data?.body;
    this.storeResult(body ? this.messages.decodeMessage<EgtJackpotResult>(body, false) : null);
  }

  updateEgtJackpotData({ body }: PushFrame): void {
    const message = body ? this.messages.decodeMessage<{ data?: EgtJackpotResult }>(body, false) : null;
    this.storeResult(message?.data);
  }

  getEgtJackpotResult(): EgtJackpotResult | null {
    return this.egtJackpotResult;
  }

  getEgtJackpotDataAsObs(): Observable<EgtJackpotResult> {
    return this.results.asObservable();
  }

  getEgtJackpotDataForLevel(level: EgtJackpotLevel): EgtJackpotLevelDetails {
    const value = (field: string) => this.valueOf(field, level);
    const amount = (field: string) => this.numberFormat.transform(Number(value(field) ?? 0) / 100);
    const date = (field: string) => (value(field) ? new Date(value(field)!) : null);
    const wins = value('wins');
    const currency = this.egtJackpotResult?.['currency'];
    return {
      largestWinner: amount('largestWin'),
      largestWinDate: date('largestWinDate'),
      numberOfWinners: wins === null ? null : Number(wins),
      lastWin: amount('lastWin'),
      lastWinDate: date('lastWinDate'),
      currency: (currency as string | null) ?? this.parameters.getParameterValue('B_VALUTA'),
    };
  }

  /** Returns the current amount of the highest level that has one. */
  getLargestJackpotLevel(): number | null {
    const amounts = LEVELS.map((level) => this.valueOf('current', level));
    const largest = amounts.findLast((amount) => amount !== null && amount !== '');
    return largest === undefined ? null : Number(largest) / 100;
  }

  clearEgtInterval(): void {
    clearInterval(this.interval);
    this.interval = undefined;
  }

  setWinnersModalOpenedFlag(isOpened: boolean): void {
    this.winnersModalOpened = isOpened;
  }

  getWinersModalOpenedFlag(): boolean {
    return this.winnersModalOpened;
  }

  private valueOf(field: string, level: EgtJackpotLevel): number | string | null {
    if (!LEVELS.includes(level)) return null;
    return this.egtJackpotResult?.[`${field}L${level.slice(1)}`] ?? null;
  }

  private storeResult(result: EgtJackpotResult | null | undefined): void {
    if (!result) return;
    this.egtJackpotResult = result;
    this.results.next(result);
  }
}

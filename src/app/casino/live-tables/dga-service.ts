import { Service, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { BehaviorSubject, type Observable, filter, firstValueFrom } from 'rxjs';
import { shownCurrency } from '../../core/settings/convert-currency';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ScriptLoaderService } from '../../third-party/script-loader-service';

/** The state of a live table. Its fields depend on the type of the table; unknown ones are `null` or missing. */
export interface DgaTableDescription {
  readonly tableId: string;
  readonly tableType?: string | null;
  readonly tableOpen?: boolean | null;
  readonly totalSeatedPlayers?: number | null;
  readonly availableSeats?: number | null;
  readonly tableLimits?: { readonly minBet: number; readonly maxBet: number } | null;
  readonly last20Results?: readonly TableResult[] | null;
  readonly gameResult?: readonly TableResult[] | null;
  readonly [seat: `resultSeat${number}`]: string | null | undefined;
}

export interface TableResult {
  readonly result?: string | number;
  readonly color?: string;
  readonly player?: number;
  readonly banker?: number;
  readonly winner?: string;
  readonly gameResult?: string | number;
  readonly jokerScore?: string | number;
}

/** The global object that the provider's script creates. */
interface Dga {
  connect(server: string): void;
  available(casinoId: string | undefined): void;
  subscribe(casinoId: string | undefined, tableKey: string, currency: string): void;
  disconnect(): void;
  onConnect?: () => void;
  onMessage?: (message: (Partial<DgaTableDescription> & { tableKey?: readonly string[] }) | null) => void;
}

/** Receives the state of the live tables while a lobby shows them. */
@Service()
export class DgaService {
  private readonly parameters = inject(ParameterUtils);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly tableKey$ = new BehaviorSubject<readonly string[]>([]);
  private readonly tables = toSignal(this.tableKey$, { requireSync: true });
  private readonly gameDescription$ = new BehaviorSubject<DgaTableDescription | null>(null);
  private readonly descriptions = signal<Readonly<Record<string, DgaTableDescription>>>({});
  private readonly isScriptLoaded = toSignal(this.isReadyAsObservable());
  private dga: Dga | undefined;
  private shouldBeConnected = false;

  isEnabled(): boolean {
    return !!this.setting('dgaServerUrl') && !!this.setting('dgaScriptUrl');
  }

  isReadyAsObservable(): Observable<boolean> {
    return this.scripts.getDgaScriptLoadedAsObservable();
  }

  async connect(): Promise<void> {
    if (this.shouldBeConnected || !this.isEnabled()) return;
    this.shouldBeConnected = true;
    // If the script has failed to load, this loads it again.
    if (!this.isScriptLoaded()) void this.scripts.loadDgaScript();
    await firstValueFrom(this.isReadyAsObservable().pipe(filter(Boolean)));
    const { dga } = globalThis as { dga?: Dga };
    // The lobby may have been closed in the meantime.
    if (!this.shouldBeConnected || !dga || this.dga) return;
    this.dga = dga;
    dga.onConnect = () => dga.available(this.setting('dgaCasinoID'));
    dga.onMessage = (message) => this.handleMessage(message);
    dga.connect(this.setting('dgaServerUrl')!);
  }

  disconnect(): void {
    this.shouldBeConnected = false;
    this.dga?.disconnect();
    this.dga = undefined;
  }

  getIsDGAConnected(): boolean {
    return !!this.dga;
  }

  /** Ids of the available tables. Starts with the current list. */
  getTableKeyObservable(): Observable<readonly string[]> {
    return this.tableKey$.asObservable();
  }

  /** Every new state of any table. Starts with the last one. */
  getGameDescriptionObservable(): Observable<DgaTableDescription | null> {
    return this.gameDescription$.asObservable();
  }

  /** Reads a signal, so templates and `computed` follow changes. */
  isAvailable(tableId: string): boolean {
    return this.tables().includes(tableId);
  }

  /** Returns the latest state of a table, once `getGameInfo` has subscribed to it. */
  descriptionOf(tableId: string): DgaTableDescription | undefined {
    return this.descriptions()[tableId];
  }

  getGameInfo(tableId: string, currency = this.currency()): void {
    this.dga?.subscribe(this.setting('dgaCasinoID'), tableId, currency);
  }

  private handleMessage(message: Parameters<NonNullable<Dga['onMessage']>>[0]): void {
    if (message?.tableKey?.length) {
      this.tableKey$.next(message.tableKey);
    } else if (message?.tableId) {
      const table = message as DgaTableDescription;
      this.descriptions.update((known) => ({ ...known, [table.tableId]: table }));
      this.gameDescription$.next(table);
    }
  }

  private currency(): string {
    return shownCurrency(this.parameters.getParameterValue<string>('B_VALUTA') ?? '');
  }

  private setting(name: string): string | undefined {
    return this.parameters.getIcParameterValue(name) || undefined;
  }
}

import { Service, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { BehaviorSubject, type Observable, filter, firstValueFrom } from 'rxjs';
import { shownCurrency } from '../../core/settings/convert-currency';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ScriptLoaderService } from '../../outside/script-loader-service';

/** How a table stands; the rest of it depends on its type. What isn't known is null or missing. */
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

/** What the feed's script leaves in the page. */
interface Dga {
  connect(server: string): void;
  available(casinoId: string | undefined): void;
  subscribe(casinoId: string | undefined, tableKey: string, currency: string): void;
  disconnect(): void;
  onConnect?: () => void;
  onMessage?: (message: (Partial<DgaTableDescription> & { tableKey?: readonly string[] }) | null) => void;
}

/** Follows the live tables while a lobby shows them. */
@Service()
export class DgaService {
  private readonly parameters = inject(ParameterUtils);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly tableKey$ = new BehaviorSubject<readonly string[]>([]);
  private readonly tables = toSignal(this.tableKey$, { requireSync: true });
  private readonly gameDescription$ = new BehaviorSubject<DgaTableDescription | null>(null);
  private readonly descriptions = signal<Readonly<Record<string, DgaTableDescription>>>({});
  private dga: Dga | undefined;
  private isAsked = false;
  private isWanted = false;

  isEnabled(): boolean {
    return !!this.setting('dgaServerUrl') && !!this.setting('dgaScriptUrl');
  }

  isReadyAsObservable(): Observable<boolean> {
    return this.scripts.getDgaScriptLoadedAsObservable();
  }

  async connect(): Promise<void> {
    if (this.isWanted || !this.isEnabled()) return;
    this.isWanted = true;
    if (!this.isAsked) void this.scripts.loadDgaScript();
    this.isAsked = true;
    await firstValueFrom(this.isReadyAsObservable().pipe(filter(Boolean)));
    const { dga } = globalThis as { dga?: Dga };
    // The lobby may have been left meanwhile.
    if (!this.isWanted || !dga || this.dga) return;
    this.dga = dga;
    dga.onConnect = () => dga.available(this.setting('dgaCasinoID'));
    dga.onMessage = (message) => this.hear(message);
    dga.connect(this.setting('dgaServerUrl')!);
  }

  disconnect(): void {
    this.isWanted = false;
    this.dga?.disconnect();
    this.dga = undefined;
  }

  getIsDGAConnected(): boolean {
    return !!this.dga;
  }

  /** The tables that are there; begins with the last list. */
  getTableKeyObservable(): Observable<readonly string[]> {
    return this.tableKey$.asObservable();
  }

  /** What is heard of any table; begins with the last. */
  getGameDescriptionObservable(): Observable<DgaTableDescription | null> {
    return this.gameDescription$.asObservable();
  }

  /** Followed where it is asked in a template or a `computed`. */
  isAvailable(tableId: string): boolean {
    return this.tables().includes(tableId);
  }

  /** The last that was heard of a table that `getGameInfo` has asked for. */
  descriptionOf(tableId: string): DgaTableDescription | undefined {
    return this.descriptions()[tableId];
  }

  getGameInfo(tableId: string, currency = this.currency()): void {
    this.dga?.subscribe(this.setting('dgaCasinoID'), tableId, currency);
  }

  private hear(message: Parameters<NonNullable<Dga['onMessage']>>[0]): void {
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

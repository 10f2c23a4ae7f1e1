import { BehaviorSubject, type Observable, Subject, fromEvent, takeUntil } from 'rxjs';
import type { IframeListenerService } from '../../core/hubs/iframe-listener-service';
import type { ParameterUtils } from '../../core/settings/parameter-utils';
import { type BetBuilderProvider, betBuilderFor } from '../../offer-data/filters/bet-builders';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { limitOf } from '../slip/slip-parameters';
import type { TicketService } from '../ticket-service';

export interface BuilderContext {
  readonly tickets: TicketService;
  readonly frames: IframeListenerService;
  readonly parameters: ParameterUtils;
  readonly language: () => string;
  readonly now: () => number;
  readonly isSameUser: () => Promise<boolean>;
  readonly isDesktop: boolean;
  readonly currency: string | null;
}

/**
 * An external bet builder in an iframe. Provides the address of the frame, receives the finished bet as a
 * message and pays it in. Accepts messages only from the builder's own origin; without a valid address there is
 * none.
 */
export abstract class LiveBetBuilder {
  protected readonly origin: string | null;
  private readonly provider: BetBuilderProvider;
  private readonly url = new BehaviorSubject<string | null>(null);
  private readonly disposed = new Subject<void>();
  /**
   * `false` from a pay-in until the builder has reloaded: its page still contains the bet and may send it again.
   */
  private isFrameReady = true;
  /** Confirming the user can take seconds, in which the same bet must not be sent again. */
  private isPreparing = false;

  constructor(
    protected readonly match: LiveHeader,
    protected readonly frame: HTMLIFrameElement,
    protected readonly address: string | null | undefined,
    protected readonly context: BuilderContext,
  ) {
    this.provider = betBuilderFor(match.externalId)!;
    const { baseURI } = document;
    this.origin = address && URL.canParse(address, baseURI) ? new URL(address, baseURI).origin : null;
  }

  getUrl(): string | null {
    return this.url.value;
  }

  /** Emits the address again after every ticket, so that the builder reloads and starts with an empty bet. */
  getUrlAsObservable(): Observable<string | null> {
    return this.url.asObservable();
  }

  dispose(): void {
    this.disposed.next();
  }

  protected abstract addressFor(template: string, matchId: string): string;
  protected abstract handleMessage(message: unknown): void;

  protected start(): void {
    const { tickets, frames } = this.context;
    const { address } = this;
    if (!address || !this.origin) return;
    const matchId = this.match.externalId?.split('_')[1] ?? '';
    tickets.getTicket().betBuilder = null;
    this.url.next(this.addressFor(address, matchId));
    const newTickets = tickets.getBetBuilderNewTicketObservable().pipe(takeUntil(this.disposed));
    const loads = fromEvent(this.frame, 'load').pipe(takeUntil(this.disposed));
    const messages = frames.getIFrameObservable().pipe(takeUntil(this.disposed));
    newTickets.subscribe(() => {
      this.isFrameReady = false;
      this.url.next(this.addressFor(address, matchId));
    });
    loads.subscribe(() => (this.isFrameReady = true));
    messages.subscribe(({ origin, message }) => {
      if (this.isFrameReady && !this.isPreparing && origin === this.origin) this.handleMessage(message);
    });
  }

  /** Keeps the bet next to the tips of the slip. The stake of the slip does not change. */
  protected putOnSlip(betBuilderData: unknown, payin?: number): void {
    const { match, provider, context } = this;
    const { matchCode } = match;
    context.tickets.getTicket().betBuilder = { betBuilderData, matchCode, provider, payin };
  }

  protected isStakeAllowed(stake: number): boolean {
    const { parameters } = this.context;
    const minStake = parameters.getParameterValue<number>('BET_MINIMALNA_UPLATA') ?? 0;
    return stake > 0 && stake >= minStake && stake <= limitOf(parameters, 'BET_MAKSIMALNA_UPLATA');
  }

  protected async payIn(betBuilderData: unknown, stake: number): Promise<void> {
    const { tickets } = this.context;
    this.isPreparing = true;
    const isSameUser = await this.context.isSameUser().finally(() => (this.isPreparing = false));
    if (!isSameUser || tickets.saveTicketInProgress) return;
    this.putOnSlip(betBuilderData, stake);
    tickets.saveTicket(false, true, true, null, false, this.provider);
  }
}

import {
  BehaviorSubject,
  type Observable,
  Subject,
  filter,
  fromEvent,
  map,
  merge,
  startWith,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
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
    const newTickets = tickets.getBetBuilderNewTicketObservable();
    newTickets
      .pipe(startWith(undefined), takeUntil(this.disposed))
      .subscribe(() => this.url.next(this.addressFor(address, matchId)));
    // Until the builder has reloaded, its page still contains the bet that was paid in and may send it again.
    const isFrameReady = merge(
      newTickets.pipe(map(() => false)),
      fromEvent(this.frame, 'load').pipe(map(() => true)),
    );
    frames
      .getIFrameObservable()
      .pipe(
        withLatestFrom(isFrameReady.pipe(startWith(true))),
        filter(([{ origin }, isReady]) => isReady && origin === this.origin),
        takeUntil(this.disposed),
      )
      .subscribe(([{ message }]) => this.handleMessage(message));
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
    const { tickets, isSameUser } = this.context;
    if (!(await isSameUser()) || tickets.saveTicketInProgress) return;
    this.putOnSlip(betBuilderData, stake);
    tickets.saveTicket(false, true, true, null, false, this.provider);
  }
}

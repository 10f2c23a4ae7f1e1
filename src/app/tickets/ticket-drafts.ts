import { Service, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable, Subject, switchMap } from 'rxjs';
import { PlatformClock } from '../core/requests/platform-clock';
import { Storage } from '../core/session/storage';
import { numberOf } from '../core/settings/number-of';
import { ParameterUtils } from '../core/settings/parameter-utils';
import type { Ticket } from './slip/ticket';
import { TicketProcessor } from './slip/ticket-processor';
import type { Tip } from './slip/tip';
import { TicketKind, TipChange, type TipChangeEvent } from './ticket-events';

/** Manages the drafts of the slip and which one is shown, and publishes their changes. */
@Service()
export class TicketDrafts {
  readonly liveTipsPerMatch: number;
  readonly calculated = new Subject<void>();
  readonly tipChanged = new Subject<TipChangeEvent | null>();
  readonly betEvents = new Subject<TipChangeEvent>();
  readonly newTickets = new Subject<void>();
  readonly betBuilderNewTickets = new Subject<void>();
  readonly ticketCopied = new Subject<void>();
  readonly copiedKinds = new Subject<TicketKind>();
  readonly switched = new Subject<void>();
  /** Whether the slip that is shown has tips. */
  readonly hasTips = new BehaviorSubject(false);

  /** Counters for changes of the slip that is shown: of its tips only, and of anything on it. */
  private readonly tipChanges = signal(0);
  private readonly changes = signal(0);
  /** The uuid of the bet that is being paid in. */
  private readonly pendingBetUuid = signal<string | null>(null);
  private readonly processors: readonly TicketProcessor[];
  private readonly active: BehaviorSubject<TicketProcessor>;
  /** The draft that keeps the last paid ticket. */
  private lastPaid: TicketProcessor | null = null;

  constructor() {
    const parameters = inject(ParameterUtils);
    const numberFrom = (key: string) => numberOf(parameters.getIcParameterValue(key));
    const limits = {
      prematch: numberFrom('maxBetsSingleMatch') || 8,
      live: numberFrom('maxBetsSingleMatchForLive') || 1,
    };
    const store = inject(Storage);
    const clock = inject(PlatformClock);
    const context = {
      parameters,
      store,
      now: () => clock.now(),
      onCalculated: () => this.calculated.next(),
      onChanged: (haveTipsChanged: boolean) => this.announceChange(haveTipsChanged),
    };
    const count = Math.max(numberFrom('draftTicketsCount') ?? 1, 1);
    this.liveTipsPerMatch = limits.live;
    this.processors = Array.from(
      { length: count },
      (_, draft) => new TicketProcessor(context, limits, draft),
    );
    this.active = new BehaviorSubject(this.processors[0]!);
    store.onChangeInOtherTab(
      this.processors.map((processor) => processor.getStorageKey()),
      () => void this.syncFromOtherTabs(),
    );
  }

  /** Locks all slips until the response has been handled. */
  beginPayIn(uuid: string): void {
    this.pendingBetUuid.set(uuid);
  }

  endPayIn(): void {
    this.pendingBetUuid.set(null);
    void this.syncFromOtherTabs();
  }

  isPayInPending(uuid: string): boolean {
    return this.pendingBetUuid() === uuid;
  }

  /** Reads a signal, so templates update when it changes. */
  get saveTicketInProgress(): boolean {
    return this.pendingBetUuid() !== null;
  }

  get isPayinAllowed(): boolean {
    return !this.saveTicketInProgress;
  }

  get processor(): TicketProcessor {
    return this.active.value;
  }

  /**
   * Like `processor`, but reads a signal, so that templates and computed signals update when the slip or its
   * tips change.
   */
  reactiveProcessor(scope: 'tips' | 'slip' = 'slip'): TicketProcessor {
    if (scope === 'tips') this.tipChanges();
    else this.changes();
    return this.active.value;
  }

  get all(): readonly TicketProcessor[] {
    return this.processors;
  }

  getActiveTicketIndex(): number {
    return this.processors.indexOf(this.reactiveProcessor());
  }

  changeActiveTicket(index: number): void {
    const processor = this.processors[index];
    if (!processor || processor === this.processor) return;
    this.active.next(processor);
    this.announceChange(true);
    this.switched.next();
  }

  /** Subscribes to the stream of the draft that is shown, and switches when another one is shown. */
  fromActiveDraft<T>(stream: (processor: TicketProcessor) => Observable<T>): Observable<T> {
    return this.active.pipe(switchMap(stream));
  }

  /** Starts a new slip in a draft. Publishes each of its tips as removed. */
  newTicket(processor = this.processor): void {
    for (const [matchCode, tip] of tipsOf(processor.getTicket())) {
      this.betEvents.next({ tipTypeId: keyOf(tip), matchCode, change: TipChange.TIP_REMOVED });
    }
    processor.newTicket();
    this.tipChanged.next(null);
    this.betBuilderNewTickets.next();
    this.newTickets.next();
  }

  keepLastTicket(processor: TicketProcessor): void {
    processor.copyTicketToLast(processor.getTicket());
    this.lastPaid = processor;
  }

  /** Copies the last paid ticket back to the draft that it came from, and shows this draft. */
  copyTicketFromLast(): void {
    const processor = this.lastPaid;
    const last = processor?.getLastTicket();
    if (!processor || !last) return;
    this.changeActiveTicket(this.processors.indexOf(processor));
    if ((last.noOfCombinations ?? 0) > 1) this.copiedKinds.next(TicketKind.SYSTEM);
    processor.copyTicketFromLast();
    this.announceCopy();
    this.ticketCopied.next();
    this.newTickets.next();
  }

  /** Takes over changes from other tabs. Otherwise a slip that was paid in there could be paid in again here. */
  async syncFromOtherTabs(): Promise<void> {
    for (const processor of this.processors) {
      if (this.isPayinAllowed && (await processor.syncWithStorage())) this.tipChanged.next(null);
    }
  }

  announceCopy(more: Pick<TipChangeEvent, 'checkFixInSystem'> = {}): void {
    for (const [matchCode, tip] of tipsOf(this.processor.getTicket())) {
      const event = { tipTypeId: keyOf(tip), matchCode, change: TipChange.TIP_ADDED, ...more };
      this.betEvents.next(event);
      this.tipChanged.next(event);
    }
  }

  private announceChange(haveTipsChanged: boolean): void {
    this.changes.update((count) => count + 1);
    if (!haveTipsChanged) return;
    this.tipChanges.update((count) => count + 1);
    this.hasTips.next(this.processor.getTicket().getMatchesAsArray().length > 0);
  }
}

/** Returns the code by which odd buttons identify the tip. */
function keyOf(tip: Tip): number {
  return (tip.isLive ? tip.liveBetPickCode : tip.code) ?? 0;
}

function tipsOf(ticket: Ticket): [number, Tip][] {
  return ticket.getMatchesAsArray().flatMap(({ code, tipTypes }) => {
    return Array.from(tipTypes.values(), (tip): [number, Tip] => [code, tip]);
  });
}

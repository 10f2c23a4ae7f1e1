import { DatePipe } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { switchMap } from 'rxjs';
import { VibrationService } from '../../../core/device/vibration-service';
import { HandicapFormatPipe } from '../../../core/pipes/handicap-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../../../offer-data/feeds/od-feed-service';
import {
  type BetChangeEvent,
  LiveMessageProcessorService,
} from '../../../offer-data/live/live-message-processor-service';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import type { MatchMessage, TicketMatch } from '../../slip/ticket-match';
import { FIX } from '../../slip/ticket-system';
import type { Tip } from '../../slip/tip';
import { TicketService } from '../../ticket-service';
import { TicketOdd } from '../ticket-odd/ticket-odd';
import { roundedDecimals } from './rounded-decimals';

/** The message that a changed odd brings, and where its parameters hold what has changed. */
const ODD_CHANGED = 1003;
const CHANGED = { matchCode: 1, odd: 3, betPickCode: 4 } as const;

/** A match on the slip: its tips with their odds, whether they can still be played, and what was said of it. */
@Component({
  selector: 'qz-ticket-match',
  imports: [DatePipe, HandicapFormatPipe, TicketOdd, TranslatePipe],
  templateUrl: './ticket-match-row.html',
  styleUrl: './ticket-match-row.css',
  host: { '[class.all-locked]': 'isAllLocked()' },
})
export class TicketMatchRow {
  readonly match = input.required<TicketMatch>();
  readonly systemId = input.required<string>();

  protected readonly tickets = inject(TicketService);
  protected readonly FIX = FIX;
  protected readonly ODD_CHANGED = ODD_CHANGED;
  private readonly live = inject(LiveMessageProcessorService);
  private readonly feeds = inject(OdFeedService);
  private readonly captions = inject(PrematchBetService);
  private readonly catalogue = inject(BetPickService);
  private readonly vibration = inject(VibrationService);
  private readonly usesBetPicks = inject(ParameterUtils).isIcParameterOn('useBetPickAsKey');

  private readonly feed = computed(() => this.match().feed ?? '');
  private readonly isFeedStopped = toSignal(
    toObservable(this.feed).pipe(switchMap((feed) => this.feeds.odFeedDisabledForCode(feed))),
  );
  /** The tips of this match that the live offer has closed. */
  private readonly closed = signal<ReadonlySet<string>>(new Set());

  constructor() {
    this.live
      .getBetChangedObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if (event.matchCode === this.match().code) this.noteBetChange(event);
      });
  }

  /** Reads the slip anew, whose records change in place. */
  protected tips(): Tip[] {
    this.tickets.getTicket();
    return this.match().getTipTypesAsArray();
  }

  protected messages(): readonly MatchMessage[] {
    this.tickets.getTicket();
    return [...this.match().messages];
  }

  protected hasLiveTip(): boolean {
    return this.tips().some((tip) => tip.isLive);
  }

  protected moreConditions(): number {
    const conditions = Number(this.match().conditions);
    return conditions > 1 ? conditions - 1 : 0;
  }

  protected shownOdd(tip: Tip): number {
    return tip.newOdd ?? tip.odd;
  }

  protected isLocked(tip: Tip): boolean {
    return (
      this.shownOdd(tip) === 0 ||
      !!this.isFeedStopped() ||
      this.isLiveMatchStopped() ||
      this.closed().has(this.keyOf(tip))
    );
  }

  protected isAllLocked(): boolean {
    return this.tips().every((tip) => this.isLocked(tip));
  }

  protected getTipTypeGroupName(tip: Tip): string {
    return this.caption(tip.tipTypeGroupName, tip);
  }

  protected getTipTypeName(tip: Tip): string {
    return this.caption(tip.name, tip);
  }

  protected getTipTypeSpecValue({ specialValue, tipTypeGroupId }: Tip): string {
    if (!this.hasSpecifiers(specialValue)) return specialValue === 'NULL' ? '' : (specialValue ?? '');
    const specifiers = this.catalogue.getBetPickGroupByKey(tipTypeGroupId)?.displaySpecifiers;
    if (!specifiers) return '';
    const { home, away, leagueName } = this.match();
    const text = this.captions.getDisplaySpecifiers(specifiers, specialValue, home, away, leagueName, false);
    return roundedDecimals(text ?? '');
  }

  protected hasSpecifiers(specialValue: string | null): boolean {
    return this.captions.isSpecValueWithSpecifiers(specialValue);
  }

  /** Between the matches that must come in and the system; out of any other system it leads there too. */
  protected toggleSystemForMatch(): void {
    const source = this.systemId();
    this.tickets.moveMatch(source === FIX ? '1' : FIX, source, this.match().code);
  }

  protected removeTip(tip: Tip): void {
    const match = this.match();
    const { odd: oddValue, name, specialValue } = tip;
    const removed = { match, matchIndexFromList: 0, tipInfo: { oddValue, name, specialValue } };
    this.tickets.removeTip(match.code, (tip.isLive ? tip.liveBetPickCode : tip.code) ?? NaN, removed);
    void this.vibration.vibrateCustom(30);
  }

  protected applyOddChange({ messageParams }: MatchMessage, index: number): void {
    const valueOf = (place: number) => Number(messageParams?.[place]);
    const matchCode = valueOf(CHANGED.matchCode);
    this.tickets.oddCorrectionOnTicket(matchCode, valueOf(CHANGED.betPickCode), valueOf(CHANGED.odd));
    this.tickets.removeMessageByIndex(matchCode, index);
  }

  private isLiveMatchStopped(): boolean {
    const header = this.live.getLiveHeader(this.match().code);
    return !!header && header.liveStatus !== 'RUNNING' && this.hasLiveTip();
  }

  private noteBetChange({ tt, specialValue, disabled, newOdd }: BetChangeEvent): void {
    const isMeant = (tip: Tip) =>
      String(this.codeOf(tip)) === tt && (!specialValue || tip.specialValue === specialValue);
    const keys = this.match()
      .getTipTypesAsArray()
      .filter(isMeant)
      .map((tip) => this.keyOf(tip));
    if (!keys.length) return;
    const closed = new Set(this.closed());
    for (const key of keys)
      if (disabled || newOdd <= 1) closed.add(key);
      else closed.delete(key);
    this.closed.set(closed);
  }

  /** By which the live offer names the outcome. */
  private codeOf({ liveBetPickCode, tipTypeCode }: Tip): number | undefined {
    return this.usesBetPicks ? liveBetPickCode : tipTypeCode;
  }

  private keyOf(tip: Tip): string {
    return `${this.codeOf(tip)}#${tip.specialValue ?? ''}`;
  }

  private caption(template: string | undefined, { specialValue }: Tip): string {
    const { home, away, leagueName } = this.match();
    return this.captions.getBetPickOrGroupName(template, specialValue, home, away, leagueName) ?? '';
  }
}

import { DatePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { switchMap } from 'rxjs';
import { VibrationService } from '../../../core/device/vibration-service';
import { HandicapFormatPipe } from '../../../core/pipes/handicap-format-pipe';
import { oddText } from '../../../core/pipes/odd-text';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../../../offer-data/feeds/od-feed-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { isUsableOdd } from '../../../offer-data/live/live-odds-map';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import { OfferTips } from '../../offer-tips';
import { type MatchMessage, ODD_CHANGED, type TicketMatch } from '../../slip/ticket-match';
import { FIX } from '../../slip/ticket-system';
import type { Tip } from '../../slip/tip';
import { TicketService } from '../../ticket-service';
import { TicketOdd } from '../ticket-odd/ticket-odd';
import { roundedDecimals } from './rounded-decimals';

/** A changed odd that the user can accept. */
interface OddChange {
  readonly matchCode: number;
  readonly betPickCode: number;
  readonly odd: number;
}

interface RowMessage {
  readonly text: string;
  readonly oddChange: OddChange | null;
}

/** A match on the slip: its tips with their odds, whether they can still be played, and messages about them. */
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
  private readonly live = inject(LiveMessageProcessorService);
  private readonly offer = inject(OfferTips);
  private readonly feeds = inject(OdFeedService);
  private readonly captions = inject(PrematchBetService);
  private readonly catalogue = inject(BetPickService);
  private readonly vibration = inject(VibrationService);
  private readonly translate = inject(TranslateService);

  private readonly feed = computed(() => this.match().feed ?? '');
  private readonly isFeedStopped = toSignal(
    toObservable(this.feed).pipe(switchMap((feed) => this.feeds.odFeedDisabledForCode(feed))),
  );
  private readonly isLiveOfferKnown = toSignal(this.live.getInitEndMessageProceededObservable());

  /** Reads the signal of the slip, because the slip's records are changed in place. */
  protected tips(): Tip[] {
    this.tickets.getTicket();
    return this.match().getTipTypesAsArray();
  }

  /** If an odd has changed again since the platform's message about it, returns only the latest change. */
  protected messages(): readonly RowMessage[] {
    const pendingMessages = this.tips().flatMap((tip) => this.pendingOddMessage(tip) ?? []);
    const isOutdated = ({ oddChange }: RowMessage) =>
      pendingMessages.some((pending) => pending.oddChange?.betPickCode === oddChange?.betPickCode);
    const platformMessages = this.match().messages.map((message) => ({
      text: message.message,
      oddChange: oddChangeOf(message),
    }));
    return [...platformMessages.filter((message) => !isOutdated(message)), ...pendingMessages];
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
      (tip.isLive && this.isClosed(tip))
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

  /** Moves the match from the fixed part to system 1, or from any system to the fixed part. */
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

  protected applyOddChange({ matchCode, betPickCode, odd }: OddChange): void {
    this.tickets.oddCorrectionOnTicket(matchCode, betPickCode, odd);
    const index = this.match().messages.findIndex(
      (message) => oddChangeOf(message)?.betPickCode === betPickCode,
    );
    if (index >= 0) this.tickets.removeMessageByIndex(matchCode, index);
  }

  /** Returns a message about an odd that the user has not accepted yet. */
  private pendingOddMessage(tip: Tip): RowMessage | null {
    const odd = tip.pendingOdd();
    if (odd === null || odd === tip.odd || this.isLocked(tip)) return null;
    const params = { from: oddText(tip.odd), to: oddText(odd) };
    return {
      text: this.translate.instant('ticket.odd_changed', params),
      oddChange: { matchCode: this.match().code, betPickCode: tip.liveBetPickCode ?? NaN, odd },
    };
  }

  private isLiveMatchStopped(): boolean {
    const header = this.live.getLiveHeader(this.match().code);
    return !!header && header.liveStatus !== 'RUNNING' && this.hasLiveTip();
  }

  /** No odd counts as closed until the live offer has been loaded completely. */
  private isClosed(tip: Tip): boolean {
    const odd = this.offer.liveOddOf(this.match().code, tip);
    return !!this.isLiveOfferKnown() && !(isUsableOdd(odd) && odd.value > 1);
  }

  private caption(template: string | undefined, { specialValue }: Tip): string {
    const { home, away, leagueName } = this.match();
    return this.captions.getBetPickOrGroupName(template, specialValue, home, away, leagueName) ?? '';
  }
}

/** Reads the changed odd from the parameters of the platform's message, or returns `null` for other messages. */
function oddChangeOf({ messageCode, messageParams }: MatchMessage): OddChange | null {
  if (messageCode !== ODD_CHANGED) return null;
  const numberAt = (position: number) => Number(messageParams?.[position]);
  return { matchCode: numberAt(1), odd: numberAt(3), betPickCode: numberAt(4) };
}

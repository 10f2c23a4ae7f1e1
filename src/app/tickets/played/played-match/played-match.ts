import { DatePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { isLive } from '../../../account/push-messages/result-topics';
import { OddPipe } from '../../../core/pipes/odd-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { LivePhase } from '../../../live/live-phase/live-phase';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { SpecifiersService } from '../../../offer-data/odds/specifiers-service';
import { hasEnded, liveScore, storedResult, scoreTypeResult } from '../match-score';
import type { ITicket, ITicketMatch, ITicketTip } from '../played-ticket';
import { ResultSwitch } from '../result-switch/result-switch';
import type { TicketChanges } from '../ticket-changes';
import { shownSpecial } from '../tip-special';

const DEFAULT_SCORE_TYPES = 'PL3,PLA,PLB,PLIP,PLP,PLR,PLS,PLPQ,PLRQ,PLIN';
const LEAGUE_PRINT_TYPES = [3, 4];

/** CSS classes and text key by the status of a tip. */
const OUTCOMES = {
  1: ['played-odd-win', 'icon-status odd-status-win', 'ticket.tip.won'],
  0: ['played-odd-unknown', 'icon-status odd-status-unknown', 'ticket.tip.open'],
  2: ['played-odd-unknown', 'icon-status odd-status-canceled', 'ticket.tip.cancelled'],
  '-1': ['played-odd-loss', 'icon-status odd-status-loss', 'ticket.tip.lost'],
} as const;

/** A match on a played ticket, with its score and the results of its tips. */
@Component({
  selector: 'qz-played-match',
  imports: [DatePipe, LivePhase, OddPipe, ResultSwitch, TranslatePipe],
  templateUrl: './played-match.html',
  styleUrl: './played-match.css',
  host: { '[class]': '"played-ticket-match--" + isRemoved()' },
})
export class PlayedMatch {
  readonly ticket = input.required<ITicket>();
  readonly match = input.required<ITicketMatch>();
  readonly changes = input<TicketChanges | null>();
  readonly showOdds = input(true);
  readonly showResultSwitch = input(false);

  protected readonly isLive = isLive;
  protected readonly isRemoved = computed(() => !!this.changes()?.removedMatches.has(this.match().code));
  /**
   * The result from the live offer, if it is still about the same match: match codes are reused in later rounds.
   */
  protected readonly liveResult = computed(() => {
    const { code } = this.match();
    const round = this.live.getCurrentRound();
    const isSame = !!round && round === this.ticket().round && !hasEnded(this.match());
    return isSame && this.live.getLiveHeader(code) ? this.live.getLiveResults(code) : undefined;
  });
  protected readonly score = computed(() => {
    const live = this.liveResult();
    return live ? liveScore(this.match().sport, live) : storedResult(this.match());
  });
  protected readonly printsLeague = computed(() =>
    LEAGUE_PRINT_TYPES.includes(this.match().ticketPrintType ?? 0),
  );
  /** The first tip tells whether the match was played live. */
  protected readonly liveTicketType = computed(() => {
    const isLiveBet = this.match().ticketStatusTipType?.[0]?.live;
    return isLiveBet ? this.ticket().ticketType : null;
  });
  private readonly live = inject(LiveMessageProcessorService);
  private readonly captions = inject(SpecifiersService);
  private readonly parameters = inject(ParameterUtils);
  private readonly scoreTypes = (
    this.parameters.getIcParameterValue('score_types_arr') || DEFAULT_SCORE_TYPES
  ).split(',');

  protected outcomeOf({ status }: ITicketTip) {
    return OUTCOMES[(status ?? 0) as keyof typeof OUTCOMES] ?? OUTCOMES[0];
  }

  protected groupOf({ live, groupName, special }: ITicketTip): string {
    if (live) return this.fillTemplate(groupName, special);
    return groupName?.replace('%s', () => (special ? `${special}.` : '')) ?? '';
  }

  protected captionOf({ live, caption, special }: ITicketTip): string {
    return live ? this.fillTemplate(caption, special) : (caption ?? '');
  }

  protected specialOf(tip: ITicketTip): string | null | undefined {
    return shownSpecial(tip, !!this.parameters.getParameterValue('USE_PREMATCH_TRANSLATIONS_FOR_LIVE'));
  }

  protected resultOf(tip: ITicketTip): string {
    return tip.live ? '' : scoreTypeResult(this.match(), tip, this.scoreTypes);
  }

  private fillTemplate(template: string | null | undefined, special: string | null | undefined): string {
    const { home, away, leagueName } = this.match();
    return this.captions.getBetPickOrGroupName(template, special, home, away, leagueName) ?? '';
  }
}

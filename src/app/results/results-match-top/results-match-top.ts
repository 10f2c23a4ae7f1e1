/*
 * Shows one match as a row whose parts are all derived from signals. `match` gives the current
 * state of the entry, `results` picks the score from the live offer or from the entry, and the
 * sides, cards, columns and layout follow from these two. The handler changes entries in place, so
 * the input keeps the same reference, and values that pushed results can change have to be read
 * through `match`.
 */
import { DatePipe, NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { dayOf } from '../../core/texts/day-of';
import { LivePhase } from '../../live/live-phase/live-phase';
import { ServeMark } from '../../live/serve-mark/serve-mark';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { ResultsUtilsService } from '../../offer-data/search/match-search';
import { FavoriteStar } from '../../offer-view/favorite-star/favorite-star';
import { ListImpression } from '../../offer-view/list-impression';
import { SkinElements } from '../../shared-ui/skin-elements';
import { hasServe, resultColumns, resultLayout, usualColumnCount } from '../result-columns';
import { type ResultMatch, ResultStatus, hasScore } from '../result-match';
import { ResultScore } from '../result-score/result-score';
import { ResultValue } from '../result-value/result-value';
import { ResultsHandlerService } from '../results-handler-service';

/** Texts that are shown instead of a score. */
const STATUS_TEXTS = {
  [ResultStatus.POSTPONED]: 'results.status.POSTPONED',
  [ResultStatus.ABANDONED]: 'results.status.ABANDONED',
  [ResultStatus.INTERRUPTED]: 'results.status.INTERRUPTED',
} as const;

/** Columns that most football matches get only later. Their space is reserved from the start. */
const LATE_COLUMNS = new Set(['FIRST_HALF', 'FULLTIME_CORNERS', 'FULLTIME_PENALTY']);
/** Columns that are explained by an icon. */
const COLUMN_ICONS: Readonly<
  Record<string, { readonly icon: string; readonly label: 'results.corners' | 'results.penalties' }>
> = {
  FULLTIME_CORNERS: { icon: 'icon-corner', label: 'results.corners' },
  FULLTIME_PENALTY: { icon: 'icon-penalty', label: 'results.penalties' },
};
/**
 * `kind` is the key of the count in a team's `stat`. `cards` keeps this order, so yellow comes
 * before red.
 */
const CARDS = [
  { kind: 'FULLTIME_YC', colour: 'yellow', label: 'results.yellow_cards' },
  { kind: 'FULLTIME_RC', colour: 'red', label: 'results.red_cards' },
] as const;

/** Row of a match in the results. It is updated by pushed results and by the live offer. */
@Component({
  selector: 'qz-results-match-top',
  imports: [
    DatePipe,
    FavoriteStar,
    ListImpression,
    LivePhase,
    SkinElements,
    NgTemplateOutlet,
    ResultScore,
    ResultValue,
    ServeMark,
    TranslatePipe,
  ],
  templateUrl: './results-match-top.html',
  styleUrl: './results-match-top.css',
})
export class ResultsMatchTop {
  readonly esMatch = input.required<ResultMatch>();
  readonly category = input<string | null>(null);

  protected readonly isMatchInfoVisible = signal(false);
  /**
   * `current` reads a signal for the match code and returns a new copy, so an announced change
   * reaches everything computed from this. Reading the input alone would miss it.
   */
  protected readonly match = computed(() => this.handler.current(this.esMatch()));
  /** The score of a running match is only in the live offer. */
  protected readonly results = computed(() => {
    // Both conditions are needed: an entry that is still marked "LIVE" but is no longer open uses
    // its own `matchResult`.
    const { status, resultsType, matchResult, matchCode } = this.match();
    return status === ResultStatus.OPEN && resultsType === 'LIVE'
      ? this.live.getLiveResults(matchCode)
      : matchResult;
  });
  /**
   * The home team is always first. There is a winner only in a finished match with both scores,
   * and 0 counts as a score: 2:0 marks the home team, 1:1 marks neither, and 2:0 in a running
   * match marks neither.
   */
  protected readonly sides = computed(() => {
    const { home, away, status } = this.match();
    const { homeStat, awayStat, firstGoal } = this.results() ?? {};
    const [homeScore, awayScore] = [homeStat?.['FULLTIME'], awayStat?.['FULLTIME']];
    const isDecided = status === ResultStatus.FINISHED && homeScore != null && awayScore != null;
    return [
      {
        name: home,
        stat: homeStat,
        isFirst: firstGoal === 'HOME',
        isWinner: isDecided && homeScore > awayScore,
      },
      {
        name: away,
        stat: awayStat,
        isFirst: firstGoal === 'AWAY',
        isWinner: isDecided && awayScore > homeScore,
      },
    ];
  });
  /**
   * A kind stays if at least one team has a value for it, even 0. With 2 yellow cards at home and
   * 1 red card away, both kinds are kept.
   */
  protected readonly cards = computed(() =>
    CARDS.filter(({ kind }) => this.sides().some(({ stat }) => stat?.[kind] != null)),
  );
  protected readonly statusText = computed(
    () => STATUS_TEXTS[this.match().status as keyof typeof STATUS_TEXTS],
  );
  /**
   * Null without a result or a score. Otherwise, columns without a value on both sides are
   * dropped, except the late ones, which stay empty so that the row does not change its width
   * later. Columns without an icon get no extra fields.
   */
  protected readonly columns = computed(() => {
    const result = this.results();
    const match = this.match();
    if (!result || !hasScore(match)) return null;
    const isCurrent = (period: number) => this.utils.isCurrentPhase(period, result.phase);
    return resultColumns(match.sport, result, match.isLive, isCurrent)
      .filter(({ key, home, away }) => LATE_COLUMNS.has(key) || home != null || away != null)
      .map((column) => ({ ...column, ...COLUMN_ICONS[column.key] }));
  });
  /**
   * The empty object lets the layout be chosen by sport even while there is no result.
   */
  protected readonly layout = computed(() => resultLayout(this.match().sport, this.results() ?? {}));
  protected readonly columnCount = computed(() => usualColumnCount(this.match().sport));
  /**
   * Checks `isLive` first, so a serving player that is still stored in the result is not shown
   * after the match.
   */
  protected readonly serving = computed(() =>
    this.match().isLive && hasServe(this.match().sport) ? this.results()?.servingPlayer : undefined,
  );
  protected readonly isFavorite = computed(() =>
    this.favorites.isMatchFavorite(this.day(), this.esMatch().id),
  );

  /**
   * These fields may stand below the computed signals that use them, because a computed function
   * runs only when it is first read, not while the fields are set.
   */
  private readonly handler = inject(ResultsHandlerService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly utils = inject(ResultsUtilsService);
  private readonly favorites = inject(FavoriteService);
  /**
   * Favourites are stored by day, so reading and toggling must use the same value.
   */
  private readonly day = computed(() => dayOf(this.esMatch().kickOffTime));

  protected toggleFavorite(): void {
    this.favorites.addOrRemoveMatchFavorite(this.day(), String(this.esMatch().id));
  }
}

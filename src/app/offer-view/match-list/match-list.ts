import { Component, ElementRef, computed, inject, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { renderInBatches } from '../../shared-ui/render-in-batches';
import { ListEnd } from '../../shared-ui/list-end/list-end';
import { nearestFirst } from '../../shared-ui/nearest-first';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { DESKTOP_MARKETS, EsMatchTop } from '../es-match-top/es-match-top';

const PAGE_SIZE = 20;
/** Minimum height of a row in pixels. */
const MIN_ROW_HEIGHT = 60;

/** The matches of a pre-match list, which grows while the user scrolls, or a message if there are none. */
@Component({
  selector: 'qz-match-list',
  imports: [EmptyState, EsMatchTop, Failure, ListEnd, SkeletonRows, TranslatePipe],
  template: `
    @if (matches()?.length && isReady()) {
      @for (match of renderedRows(); track match.id) {
        <qz-es-match-top
          [esMatch]="match"
          [column]="columnOf($index)"
          [markets]="markets()"
          [category]="category()"
          [matchIndexFromList]="$index"
        />
      }
      @if (renderedRows().length < rows().length) {
        <div
          class="placeholder"
          [style.height.px]="(rows().length - renderedRows().length) * minRowHeight"
        ></div>
      } @else if (moreRows() && rows().length < matches()!.length) {
        <qz-list-end [rows]="renderedRows().length" (reached)="showMore()" />
      }
    } @else if (loading() || matches()?.length) {
      <qz-skeleton-rows matches [count]="8" />
    } @else if (failed()) {
      <qz-failure message="offer.failed" (retry)="retry.emit()" />
    } @else {
      <qz-empty-state [message]="emptyMessage() ?? ('message.no_matches' | translate)" />
    }
  `,
  // Disables scroll anchoring: it would keep the placeholder in view instead of the rows that replace it.
  styles: '.placeholder { overflow-anchor: none }',
})
export class MatchList {
  readonly matches = input.required<readonly EsMatch[] | null | undefined>();
  readonly firstRows = input(PAGE_SIZE);
  /**
   * How many rows to add when the user reaches the end of the list; "double" adds as many as there are, 0 none.
   */
  readonly moreRows = input<number | 'double'>(PAGE_SIZE);
  readonly column = input(1);
  /** Number of markets per row on the desktop. */
  readonly markets = input(DESKTOP_MARKETS);
  readonly category = input.required<string>();
  readonly emptyMessage = input<string>();
  readonly loading = input(false);
  readonly failed = input(false);
  /** A new value resets the list to its first rows. */
  readonly list = input<unknown>();
  readonly retry = output<void>();

  /** Reserves space for rows that are rendered in the next frames, so that the user can go on scrolling. */
  protected readonly minRowHeight = MIN_ROW_HEIGHT;
  protected readonly isReady = computed(() => this.betPicks.isReady());
  protected readonly rows = computed(() => this.matches()?.slice(0, this.count()) ?? []);
  protected readonly renderedRows = renderInBatches(this.rows, ({ id }) => id);
  protected readonly columnOf = nearestFirst(this.column, () =>
    this.host.querySelectorAll('qz-es-match-top'),
  );
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly count = linkedSignal({ source: this.list, computation: () => this.firstRows() });
  private readonly betPicks = inject(BetPickService);

  protected showMore(): void {
    const more = this.moreRows();
    this.count.update((count) => count + (more === 'double' ? count : more));
  }
}

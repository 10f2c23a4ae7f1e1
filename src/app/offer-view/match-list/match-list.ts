import { Component, ElementRef, computed, inject, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { inPortions } from '../../shared-ui/in-portions';
import { ListEnd } from '../../shared-ui/list-end/list-end';
import { nearestFirst } from '../../shared-ui/nearest-first';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { DESKTOP_MARKETS, EsMatchTop } from '../es-match-top/es-match-top';

const STEP = 20;
/** Of a row, in pixels. */
const LEAST_HEIGHT = 60;

/** The matches of a pre-match list, which grows while the user reads on; or what there is to say instead. */
@Component({
  selector: 'qz-match-list',
  imports: [EmptyState, EsMatchTop, Failure, ListEnd, SkeletonRows, TranslatePipe],
  template: `
    @if (matches()?.length && isReady()) {
      @for (match of drawn(); track match.id) {
        <qz-es-match-top
          [esMatch]="match"
          [column]="columnOf($index)"
          [markets]="markets()"
          [category]="category()"
          [matchIndexFromList]="$index"
        />
      }
      @if (drawn().length < rows().length) {
        <div class="room" [style.height.px]="(rows().length - drawn().length) * leastHeight"></div>
      } @else if (moreRows() && rows().length < matches()!.length) {
        <qz-list-end [rows]="drawn().length" (reached)="showMore()" />
      }
    } @else if (loading() || matches()?.length) {
      <qz-skeleton-rows matches [count]="8" />
    } @else if (failed()) {
      <qz-failure message="offer.failed" (retry)="retry.emit()" />
    } @else {
      <qz-empty-state [message]="emptyMessage() ?? ('message.no_matches' | translate)" />
    }
  `,
  // Whoever looks at nothing but the room gets its rows, rather than be moved down with what is left of it.
  styles: '.room { overflow-anchor: none }',
})
export class MatchList {
  readonly matches = input.required<readonly EsMatch[] | null | undefined>();
  readonly firstRows = input(STEP);
  /** How many more are drawn at each end of the list, or as many again; with 0 the list stays short. */
  readonly moreRows = input<number | 'double'>(STEP);
  readonly column = input(1);
  /** How many markets a desktop shows in each row. */
  readonly markets = input(DESKTOP_MARKETS);
  readonly category = input.required<string>();
  readonly emptyMessage = input<string>();
  readonly loading = input(false);
  readonly failed = input(false);
  /** Another value starts the list at its first rows again. */
  readonly list = input<unknown>();
  readonly retry = output<void>();

  /** Rows that follow in the next frames have their room already: whoever scrolls there need not stop. */
  protected readonly leastHeight = LEAST_HEIGHT;
  protected readonly isReady = computed(() => this.betPicks.edition() > 0);
  protected readonly rows = computed(() => this.matches()?.slice(0, this.count()) ?? []);
  protected readonly drawn = inPortions(this.rows, ({ id }) => id);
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

import { DestroyRef, Directive, ElementRef, Service, inject, input } from '@angular/core';
import { GoogleAnalyticsHelperService, type SeenMatch } from '../analytics/google-analytics-helper-service';

/** Time in milliseconds that a row must stay on the screen to count as seen. */
const MIN_VISIBLE_TIME = 1000;

/** Lists have hundreds of rows, so rows that are added or scrolled together share one timer. */
@Service()
class ImpressionScheduler {
  private readonly rows = new Set<ListImpression>();
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();
  private addedRows?: Set<ListImpression>;

  constructor() {
    inject(GoogleAnalyticsHelperService)
      .getScrollEventObservable()
      .subscribe(() => {
        this.timers.forEach((timer) => clearTimeout(timer));
        this.timers.clear();
        this.scheduleCheck(this.rows);
      });
  }

  add(row: ListImpression): void {
    this.rows.add(row);
    if (!this.addedRows) {
      this.addedRows = new Set();
      this.scheduleCheck(this.addedRows);
      queueMicrotask(() => (this.addedRows = undefined));
    }
    this.addedRows.add(row);
  }

  remove(row: ListImpression): void {
    this.rows.delete(row);
  }

  private scheduleCheck(rows: ReadonlySet<ListImpression>): void {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      for (const row of rows) if (this.rows.has(row)) row.reportIfVisible();
    }, MIN_VISIBLE_TIME);
    this.timers.add(timer);
  }
}

/** Reports the match of a row that is completely visible, after it was added and after each scrolling. */
@Directive({ selector: '[qzListImpression]' })
export class ListImpression {
  readonly qzListImpression = input.required<SeenMatch>();
  readonly category = input<string | null>();

  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const rows = inject(ImpressionScheduler);
    rows.add(this);
    inject(DestroyRef).onDestroy(() => rows.remove(this));
  }

  reportIfVisible(): void {
    // Skip rows that the browser does not render, because reading their size would force their layout.
    if (this.host.checkVisibility?.({ contentVisibilityAuto: true }) === false) return;
    const category = this.category();
    const box = this.host.getBoundingClientRect();
    // The rows of a page in the background have no height.
    if (category && box.height && this.analytics.isMatchInViewport(box)) {
      this.analytics.addMatch(this.qzListImpression(), category);
    }
  }
}

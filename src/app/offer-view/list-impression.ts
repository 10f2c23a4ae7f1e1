import { DestroyRef, Directive, ElementRef, afterNextRender, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { debounceTime, startWith } from 'rxjs';
import { GoogleAnalyticsHelperService, type SeenMatch } from '../analytics/google-analytics-helper-service';

/** How long a row has to rest on the screen to count as seen. */
const REST = 1000;

/** Reports the match of a row that stands whole on the screen, when it is new and after each scrolling. */
@Directive({ selector: '[qzListImpression]' })
export class ListImpression {
  readonly qzListImpression = input.required<SeenMatch>();
  readonly category = input<string | null>();

  constructor() {
    const analytics = inject(GoogleAnalyticsHelperService);
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      analytics
        .getScrollEventObservable()
        .pipe(startWith(undefined), debounceTime(REST), takeUntilDestroyed(destroyRef))
        .subscribe(() => {
          const category = this.category();
          const box = host.getBoundingClientRect();
          // The rows of a page that lies below another have no height.
          if (category && box.height && analytics.isMatchInViewport(box)) {
            analytics.addMatch(this.qzListImpression(), category);
          }
        });
    });
  }
}

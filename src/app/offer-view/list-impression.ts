import { DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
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
    const look = () => {
      // To ask for the box of a row that the browser leaves out would lay it out.
      if (host.checkVisibility?.({ contentVisibilityAuto: true }) === false) return;
      const category = this.category();
      const box = host.getBoundingClientRect();
      // The rows of a page that lies below another have no height.
      if (category && box.height && analytics.isMatchInViewport(box)) {
        analytics.addMatch(this.qzListImpression(), category);
      }
    };
    // Lists have hundreds of rows: bare timers cost them the least.
    let rest = setTimeout(look, REST);
    const scrollEnds = analytics.getScrollEventObservable().subscribe(() => {
      clearTimeout(rest);
      rest = setTimeout(look, REST);
    });
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(rest);
      scrollEnds.unsubscribe();
    });
  }
}

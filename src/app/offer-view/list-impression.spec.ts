import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it, vi } from 'vitest';
import { GoogleAnalyticsHelperService } from '../analytics/google-analytics-helper-service';
import { ListImpression } from './list-impression';

@Component({
  imports: [ListImpression],
  template: `
    @for (match of matches; track match.id) {
      <p category="Top" [id]="match.id" [qzListImpression]="match"></p>
    }
  `,
})
class Rows {
  protected readonly matches = [{ id: 'shown' }, { id: 'below' }, { id: 'hidden' }];
}

afterEach(() => vi.useRealTimers());

it('reports rows that are completely visible, but none of a page in the background', async () => {
  vi.useFakeTimers();
  const boxes: Record<string, DOMRect> = {
    shown: new DOMRect(0, 10, 100, 50),
    below: new DOMRect(0, window.innerHeight - 10, 100, 50),
    hidden: new DOMRect(),
  };
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    return boxes[this.id]!;
  });
  const analytics = TestBed.inject(GoogleAnalyticsHelperService);
  const seen = vi.spyOn(analytics, 'addMatch');
  TestBed.createComponent(Rows).detectChanges();
  vi.advanceTimersByTime(1000);
  expect(seen.mock.calls).toEqual([[{ id: 'shown' }, 'Top']]);
  boxes['below'] = new DOMRect(0, 60, 100, 50);
  for (let times = 0; times < 2; times++) analytics.setScrollEventSubject();
  vi.advanceTimersByTime(1000);
  expect(seen.mock.calls.slice(1)).toEqual([
    [{ id: 'shown' }, 'Top'],
    [{ id: 'below' }, 'Top'],
  ]);
});

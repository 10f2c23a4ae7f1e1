/*
 * Checks what an open time filter does when the day changes. The clock starts at 20:00 on 31
 * December and jumps to 00:01 on 1 January, so the month and the year change too.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TimeFilter } from './time-filter';

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 11, 31, 20) }));
afterEach(() => void vi.useRealTimers());

// If today was selected, that day is over: the hours are emitted before the new day. Tomorrow is
// still among the days, so nothing is emitted.
it.each([
  ['today', 0, ['hours 0 to 23', 'day 1']],
  ['tomorrow', 1, []],
])('left open past midnight with %s selected, emits $2', (_, index, expected) => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const filter = TestBed.createComponent(TimeFilter);
  filter.detectChanges();
  filter.nativeElement.querySelectorAll('button')[index].click();
  const emitted: string[] = [];
  // Subscribed after the click, so the day emitted by the click itself is not recorded.
  filter.componentInstance.selectedDayOutput.subscribe((day) => emitted.push(`day ${day.getDate()}`));
  filter.componentInstance.selectedTimeOutput.subscribe(({ lower, upper }) =>
    emitted.push(`hours ${lower} to ${upper}`),
  );
  vi.setSystemTime(new Date(2027, 0, 1, 0, 1));
  // Setting the clock runs no timers; advancing it does.
  vi.advanceTimersByTime(60_000);
  filter.detectChanges();
  expect(emitted).toEqual(expected);
  const [today] = filter.nativeElement.querySelectorAll('button');
  // Holds in both cases, because the former tomorrow is now the first button.
  expect(today.getAttribute('aria-pressed')).toBe('true');
});

import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, expect, it, vi } from 'vitest';
import { PlatformClock } from '../../../core/requests/platform-clock';
import { PrepaymentCountdown } from './prepayment-countdown';

afterEach(() => vi.useRealTimers());

it.each([
  ['the time that the platform allows, even if the device’s clock is ahead', 20, true, 20],
  ['half a minute at most', 60, true, 30],
  ['half a minute if the platform’s time is unknown', 20, false, 30],
])('counts down from %s', async (_, seconds, isTimeKnown, given) => {
  vi.useFakeTimers();
  const platformTime = Date.now();
  vi.setSystemTime(platformTime + 3_600_000);
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  if (isTimeKnown) TestBed.inject(PlatformClock).update(platformTime);
  const countdown = TestBed.createComponent(PrepaymentCountdown);
  countdown.componentRef.setInput('date', platformTime + 1000 * seconds);
  const ended = vi.fn();
  countdown.componentInstance.cashoutTimeout.subscribe(ended);
  countdown.detectChanges();
  expect(countdown.nativeElement.textContent.trim()).toBe(String(given));
  vi.advanceTimersByTime(1000 * given - 1);
  expect(ended).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(ended).toHaveBeenCalledOnce();
});

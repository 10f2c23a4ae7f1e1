import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { offerList } from './offer-list';

afterEach(() => vi.useRealTimers());

it('reloads after the device was asleep, but not while it is awake', async () => {
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [{ provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } }],
  });
  let asked = 0;
  const list = TestBed.runInInjectionContext(() => offerList('top', () => of(++asked)));
  const wait = async (time: number) => {
    await vi.advanceTimersByTimeAsync(time);
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(0);
    return list.value();
  };
  expect(await wait(600_000)).toBe(1);
  vi.setSystemTime(Date.now() + 8 * 3_600_000);
  expect(await wait(30_000)).toBe(2);
});

import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, of, throwError } from 'rxjs';
import { expect, it, onTestFinished, vi } from 'vitest';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { PlatformClock } from '../../core/requests/platform-clock';
import { CategoriesService } from '../../offer-data/prematch/categories-service';
import type { TimeFilterChoices } from '../../offer-data/prematch/offer-category';
import { CategoriesFilter } from './categories-filter';

it('restores the selection when it is opened again, and selects today if the selected day has passed', async () => {
  const choices = new Subject<TimeFilterChoices>();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: CategoriesService, useValue: { getCategoriesFilter: () => choices } },
    ],
  });
  const bar = TestBed.createComponent(CategoriesFilter);
  const filters: OfferFilter[] = [];
  bar.componentInstance.filterSelected.subscribe((filter) => filters.push(filter));
  const open = async (forDayList: string[], isFirst = false) => {
    bar.componentInstance.loadFilterData(isFirst);
    choices.next({ inNextHoursList: [3], forDayList });
    await bar.whenStable();
  };
  const chosen = () => bar.nativeElement.querySelector('.selected').textContent.trim();

  await open(['23.12.', '24.12.'], true);
  expect(chosen()).toBe('global.all');
  const today = bar.nativeElement.querySelectorAll('button')[1];
  for (let times = 0; times < 2; times++) today.click();
  await open(['23.12.', '24.12.']);
  expect(chosen()).toBe('global.today');
  await open(['24.12.', '25.12.']);
  expect(chosen()).toBe('global.today');
  expect(filters.map(({ child }) => child)).toEqual([null, ...Array(4).fill('23.12.'), '24.12.']);
  // Lists reload only if the filter is another object.
  expect(new Set(filters).size).toBe(filters.length);
});

it('selects the new day if it was left open past midnight', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 50) });
  onTestFinished(() => void vi.useRealTimers());
  const asked: string[] = [];
  const getCategoriesFilter = () => {
    const isNewYear = new Date().getFullYear() === 2027;
    asked.push(isNewYear ? '01.01.' : '31.12.');
    return of({ inNextHoursList: [], forDayList: isNewYear ? ['01.01.', '02.01.'] : ['31.12.', '01.01.'] });
  };
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: CategoriesService, useValue: { getCategoriesFilter } }],
  });
  const bar = TestBed.createComponent(CategoriesFilter);
  const filters: OfferFilter[] = [];
  bar.componentInstance.filterSelected.subscribe((filter) => filters.push(filter));
  bar.componentInstance.loadFilterData(true);
  bar.componentInstance.selectedOption('date', '31.12.');
  vi.advanceTimersByTime(30 * 60_000);
  expect(asked).toEqual(['31.12.', '01.01.']);
  expect(filters.map(({ child }) => child)).toEqual([null, '31.12.', '01.01.']);
});

it('retries choices that failed to load after a minute', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const getCategoriesFilter = vi.fn(() => throwError(() => new Error('503')));
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: CategoriesService, useValue: { getCategoriesFilter } }],
  });
  TestBed.createComponent(CategoriesFilter).componentInstance.loadFilterData(true);
  vi.advanceTimersByTime(60_000);
  expect(getCategoriesFilter).toHaveBeenCalledTimes(2);
});

it('does not reload the choices every minute if the device’s clock is a day ahead', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 12) });
  onTestFinished(() => void vi.useRealTimers());
  const getCategoriesFilter = vi.fn(() => of({ inNextHoursList: [], forDayList: ['30.12.', '31.12.'] }));
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: CategoriesService, useValue: { getCategoriesFilter } }],
  });
  TestBed.inject(PlatformClock).update(new Date(2026, 11, 30, 12).getTime());
  TestBed.createComponent(CategoriesFilter).componentInstance.loadFilterData(true);
  vi.advanceTimersByTime(30 * 60_000);
  expect(getCategoriesFilter).toHaveBeenCalledOnce();
});

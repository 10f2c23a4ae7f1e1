import { TestBed } from '@angular/core/testing';
import { Modals } from '../../core/overlays/modals';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { MonthFilterModal } from './month-filter-modal';

it('shows the months in the language of the user, and returns the previous choice if it is closed', async () => {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Modals, useValue: { dismiss } }],
  });
  TestBed.inject(TranslateService).use('sr_ME');
  const fixture = TestBed.createComponent(MonthFilterModal);
  const months = [new Date(2026, 0, 1), new Date(2025, 11, 1), new Date(2025, 0, 1)];
  fixture.componentRef.setInput('months', months);
  fixture.componentRef.setInput('selectedMonth', new Date(2025, 11, 24));
  await fixture.whenStable();

  const [close, ...rows] = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
  expect(rows.map(({ textContent }) => textContent.trim())).toEqual([
    'Januar 2026',
    'Decembar 2025',
    'Januar 2025',
  ]);
  expect(rows.map(({ className }) => className)).toEqual(['', 'selected', '']);

  close!.click();
  expect(dismiss).toHaveBeenLastCalledWith(new Date(2025, 11, 24));
  rows[2]!.click();
  expect(dismiss).toHaveBeenLastCalledWith(months[2]);
});

import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { Modals } from '../../../core/overlays/modals';
import { AppSettings } from '../../../core/settings/app-settings';
import { TransactionsFilter } from './transactions-filter';

async function open(useTransactionHistory: boolean) {
  const chosen = { onDidDismiss: () => Promise.resolve({ data: new Date(2026, 4, 1) }) };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Modals, useValue: { open: () => Promise.resolve(chosen) } },
    ],
  });
  TestBed.inject(AppSettings).icParams = {
    useTransactionHistory: String(useTransactionHistory),
    numberOfMonthsInFilter: '13',
  };
  const filter = TestBed.createComponent(TransactionsFilter);
  const sent: unknown[] = [];
  filter.componentInstance.filterChanged.subscribe((wish) => sent.push(wish));
  filter.componentInstance.filterHistoryChanged.subscribe((wish) => sent.push(wish));
  const element: HTMLElement = filter.nativeElement;
  const tap = async (name: string) => {
    await filter.whenStable();
    const buttons = [...element.querySelectorAll('button')];
    const button = buttons.find((one) => [one.textContent.trim(), one.ariaLabel].includes(name));
    if (!button || button.disabled) return name;
    const before = sent.length;
    button.click();
    await vi.waitFor(() => expect(sent.length).toBe(before + 1));
    return sent.at(-1);
  };
  return { tap, set: (name: string, value: unknown) => filter.componentRef.setInput(name, value) };
}

it('requests numbered pages for a number of days', async () => {
  const { tap, set } = await open(false);
  const first = { accountType: 'INTERNET', days: '30', page: 1, transactionType: 'A' };
  expect(await tap('profile_transactions.thirty_days')).toEqual(first);
  expect(await tap('pages.next')).toBe('pages.next');
  set('numOfPages', 2);
  expect(await tap('pages.next')).toEqual({ ...first, page: 2 });
  expect(await tap('pages.next')).toBe('pages.next');
  expect(await tap('pages.previous')).toEqual(first);
  expect(await tap('pages.previous')).toBe('pages.previous');
  await tap('pages.next');
  expect(await tap('ticket.accountType.freebet')).toEqual({ ...first, accountType: 'FB' });
  expect(await tap('filter.month')).toBe('filter.month');
});

it('requests the next and previous pages by id, for weeks and months', async () => {
  const { tap, set } = await open(true);
  const month = {
    accountType: 'INTERNET',
    month: 202605,
    previousNext: null,
    startId: null,
    transactionHistoryView: 'YEAR',
  };
  expect(await tap('filter.month')).toEqual(month);
  expect(await tap('pages.previous')).toBe('pages.previous');
  set('hasNext', true);
  set('startId', 'before');
  set('endId', 'after');
  expect(await tap('pages.next')).toEqual({ ...month, previousNext: true, startId: 'after' });
  set('hasPrev', true);
  expect(await tap('pages.previous')).toEqual({ ...month, previousNext: false, startId: 'before' });
  expect(await tap('ticket.accountType.freebet')).toEqual({ ...month, accountType: 'FB' });
  expect(await tap('profile_t_history.seven_days')).toEqual({
    ...month,
    accountType: 'FB',
    month: null,
    transactionHistoryView: 'WEEK',
  });
});

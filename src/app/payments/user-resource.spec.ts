import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, map, of, take, throwError } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { ANA } from '../../testing/session-fixture';
import { BalanceService } from '../core/user/balance-service';
import { UserInfoService } from '../core/user/user-info-service';
import { userResource } from './user-resource';

afterEach(() => vi.useRealTimers());

it('loads the last payments again when the balance changes and when the user returns', async () => {
  const load = vi.fn(() => of([]));
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  TestBed.runInInjectionContext(() => userResource(load));
  const loads = async () => {
    await TestBed.inject(ApplicationRef).whenStable();
    return load.mock.calls.length;
  };
  expect(await loads()).toBe(1);
  const balance = { accountType: 'INTERNET', balance: 100, reserved: 0, lscn: '7' } as const;
  TestBed.inject(BalanceService).updateBalance(balance);
  expect(await loads()).toBe(2);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(await loads()).toBe(3);
});

it('lists the current payments, even if responses are late or lost', async () => {
  vi.useFakeTimers();
  let paid: readonly string[] = [];
  const answers: Subject<void>[] = [];
  const load = () => {
    const known = paid;
    answers.push(new Subject());
    return answers.at(-1)!.pipe(
      take(1),
      map(() => known),
    );
  };
  TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
  const list = TestBed.runInInjectionContext(() => userResource(load));
  const settled = () => vi.advanceTimersByTimeAsync(0);
  await settled();
  // Paid while the list is loading: at the beginning, and after the user has returned.
  for (const uuid of ['first', 'second']) {
    paid = [uuid, ...paid];
    const balance = { accountType: 'INTERNET', balance: 100, reserved: 0, lscn: `${paid.length}` } as const;
    TestBed.inject(BalanceService).updateBalance(balance);
    await settled();
    for (const answer of answers) answer.next();
    await settled();
    expect(list.value()).toEqual(paid);
    document.dispatchEvent(new Event('visibilitychange'));
    await settled();
  }

  paid = ['third', ...paid];
  answers.at(-1)!.error(new Error('down'));
  await settled();
  expect(list.value()).toEqual(['second', 'first']);
  await vi.advanceTimersByTimeAsync(5000);
  answers.at(-1)!.next();
  expect(list.value()).toEqual(paid);
});

it('loads a list again whose first request has failed', async () => {
  const load = vi.fn((): Observable<string> => throwError(() => new Error('down')));
  TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
  const list = TestBed.runInInjectionContext(() => userResource(load));
  await TestBed.inject(ApplicationRef).whenStable();
  expect(list.error()).toBeTruthy();
  load.mockReturnValue(of('here'));
  list.reload();
  await TestBed.inject(ApplicationRef).whenStable();
  expect(list.value()).toBe('here');
});

import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../../testing/session-fixture';
import { CurrentSession } from '../session/current-session';
import { BalanceService } from './balance-service';
import type { UserInfoService } from './user-info-service';

describe('BalanceService', () => {
  let userInfo: UserInfoService;
  let balances: BalanceService;
  const internet = () => balances.getInternetBalanceSubject().value?.balance;

  beforeEach(async () => {
    ({ userInfo } = setUpSession());
    balances = TestBed.inject(BalanceService);
    await userInfo.saveIUserInfo(ANA);
  });
  afterEach(() => vi.useRealTimers());

  /** Requests the balance. The returned function responses the request. */
  const read = () => {
    const response = new Subject<{ balance: number } | null>();
    balances.seedBalance('INTERNET', response);
    return (balance: number) => response.next({ balance });
  };

  it('replaces a balance only with a newer record, separately for each account', () => {
    const steps = [
      [10, '9'],
      [20, '10'],
      [30, '10'],
      [40, '9'],
      [50, 101],
    ] as const;
    const shown = steps.map(([balance, lscn]) => {
      balances.updateInternetBalance({ balance, lscn });
      return internet();
    });
    expect(shown).toEqual([10, 20, 20, 20, 50]);
    balances.updateFreebetBalance({ balance: 2, lscn: '1' });
    balances.updateLoyaltyBalance({ balance: 3, lscn: '1' });
    expect(balances.getFreebetBalanceSubject().value?.balance).toBe(2);
    expect(balances.getLoyaltyBalancetSubject().value?.balance).toBe(3);
  });

  it('replaces a loaded balance when a change is pushed, and a pushed one when the balance is loaded again', () => {
    read()(100);
    expect(internet()).toBe(100);
    balances.updateInternetBalance({ balance: 40, lscn: '17' });
    balances.updateInternetBalance({ balance: 1, lscn: '-1' });
    expect(internet()).toBe(40);
    read()(70);
    expect(internet()).toBe(70);
    balances.updateInternetBalance({ balance: 71, lscn: '' });
    balances.updateInternetBalance({ balance: 72, lscn: '18' });
    expect(internet()).toBe(72);
  });

  it('ignores a response after a pushed change, a newer request or a change of user', async () => {
    const respondAfterPush = read();
    balances.updateInternetBalance({ balance: 40, lscn: '17' });
    respondAfterPush(1);
    expect(internet()).toBe(40);
    const respondAfterNewerRequest = read();
    read()(50);
    respondAfterNewerRequest(2);
    expect(internet()).toBe(50);
    const respondAfterUserChange = read();
    await userInfo.saveIUserInfo(BORIS);
    respondAfterUserChange(3);
    expect(internet()).toBeUndefined();
  });

  it('retries a failed request for the balance until a newer record arrives', () => {
    vi.useFakeTimers();
    let requestCount = 0;
    const responses = [new Error('away'), NEVER, { balance: 7 }];
    const request = new Observable<{ balance: number }>((subscriber) => {
      const response = responses[requestCount++];
      if (response instanceof Error) subscriber.error(response);
      else if (response && 'balance' in response) subscriber.next(response);
    });
    balances.seedBalance('INTERNET', request);
    vi.advanceTimersByTime(33_000);
    expect([requestCount, internet()]).toEqual([3, 7]);

    requestCount = 0;
    balances.seedBalance('INTERNET', request);
    balances.updateInternetBalance({ balance: 8, lscn: '1' });
    vi.advanceTimersByTime(33_000);
    expect([requestCount, internet()]).toEqual([1, 8]);
  });

  it('clears the balances when the user changes or logs out, but not when their record changes', async () => {
    const shown = () =>
      [
        balances.getInternetBalanceSubject(),
        balances.getFreebetBalanceSubject(),
        balances.getLoyaltyBalancetSubject(),
      ].map(({ value }) => value?.balance);
    const fill = () => {
      balances.updateInternetBalance({ balance: 1, lscn: '15' });
      balances.updateFreebetBalance({ balance: 2, lscn: '15' });
      balances.updateLoyaltyBalance({ balance: 3, lscn: '15' });
    };
    fill();
    await userInfo.saveIUserInfo({ ...ANA, nickname: 'new' });
    expect(shown()).toEqual([1, 2, 3]);
    await userInfo.saveIUserInfo(BORIS);
    expect(shown()).toEqual([undefined, undefined, undefined]);
    fill();
    await TestBed.inject(CurrentSession).end();
    expect(shown()).toEqual([undefined, undefined, undefined]);
  });
});

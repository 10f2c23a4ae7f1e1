import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { UserService } from '../account/services/user-service';
import type { BalanceRecord } from '../core/user/balance-record';
import { BalanceService } from '../core/user/balance-service';
import type { IUserInfo } from '../core/user/user-info';
import { UserInfoService } from '../core/user/user-info-service';
import { BalanceSeeding } from './balance-seeding';

describe('BalanceSeeding', () => {
  let answers: Subject<Omit<BalanceRecord, 'lscn'>>[];
  let freebet: Subject<Omit<BalanceRecord, 'lscn'>>;
  let balances: BalanceService;
  let seeding: BalanceSeeding;
  let user: BehaviorSubject<IUserInfo | null>;
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const shown = () => balances.getInternetBalanceSubject().value;

  beforeEach(() => {
    answers = [];
    freebet = new Subject();
    user = new BehaviorSubject<IUserInfo | null>(null);
    const users = {
      getUserAccountInfo: () => answers[answers.push(new Subject()) - 1],
      getUserFreeBetAccountInfo: () => freebet,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: UserService, useValue: users },
        { provide: UserInfoService, useValue: { iUserInfoData: user } },
      ],
    });
    balances = TestBed.inject(BalanceService);
    seeding = TestBed.inject(BalanceSeeding);
  });

  const answer = async (request: number, balance: number) => {
    answers[request]!.next({ balance, reserved: 5 });
    answers[request]!.complete();
    await settled();
  };

  it('shows what was read until the first pushed change', async () => {
    seeding.initBalance();
    await answer(0, 100);
    expect(shown()).toEqual({ balance: 100, reserved: 5, lscn: '-1' });
  });

  it('keeps a change that was pushed while the read was under way', async () => {
    seeding.initBalance();
    balances.updateInternetBalance({ balance: 40, lscn: '17' });
    await answer(0, 100);
    expect(shown()?.balance).toBe(40);
  });

  it('takes only the answer to the newest read', async () => {
    seeding.initBalance();
    seeding.initBalance();
    await answer(1, 2);
    await answer(0, 1);
    expect(shown()?.balance).toBe(2);
  });

  it('drops an answer for a user who has left', async () => {
    seeding.initBalance();
    user.next({ uuid: 'other' } as IUserInfo);
    await answer(0, 100);
    expect(shown()).toBeNull();
  });

  it('carries the locked part of the free bets over', async () => {
    seeding.initBalance();
    freebet.next({ balance: 30, freebetTotalBonusInfo: { totalBlockedAmount: 10 } });
    freebet.complete();
    await settled();
    expect(balances.getFreebetBalanceSubject().value?.freebetTotalBonusInfo?.totalBlockedAmount).toBe(10);
  });
});

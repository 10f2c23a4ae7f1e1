import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../../testing/session-fixture';
import { BalanceService } from '../../core/user/balance-service';
import { BalanceLoader } from './balance-loader';
import { userMoney } from './user-money';

it('loads the balances of both accounts, with the locked amount of the free bets', () => {
  const { platform } = setUpSession();
  const balances = TestBed.inject(BalanceService);
  TestBed.inject(BalanceLoader).initBalance();
  const answer = (path: string, body: object) =>
    platform.expectOne(({ url }) => url === `/vudo/profile/${path}`).flush(body);
  answer('iUserAccount.json', { balance: 100, reserved: 5, ccy: 'RSD' });
  answer('iUserFreeBetAccount.json', { balance: 30, freebetTotalBonusInfo: { totalBlockedAmount: 10 } });
  expect(balances.getInternetBalanceSubject().value).toMatchObject({ balance: 100, reserved: 5, lscn: '-1' });
  expect(balances.getFreebetBalanceSubject().value).toMatchObject({
    balance: 30,
    freebetTotalBonusInfo: { totalBlockedAmount: 10 },
  });
});

it('ignores the free-bet account of the previous user', async () => {
  const { platform, userInfo } = setUpSession();
  await userInfo.saveIUserInfo(ANA);
  const loader = TestBed.inject(BalanceLoader);
  loader.initBalance();
  const late = platform.expectOne(({ url }) => url.endsWith('/iUserFreeBetAccount.json'));
  await userInfo.saveIUserInfo(BORIS);
  if (!late.cancelled) late.flush({ balance: 30, freebetTotalBonusInfo: { totalBlockedAmount: 10 } });
  expect(loader.freebetAccount()).toBeNull();
});

it('keeps the reserved amount if a pushed balance lacks it, but not for the next user', async () => {
  const { userInfo } = setUpSession();
  await userInfo.saveIUserInfo(ANA);
  const balances = TestBed.inject(BalanceService);
  const { reserved } = TestBed.runInInjectionContext(userMoney);
  balances.updateInternetBalance({ balance: 100, reserved: 5, lscn: 1 });
  expect(reserved()).toBe(5);
  balances.updateInternetBalance({ balance: 90, lscn: 2 });
  expect(reserved()).toBe(5);
  await userInfo.saveIUserInfo(BORIS);
  expect(reserved()).toBeUndefined();
});

import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ANA, BORIS, describeRequest, setUpSession, settled } from '../../../testing/session-fixture';
import { BalanceService } from '../../core/user/balance-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { PayoutBettingShopService } from './payout-betting-shop-service';
import { PayoutDepozitronService } from './payout-depozitron-service';
import { QrdepositService } from './qrdeposit-service';

beforeEach(() => void setUpSession());

const cashPoints = () => TestBed.inject(PayoutDepozitronService);
const location = { id: 'D', name: 'N', address: 'A', city: 'C', till: 7 };

it.each<[string, () => Observable<unknown>]>([
  [
    'GET /ackrila/locations/1500.5.json',
    () => cashPoints().getLocationsForWithdrawalForSpecificAmount(1500.5),
  ],
  [
    `POST /ackrila/withdrawal/create/request.json ${JSON.stringify({ location, amount: 50 })}`,
    () => cashPoints().createWithdrawalRequest({ location, amount: 50 }),
  ],
  [
    'POST /ackrila/external/cancel/request.json?locationId=a%26b&transactionId=c%3Dd',
    () => cashPoints().cancelWithdrawalRequest('a&b', 'c=d'),
  ],
  [
    'GET /profile/infoForWithdrawal.json',
    () => TestBed.inject(PayoutBettingShopService).getInfoForWithdrawal(),
  ],
  [
    'GET /profile/infoForWithdrawal.json?withdrawalOnBankAccount=true',
    () => TestBed.inject(PayoutBettingShopService).getInfoForWithdrawal(true),
  ],
])('sends %s', (expected, operation) => expect(describeRequest(operation())).toBe(expected));

describe('deposit by token, if the response is lost', () => {
  const requests = (name: string) =>
    TestBed.inject(HttpTestingController).match(({ url }) => url.includes(name));
  const loseResponse = () => {
    TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
    TestBed.inject(BalanceService).updateInternetBalance({ balance: 0, lscn: 1 });
    const deposit = TestBed.inject(QrdepositService).deposit('T', 500);
    const end = firstValueFrom(deposit).catch(({ status }) => status);
    requests('qrdeposit')[0]!.error(new ProgressEvent('error'));
    return end;
  };

  it('sends the token again, even if the same amount has arrived from another deposit', async () => {
    const end = loseResponse();
    await settled();
    requests('iUserAccount').forEach((account) => account.flush({ balance: 500 }));
    requests('qrdeposit')[0]!.flush(500);
    expect(await end).toMatchObject({ amount: 500 });
  });

  it('reports no refusal if the first request may have used the token', async () => {
    const end = loseResponse();
    await settled();
    requests('qrdeposit')[0]!.flush({ message: 'Used' }, { status: 400, statusText: 'Bad Request' });
    // The balance has also changed for other reasons.
    requests('iUserAccount')[0]!.flush({ balance: 450 });
    expect(await end).toBe(0);
  });

  it('does not send the token again if another user has logged in', async () => {
    const end = loseResponse();
    TestBed.inject(UserInfoService).iUserInfoData.next(BORIS);
    await settled();
    expect(requests('qrdeposit')).toEqual([]);
    expect(await end).toBe(0);
  });
});

import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { sentBy, setUpSession } from '../../../testing/session-fixture';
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
])('sends %s', (expected, operation) => expect(sentBy(operation())).toBe(expected));

it('does not call a token refused that has been paid in when its first answer was lost', async () => {
  const platform = TestBed.inject(HttpTestingController);
  const request = (name: string) => platform.expectOne(({ url }) => url.includes(name));
  const end = firstValueFrom(TestBed.inject(QrdepositService).deposit('T', 500)).catch(
    ({ status }) => status,
  );
  request('qrdeposit').error(new ProgressEvent('error'));
  // Money has moved meanwhile for other reasons, too.
  request('iUserAccount').flush({ balance: 450 });
  request('qrdeposit').flush({ message: 'Used' }, { status: 400, statusText: 'Bad Request' });
  expect(await end).toBe(0);
});

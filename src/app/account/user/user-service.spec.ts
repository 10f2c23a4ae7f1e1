import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ANA, describeRequest, setUpSession, settled } from '../../../testing/session-fixture';
import type { AppSettings } from '../../core/settings/app-settings';
import type { UserInfoService } from '../../core/user/user-info-service';
import { BankAccountStatus } from './bank-account-status';
import { UserService } from './user-service';

describe('UserService', () => {
  let platform: HttpTestingController;
  let settings: AppSettings;
  let userInfo: UserInfoService;
  let users: UserService;

  beforeEach(() => {
    ({ platform, settings, userInfo } = setUpSession());
    users = TestBed.inject(UserService);
  });

  it.each<[string, () => Observable<unknown>]>([
    ['GET /profile/getTicketByUuid/a%2F..%3Fb.json', () => users.getTicketByUuid('a/..?b')],
    ['GET /profile/bankAccounts.json', () => users.getBankAccounts(null)],
    ['GET /profile/bankAccounts.json?status=0', () => users.getBankAccounts(BankAccountStatus.IN_PROGRESS)],
    [
      'POST /profile/withdrawalRequest.html amount=50.5&wdType=AGENT&bankAcc=&balance=100&locationCode=',
      () => users.withdrawalRequest(50.5, '', 100, 'AGENT', '', '', ''),
    ],
    [
      'POST /profile/withdrawalRequest.html amount=50&wdType=BACC&bankAcc=265&balance=100&answer=a%2Bb&question=q',
      () => users.withdrawalRequest(50, null, 100, 'BACC', '265', 'a+b', 'q'),
    ],
    [
      'POST /profile/uploadVerificationDocument.html?politician=false null',
      () => users.uploadVerificationDocument('null', '', null, 0, undefined, false),
    ],
    [
      'POST /profile/uploadVerificationDocument.html?documentType=ID&mimeType=png&uploadedAt=9 iVBO',
      () => users.uploadVerificationDocument('iVBO', 'ID', 'png', 9),
    ],
    [
      'POST /upsertUserAttribute.html attribute=a&value=&forDownload=false',
      () => users.upsertUserAttribute('a', '', null, false),
    ],
  ])('sends %s', (expected, operation) => expect(describeRequest(operation())).toBe(expected));

  it('applies a new home page at once, and stores it in the user record after the response', async () => {
    await userInfo.saveIUserInfo(ANA);
    const published: unknown[] = [];
    userInfo.getUSerInfoSubs().subscribe((user) => published.push(user));
    const change = users.updateAndSaveUserWithHomePage('LIVE');
    expect(settings.homePageConfig).toBe('LIVE');
    expect(await userInfo.getIUserInfo()).toEqual(ANA);
    change.subscribe();
    platform.expectOne(({ method }) => method === 'POST').flush({ vudoResponseStatus: 'OK' });
    await settled();
    expect(await userInfo.getIUserInfo()).toEqual({ ...ANA, homePage: 'LIVE' });
    expect(published).toEqual([ANA]);
  });

  it.each([
    ['OK', 1],
    ['ERROR', 0],
  ])('reloads the user record only if the details were saved: %s', (vudoResponseStatus, reads) => {
    users.saveUserForm({ city: 'Niš' }).subscribe();
    platform.expectOne(({ method }) => method === 'PUT').flush({ vudoResponseStatus });
    expect(platform.match(({ url }) => url.endsWith('/iUserInfo.json'))).toHaveLength(reads);
  });
});

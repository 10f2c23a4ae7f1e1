import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ANA, describeRequest, setUpSession, settled } from '../../../testing/session-fixture';
import type { UserInfoService } from '../../core/user/user-info-service';
import { RegistrationService } from './registration-service';

describe('RegistrationService', () => {
  let platform: HttpTestingController;
  let userInfo: UserInfoService;
  let registration: RegistrationService;

  beforeEach(() => {
    ({ platform, userInfo } = setUpSession());
    registration = TestBed.inject(RegistrationService);
  });

  it.each<[string, () => Observable<unknown>]>([
    [
      'PUT /register/first-step.html {"email":"a@b.rs","netreferId":null}',
      () =>
        registration.saveRegistrationFormFirstStep({ email: 'a@b.rs', netreferId: null, city: undefined }),
    ],
    [
      'PUT /register/first-step.html?captcha=a%2Bb {}',
      () => registration.saveRegistrationFormFirstStep({}, 'a+b'),
    ],
    ['POST /user/activate.html id=1&em=a%26b&type=finish', () => registration.activateAccount('1', 'a&b')],
    [
      'POST /user/activate.html id=1&em=e&type=finish&code=77',
      () => registration.activateAccount('1', 'e', '77'),
    ],
    [
      'POST /user/activate.html id=1&em=e&type=finish&code=',
      () => registration.activateAccount('1', 'e', ''),
    ],
    [
      'POST /register/checkPhoneNumberFormat.html {"phoneNumber":"38164"}',
      () => registration.checkPhoneNumberFormat('38164', false),
    ],
    [
      'POST /register/checkPersonalNumberAvailable.html personalNumber=1&country=RS',
      () => registration.checkIfPersonalNumberAvailable('1', 'RS'),
    ],
    [
      'POST /register/secondstep.json?username=a%26b&code=7&extended=true {"city":"Niš"}',
      () => registration.confirmNumber('a&b', '7', { city: 'Niš' }, true),
    ],
    ['POST /register/secondstep.json?username=a&code=7 {}', () => registration.confirmNumber('a', '7', {})],
  ])('sends %s', (expected, operation) => expect(describeRequest(operation())).toBe(expected));

  describe('user record after the second step', () => {
    const second = (path: string) => platform.expectOne(({ url }) => url === `/vudo/register/${path}.html`);
    const recordAfter = async () => {
      platform
        .match(({ url }) => url.endsWith('/iUserInfo.json'))
        .forEach((read) => read.flush({ ...ANA, registrationStatus: 1 }));
      await settled();
      return userInfo.iUserInfoData.value;
    };

    it.each([
      ['OK', null],
      ['ERROR', undefined],
    ])('is reloaded only if the response is OK: %s', async (vudoResponseStatus, registrationStatus) => {
      registration.saveRegistrationFormSecondStep({ city: 'Niš' }).subscribe();
      second('second-step').flush({ vudoResponseStatus });
      expect((await recordAfter())?.registrationStatus).toBe(registrationStatus);
    });

    it('keeps its registration status if another step follows', async () => {
      registration.registerNewUserSecondStep({}, 'PHONE').subscribe();
      expect(registration.getUpdateUserInfoFlag()).toBe(false);
      second('second-step-new-user').flush({ vudoResponseStatus: 'OK' });
      expect(registration.getUpdateUserInfoFlag()).toBe(true);
      expect((await recordAfter())?.registrationStatus).toBe(1);
    });
  });

  it.each([
    ['first step', () => registration.saveRegistrationFormFirstStep({})],
    ['second step', () => registration.saveRegistrationFormSecondStep({})],
    ['activation', () => registration.activateAccount('1', 'e')],
  ])('treats a response to the %s without a status as an error', (_, send) => {
    const received: string[] = [];
    send().subscribe({ next: () => received.push('answer'), error: () => received.push('failure') });
    platform.expectOne(() => true).flush({});
    expect(received).toEqual(['failure']);
  });

  it('keeps the form configuration if a request fails, and is not ready without one', () => {
    const received: unknown[] = [];
    registration.registrationConfigReadyObservable().subscribe((ready) => received.push(ready));
    const answer = () => {
      registration.initRegistrationFormConfiguration();
      return platform.expectOne(({ url }) => url.endsWith('/formConfiguration.html'));
    };
    answer().flush(null);
    expect(received).toEqual([null]);
    answer().flush({ steps: 2 });
    answer().flush('', { status: 500, statusText: 'Down' });
    expect(received).toEqual([null, true]);
    expect(registration.getRegistrationFormConiguration()).toEqual({ steps: 2 });
  });
});

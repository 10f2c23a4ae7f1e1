/*
 * Runs the service against a simulated platform and checks the requests, the texts made from
 * refusals, the forwarded status events and the settings for the face login. Requests stay open
 * until a test answers them. So a test starts the operation, flushes the response and only then
 * awaits the result.
 */
import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { describeRequest, setUpSession, settled } from '../../../testing/session-fixture';
import { AccountStatusHub } from '../../account/notifications/account-status-hub';
import type { UserNotification } from '../../account/notifications/user-notification';
import type { AppSettings } from '../../core/settings/app-settings';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { IncodeService } from './incode-service';

const IDENTIFICATION = 'ICUSER_IDENTIFICATION_STATUS_CHANGE';
/**
 * The `m` comes from the `baseHref` of the session below.
 */
const PAYMENTS = `http://localhost:3000/m/${AppNavigationRoutes.USER_PAYMENTS}`;

describe('IncodeService', () => {
  let platform: HttpTestingController;
  let settings: AppSettings;
  let incode: IncodeService;

  beforeEach(() => {
    // The session is set up first, because the providers are fixed once a service has been
    // injected.
    ({ platform, settings } = setUpSession({ baseHref: 'm' }));
    incode = TestBed.inject(IncodeService);
  });

  // The `&` in the return address has to become `%26`, or `c` would arrive as a field of its own.
  // Without a country the address is left out too. For a proof, the service adds the address
  // itself.
  it.each<[string, () => Observable<unknown>]>([
    [
      'POST /incode/initOnboardingSession.html country=RS&redirect=https%3A%2F%2Fa.rs%2F%3Fb%26c',
      () => incode.initOnboardingSession('RS', 'https://a.rs/?b&c'),
    ],
    ['POST /incode/initOnboardingSession.html', () => incode.initOnboardingSession(null, 'https://a.rs')],
    [
      `POST /incode/initProofOfAddressSession.html redirect=${encodeURIComponent(PAYMENTS)}&documentType=BILL`,
      () => incode.initProofOfAddressSession('BILL'),
    ],
  ])('sends %s', (expected, operation) => expect(describeRequest(operation())).toBe(expected));

  describe('checkIfUserIsAllowedToVerify', () => {
    // Returns both parts of the result and whether the user record was requested again. `settled`
    // gives that request time to start, and `match` accepts that there is none, where `expectOne`
    // would throw.
    const ask = async (status: number, body: string) => {
      const result = incode.checkIfUserIsAllowedToVerify();
      const request = platform.expectOne(({ url }) => url.endsWith('/isUserIsAllowedToVerify.html'));
      // The request expects text, so a JSON body arrives as an unparsed string, as in
      // `checkIfUserIsAllowedToVerify` itself.
      request.flush(body, { status, statusText: 'any' });
      const { success, message } = await result;
      await settled();
      const isRecordRead = platform.match(({ url }) => url.endsWith('/iUserInfo.json')).length > 0;
      return [success, message, isRecordRead];
    };

    // Success doesn't depend on the body, so text that isn't JSON is fine for 200. The reason
    // given with 400 is passed on, but 406 replaces the same reason with the support text. A body
    // such as `<html>` can't be parsed and gives the general error. Only 409 reloads the record.
    it.each([
      [200, 'no JSON', true, null, false],
      [400, '{"string":"Not today"}', false, 'Not today', false],
      [406, '{"string":"Not today"}', false, 'incode.error.contact_support', false],
      [409, '', false, 'global.error', true],
      [500, '<html>', false, 'global.error', false],
    ])('for %i "%s", returns %s with "%s", reloads the user record: %s', async (status, body, ...result) => {
      expect(await ask(status, body)).toEqual(result);
    });

    // Without a response the status is 0 and the body is an event without a reason, so the general
    // error remains.
    it('returns a refusal if the request fails', async () => {
      const result = incode.checkIfUserIsAllowedToVerify();
      platform
        .expectOne(({ url }) => url.endsWith('/isUserIsAllowedToVerify.html'))
        .error(new ProgressEvent(''));
      expect(await result).toEqual({ success: false, message: 'global.error' });
    });
  });

  it('refers the user to the support if a proof is refused, and does not reload the user record', async () => {
    // This promise can only reject. If the request succeeded, the test would time out instead of
    // passing.
    const start = new Promise((_, reject) =>
      incode.initProofOfAddressSession('BILL').subscribe({ error: reject }),
    );
    platform.expectOne(() => true).flush({ string: 'Why' }, { status: 409, statusText: 'any' });
    const error = await start.catch((refusal: unknown) => refusal);
    // For a proof, any status above 0 gives the support text before the 409 is looked at, so no
    // reload follows.
    expect(await incode.getErrorText(error, true)).toBe('incode.error.contact_support');
    platform.expectNone(() => true);
  });

  it('emits only finished checks, and none from before the subscription', () => {
    const tell = (notificationType: string, data?: object) =>
      TestBed.inject(AccountStatusHub).incodeStatus.next({ notificationType, data } as UserNotification);
    const received: unknown[] = [];
    // Must not be received, as the service doesn't replay events to later subscribers.
    tell(IDENTIFICATION, { identificationStatus: '2' });
    incode
      .getIncodeIdentificationStatusSubject()
      .subscribe((data) => received.push(data.identificationStatus));
    // Of the five events from here on, the first and the last get through. The others have an
    // unfinished status, no data or another type.
    tell(IDENTIFICATION, { identificationStatus: '3' });
    tell(IDENTIFICATION, { identificationStatus: '4' });
    tell(IDENTIFICATION);
    tell('ICUSER_DOCUMENT_STATUS_CHANGE', { identificationStatus: '2' });
    tell(IDENTIFICATION, { identificationStatus: '2' });
    expect(received).toEqual(['3', '2']);
  });

  it.each([
    ['incode.scriptUrl', false],
    ['incode.apiKey', false],
    ['incode.apiUrl', false],
    ['anything else', true],
  ])('enables the face login without %s: %s', (missing, isOffered) => {
    // Changing the settings after the service was created works, as it reads them on each call.
    settings.parameterValueMap = { VUDO_ENABLE_INCODE_FACE_LOGIN: { value: true, level: 'ROOT' } };
    // The last entry overwrites one of the three settings. `anything else` only adds a fourth, so
    // the login stays enabled.
    settings.icParams = {
      'incode.scriptUrl': 's',
      'incode.apiKey': 'k',
      'incode.apiUrl': 'u',
      [missing]: '',
    };
    expect(incode.isIncodeLoginEnabled()).toBe(isOffered);
  });
});

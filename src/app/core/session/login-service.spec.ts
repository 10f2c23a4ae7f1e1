/*
 * Drives the login service against a fake platform whose requests the tests answer by hand. One
 * list, `received`, collects what all the service's observables publish, so a test can check both
 * the content and the order of events. A typical test starts a login or logout, answers the
 * request, answers the read of the user record that follows a successful login, and then compares
 * the list and the stored session.
 */
import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../testing/session-fixture';
import type { AppSettings } from '../settings/app-settings';
import type { UserInfoService } from '../user/user-info-service';
import type { AuthStateService } from './auth-state-service';
import { LoginService } from './login-service';

/**
 * The password has characters with a meaning of their own in a form body, plus a space and a
 * non-ASCII letter, so a missing encoding step would show.
 */
const CREDENTIALS = { username: 'ana', password: 'a+b&c=d é', rememberMe: true };
const RESPONSE = { token: 'T2', rtkn: 'R2', utkn: 'U2', cstamp: 'C2', uuid: ANA.uuid };

describe('LoginService', () => {
  let settings: AppSettings;
  let platform: HttpTestingController;
  let authState: AuthStateService;
  let userInfo: UserInfoService;
  let login: LoginService;
  /** Everything that is published, in order. */
  let received: unknown[];

  // The subscriptions come before any login or logout because the service's subjects don't replay:
  // an outcome published earlier would be missing from the list.
  beforeEach(() => {
    ({ settings, platform, authState, userInfo } = setUpSession());
    login = TestBed.inject(LoginService);
    received = [];
    login.getFcmObservable().subscribe(({ type, topic }) => received.push(`${type} ${topic}`));
    login.authProcessFinishedObservable().subscribe((finished) => received.push({ finished }));
    login
      .authErrorObservable()
      .subscribe(({ message, errorStatus }) => received.push([message, errorStatus]));
    login.logoutProcessFinishedObservable().subscribe(() => received.push('logged out'));
    login.ticketNotificationModalObservable().subscribe((ticket) => received.push({ ticket }));
  });

  // `expectOne` fails unless exactly one open request matches, and takes it off the list, so a
  // call is also an assertion. The comparison ignores the query.
  const request = (path: string) => platform.expectOne(({ url }) => url === `/vudo/${path}`);
  // The record is requested only after the tokens are saved, hence the first wait. The second lets
  // the rest of the login run. An overtaken login leaves a cancelled read behind, which can't be
  // answered and is skipped.
  const answerUserRecord = async (record: object | null) => {
    await settled();
    const reads = platform.match(({ url }) => url === '/vudo/profile/iUserInfo.json');
    reads.find(({ cancelled }) => !cancelled)!.flush(record);
    await settled();
  };
  const GENERIC = ['login.error_message', undefined];

  describe('login', () => {
    it('sends the credentials as typed', () => {
      login.authenticate(CREDENTIALS, null, null, 'F&1', true);
      const { body, headers } = request('loginProcess').request;
      expect(headers.get('Content-Type')).toBe('application/x-www-form-urlencoded; charset=UTF-8');
      // A form decoder would read a bare `+` as a space and a bare `&` as the start of the next
      // field. The é becomes the two bytes of its UTF-8 form.
      expect(body.toString()).toBe(
        'j_username=ana&j_password=a%2Bb%26c%3Dd%20%C3%A9&remember_me=true&no_html=true' +
          '&fcm_token=F%261&fcm_app_type=APP',
      );
    });

    it('reports success only when the session and the user are set', async () => {
      // This subscriber runs after the one from the setup, so its entry follows `{ finished: null
      // }`. It reads the state at the very moment of the event, which shows that token and user
      // were set before.
      login.authProcessFinishedObservable().subscribe(() => {
        received.push([authState.getToken(), userInfo.iUserInfoData.value?.uuid]);
      });
      login.authenticate(CREDENTIALS);
      request('loginProcess').flush(RESPONSE);
      // The topic is subscribed while the response is being handled, before the user record is
      // there.
      expect(received).toEqual(['SUBSCRIBE user_u-ana']);
      await answerUserRecord(ANA);
      expect(received).toEqual(['SUBSCRIBE user_u-ana', { finished: null }, ['T2', 'u-ana']]);
      expect(await userInfo.getIUserInfo()).toEqual(ANA);
      expect(await authState.checkCstamp()).toBe('C2');
      request('parametersData.json');
    });

    // Each row has the link, the expected destination and the expected tickets. An amount of 0
    // makes the QR token count for nothing, so the redirect wins. An empty redirect leads home. A
    // ticket is announced only if the link names the user who logged in.
    it.each([
      [{ qrtkn: 'Q', amount: 500 }, { qrtkn: 'Q', amount: 500 }, []],
      [{ qrtkn: 'Q', amount: 0, redirectUrl: '/slot' }, { redirectUrl: '/slot' }, []],
      [{ redirectUrl: '' }, null, []],
      [{ ticketUuid: 'K1', userUuid: 'u-ana' }, null, [{ ticket: 'K1' }]],
      [{ ticketUuid: 'K1', userUuid: 'u-boris' }, null, []],
    ])('with the link %j, leads to %j', async (link, finished, tickets) => {
      void login.handleLoginSuccess(RESPONSE, link);
      await answerUserRecord(ANA);
      // The first entry is the topic subscription, which is the same for every row.
      expect(received.slice(1)).toEqual([{ finished }, ...tickets]);
    });

    it('logs in only once if the button is tapped twice', async () => {
      login.authenticate(CREDENTIALS);
      login.authenticate(CREDENTIALS);
      const [first, second] = platform.match(({ url }) => url === '/vudo/loginProcess');
      first!.flush(RESPONSE);
      await answerUserRecord(ANA);
      // Both requests were sent. Handling the first response cancels the second request, so only
      // one outcome is published.
      expect(second!.cancelled).toBe(true);
      expect(authState.getToken()).toBe('T2');
      expect(received).toEqual(['SUBSCRIBE user_u-ana', { finished: null }]);
    });

    it('logs in another user while the record of the first is still loading', async () => {
      void login.handleLoginSuccess(RESPONSE);
      // Brings the first login to the point where it waits for its user record. The second then
      // overtakes it, and the first must end without reporting success or an error.
      await settled();
      void login.handleLoginSuccess({ ...RESPONSE, token: 'T3', uuid: BORIS.uuid });
      await answerUserRecord(BORIS);
      expect(authState.getToken()).toBe('T3');
      expect(userInfo.iUserInfoData.value).toEqual(BORIS);
      expect(received).toEqual([
        'SUBSCRIBE user_u-ana',
        'UNSUBSCRIBE user_u-ana',
        'SUBSCRIBE user_u-boris',
        { finished: null },
      ]);
    });
  });

  describe('refused login', () => {
    beforeEach(() => {
      // Only `Date` is replaced, so timers keep running while the tests wait.
      vi.useFakeTimers({ toFake: ['Date'] });
      TestBed.inject(TranslateService).setTranslation('en', {
        'self.exclude.success_msg_period': 'You are excluded until {0}.',
      });
    });
    afterEach(() => vi.useRealTimers());

    // Months count from 0, so this is 5 January 2027, at noon local time, in milliseconds as text.
    const END = String(new Date(2027, 0, 5, 12).getTime());

    // Each row has the response body, the setting and the expected message. Keys without a
    // translation come back unchanged, so most rows expect the key itself. 'soon' is no number and
    // falls back to the general text on self-exclusion.
    it.each([
      [{ status: '1' }, false, 'login.user_not_activated'],
      [{ status: '2' }, false, 'login.bad_instance_code'],
      [{ status: '4' }, false, 'server.unavailable'],
      [{ status: '5', message: END }, false, 'user.self_excluded.success'],
      [{ status: '5', message: END }, true, 'You are excluded until 05.01.2027.'],
      [{ status: '5', message: '' }, true, 'self_exclude.success_msg_permanently'],
      [{ status: '5', message: 'soon' }, true, 'user.self_excluded.success'],
      [{ status: '6' }, false, 'login.error_message'],
      [null, false, 'login.error_message'],
    ])(
      'for %j and with the end of the exclusion shown: %s, reports the right message',
      async (body, showsMoment, message) => {
        settings.icParams = { 'self_exclude.use_time_in_message': String(showsMoment) };
        // Starts with a session in place, so that the test can see the refused login end it.
        authState.setToken('T1', 'R1', 'U1', 'C1');
        await userInfo.saveIUserInfo(ANA);
        received = [];
        login.authenticate(CREDENTIALS);
        request('loginProcess').flush(body, { status: 401, statusText: '' });
        expect(received).toEqual([[message, body?.status]]);
        // The token is gone as soon as the error is handled, while `cstamp` outlives the session.
        // The user record is checked only after waiting, as the session's end isn't awaited.
        expect([authState.getToken(), authState.getCstamp()]).toEqual([null, 'C1']);
        await settled();
        expect(userInfo.iUserInfoData.value).toBeNull();
      },
    );
  });

  // Each row brings a function that makes the login fail in its own way, and the topic changes
  // expected before the error. Only the last row gets as far as subscribing, so only there must
  // the topic be given up again.
  it.each([
    ['the response is empty', () => request('loginProcess').flush(null), []],
    ['the response contains no session', () => request('loginProcess').flush({}), []],
    ['the network fails', () => request('loginProcess').error(new ProgressEvent('error')), []],
    [
      'the user record cannot be loaded',
      async () => {
        request('loginProcess').flush(RESPONSE);
        await answerUserRecord(null);
      },
      ['SUBSCRIBE user_u-ana', 'UNSUBSCRIBE user_u-ana'],
    ],
  ])('reports an error if %s', async (_, fail, topics) => {
    login.authenticate(CREDENTIALS);
    await fail();
    await settled();
    expect(received).toEqual([...topics, GENERIC]);
    expect(authState.isAuthenticated()).toBe(false);
  });

  it('reports an error if the login request times out', () => {
    login.authenticate(CREDENTIALS);
    const sent = request('loginProcess');
    // Instead of waiting, the test checks the limit set on the request and then raises the timeout
    // event by hand.
    expect(sent.request.timeout).toBe(30000);
    sent.error(new ProgressEvent('timeout'));
    expect(received).toEqual([GENERIC]);
  });

  describe('logout', () => {
    beforeEach(async () => {
      authState.setToken('T&1', 'R1', 'U1', 'C1');
      await userInfo.saveIUserInfo(ANA);
      // Discards anything published during the setup, so the lists below start with the logout.
      received = [];
    });

    it('clears the session on the device at once, without waiting for the response', async () => {
      await login.logout('F&1');
      expect(received).toEqual(['UNSUBSCRIBE user_u-ana', 'logged out']);
      expect([authState.getToken(), authState.getRtkn(), authState.getCstamp()]).toEqual([null, null, 'C1']);
      expect([await authState.checkToken(), await authState.checkRtkn()]).toEqual([null, null]);
      expect([userInfo.iUserInfoData.value, await userInfo.getIUserInfo()]).toEqual([null, null]);
      // The request still carries the old token, although the device has already forgotten it.
      expect(request('logout.html').request.headers.get('x-auth-token')).toBe('T&1');
    });

    it('encodes both tokens', async () => {
      await login.logout('F&1');
      // An unencoded `&` would cut the token short and start another parameter.
      expect(request('logout.html').request.urlWithParams).toContain('?fcm_token=F%261&auth-token=T%261');
    });

    // Each row has the token when the request starts, the token when the response arrives, and
    // whether a logout follows. The refresh value R1 is present throughout, so a missing token
    // means that the session can be reopened.
    it.each([
      ['logs out if the platform has no user for the session', 'T&1', 'T&1', true],
      ['stays logged in if another user has logged in meanwhile', 'T&1', 'T2', false],
      ['stays logged in if the session was lost meanwhile', 'T&1', null, false],
      ['stays logged in if a lost session can still be reopened', null, null, false],
    ])('%s', async (_, tokenBefore, tokenAfter, isLoggedOut) => {
      const response = new Subject<null>();
      authState.setToken(tokenBefore, 'R1', 'U1', 'C1');
      login.logoutIfNull(response).subscribe();
      // Must come after the subscription, which is when the service notes the token to compare
      // with.
      authState.setToken(tokenAfter, 'R1', 'U1', 'C1');
      response.next(null);
      await settled();
      expect(received.includes('logged out')).toBe(isLoggedOut);
    });

    it('completes the logout request even if a user logs in meanwhile', async () => {
      await login.logout();
      void login.handleLoginSuccess(RESPONSE);
      const logout = request('logout.html');
      expect(logout.cancelled).toBe(false);
      // The late response, with its `auth` header, arrives while the new login is still waiting
      // for its user record. The new token must survive it.
      logout.flush('', { headers: { auth: 'false' } });
      await answerUserRecord(ANA);
      expect(authState.getToken()).toBe('T2');
    });
  });
});

/*
 * Exercises the session interceptor through `HttpClient`: a test sends a request, looks at what
 * was added to it, answers it by hand and then checks the tokens, the user record or the
 * navigation. `start` fills the shared variables and has to run before `send`. A request stays
 * open until it is answered, so a test can log out or switch the session in between and thus
 * produce a late response. The groups about session changes and expiration use fake timers, so
 * delays pass without real waiting.
 */
import { HttpClient } from '@angular/common/http';
import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, setUpSession } from '../../../testing/session-fixture';
import { PlatformClock } from '../requests/platform-clock';
import type { AppSettings } from '../settings/app-settings';
import { DomainService } from '../settings/domain-service';
import { LocaleStateService } from '../texts/locale-state-service';
import type { UserInfoService } from '../user/user-info-service';
import { AuthService } from './auth-service';
import type { AuthStateService } from './auth-state-service';
import { HttpCancelService } from './http-cancel-service';
import { CurrentSession } from './current-session';
import { Storage } from './storage';

const USER_RECORD = '/vudo/profile/iUserInfo.json';

describe('HttpSessionInterceptorService', () => {
  let goHome: ReturnType<typeof vi.fn>;
  let settings: AppSettings;
  let platform: HttpTestingController;
  let authState: AuthStateService;
  let userInfo: UserInfoService;

  // The properties have to be passed here if the interceptor reads them while it is constructed,
  // as it does with `shouldCheckIfSessionExpired`. The tokens are set in memory only, not on the
  // device.
  const start = (properties = {}) => {
    ({ goHome, settings, platform, authState, userInfo } = setUpSession(properties));
    authState.setToken('T1', 'R1', 'U1', 'C1');
  };
  // `expectOne` throws unless exactly one open request matches. It compares `url`, which excludes
  // the added version and language parameters.
  const send = (address: string) => {
    const outcome = { next: vi.fn(), error: vi.fn(), complete: vi.fn() };
    TestBed.inject(HttpClient).get(address).subscribe(outcome);
    return { ...outcome, sent: platform.expectOne(({ url }) => url === address) };
  };
  /** Sends a request and answers it with these headers. */
  const sendAndRespond = (headers: Record<string, string>, address = '/vudo/any.json') =>
    send(address).sent.flush({}, { headers });
  // In the parameter order of `setToken`, so that expected values read like its arguments.
  const tokens = () => [
    authState.getToken(),
    authState.getRtkn(),
    authState.getUtkn(),
    authState.getCstamp(),
  ];

  beforeEach(() => vi.spyOn(console, 'log').mockReturnValue());

  describe('request', () => {
    const NATIVE = 'https://play.korvan.example/vudo';

    // The origin decides, not the text: `/vudo/` in a query or on a foreign host earns no tokens.
    // The last host merely begins with the platform's host name, so comparing bare prefixes would
    // wrongly accept it.
    it.each([
      ['/vudo/parametersData.json', true],
      [`${location.origin}/vudo/parametersData.json`, true],
      [`${NATIVE}/parametersData.json`, true],
      ['/restapi/offer/sr/languages', false],
      ['/restapi/search?next=/vudo/', false],
      ['https://outside.example/vudo/pixel', false],
      ['https://outside.example/?from=/vudo/', false],
      ['//outside.example/vudo/pixel', false],
      ['https://play.korvan.example.outside.example/vudo/', false],
    ])('for %s, sends the tokens: %s', (address, isPlatform) => {
      start();
      // The configured addresses count only outside a browser. The look-alike host in the last row
      // gets this setup too, so it is compared with the configured address and still has to be
      // refused.
      if (address.startsWith('https://play')) {
        TestBed.inject(DomainService).init(NATIVE, 'https://m.korvan.example/', '', '', false);
      }
      settings.agent = 'A7';
      TestBed.inject(LocaleStateService).setLocale('sr');
      const { headers, params } = send(address).sent.request;
      // `get` returns null for a missing header, hence four nulls for addresses that are not the
      // platform's.
      const sentTokens = ['x-auth-token', 'rtkn', 'utkn', 'cstamp'].map((name) => headers.get(name));
      expect(sentTokens).toEqual(isPlatform ? ['T1', 'R1', 'U1', 'C1'] : [null, null, null, null]);
      expect(headers.get('agent')).toBe('A7');
      expect(params.toString()).toBe('mobileVersion=4.2&locale=sr');
    });

    it('leaves out values that are not allowed in a header', () => {
      start();
      // The line break makes the first token invalid and the nulls are dropped as well, so of the
      // four tokens only `rtkn` remains. Setting such a header in a browser would make the whole
      // request fail.
      authState.setToken('T\n1', 'R1', null, null);
      const { headers } = send('/vudo/any.json').sent.request;
      expect(headers.keys()).toEqual(['rtkn']);
    });

    it('sends the external token only once, and only to the platform', () => {
      start();
      history.replaceState({ kept: 1 }, '', '/sr/home?extkn=E1#top');
      // This request comes first on purpose: the page's address must not be read for a foreign
      // site, or the token would be used up before the platform gets it.
      expect(send('https://outside.example/').sent.request.headers.has('extkn')).toBe(false);
      expect(send('/vudo/first').sent.request.headers.get('extkn')).toBe('E1');
      expect(location.pathname + location.search + location.hash).toBe('/sr/home#top');
      expect(history.state).toEqual({ kept: 1 });
      expect(send('/vudo/second').sent.request.headers.has('extkn')).toBe(false);
    });

    it('does not send the language to the one address that does not support it', () => {
      start();
      TestBed.inject(LocaleStateService).setLocale('sr');
      // The address is compared by inclusion, so the ticket number after the configured part
      // doesn't matter. The language is set beforehand, as without one the parameter would be
      // missing anyway.
      settings.icParams = { luckySixTicketDetailsUrl: 'https://six.example/ticket' };
      expect(send('https://six.example/ticket/7').sent.request.params.has('locale')).toBe(false);
      expect(send('/vudo/any.json').sent.request.params.has('locale')).toBe(true);
    });
  });

  it('completes without a value when a login cancels pending requests', () => {
    start();
    const { sent, ...outcome } = send('/vudo/any.json');
    // `takeUntil` completes the stream and unsubscribes from the request, which aborts it. The
    // caller therefore sees neither a value nor an error.
    TestBed.inject(HttpCancelService).cancelPendingRequests();
    expect(sent.cancelled).toBe(true);
    expect(outcome.complete).toHaveBeenCalled();
    expect(outcome.next).not.toHaveBeenCalled();
    expect(outcome.error).not.toHaveBeenCalled();
  });

  it("reads the time only from the operator's responses", () => {
    start();
    const clock = TestBed.inject(PlatformClock);
    const HOUR = 3_600_000;
    const dateHeader = (hours: number) => ({ date: new Date(Date.now() - hours * HOUR).toUTCString() });
    const hoursBehind = () => (Date.now() - clock.now()) / HOUR;
    sendAndRespond(dateHeader(1), 'https://outside.example/');
    // Without a `date` header, `Date.parse('')` gives NaN, which must leave the clock unchanged.
    sendAndRespond({});
    expect(hoursBehind()).toBeCloseTo(0, 1);
    // Of the lags of 3, 2 and 4 hours, the smallest has to win, although it is neither the first
    // nor the last. The comparison tolerates 0.05 hours, which covers the milliseconds that a date
    // header lacks.
    for (const hours of [3, 2, 4]) sendAndRespond(dateHeader(hours));
    expect(hoursBehind()).toBeCloseTo(2, 1);
  });

  describe('session after a response', () => {
    const reloads = vi.fn();
    /**
     * Before and after a lost session is reopened, the service waits this long for other tabs to store a new
     * one.
     */
    const settled = () => vi.advanceTimersByTimeAsync(500);
    // The first wait lets the request go out, the second lets the work after its answer finish.
    // The asynchronous timer function also runs pending promises.
    const answerUserRecord = async (record: unknown) => {
      await settled();
      platform.expectOne(({ url }) => url === USER_RECORD).flush(record as object);
      await settled();
    };

    afterEach(() => vi.useRealTimers());
    beforeEach(async () => {
      vi.useFakeTimers();
      start();
      // `start` has set these tokens in memory only. Here they also reach the device, so that code
      // reading the stored session finds the same one.
      await authState.saveToken('T1', 'R1', 'U1', 'C1');
      await userInfo.saveIUserInfo(ANA);
      reloads.mockReset();
      TestBed.inject(AuthService).getReloadSubject().subscribe(reloads);
    });

    it('ends when the platform reports it, even in an error response', async () => {
      // An error status arrives in the `error` branch of the interceptor, which handles the login
      // headers too. The request was sent with T1, which is still the current token, so the
      // session ends.
      send('/vudo/any.json').sent.flush('', { status: 500, statusText: '', headers: { auth: 'false' } });
      expect(tokens()).toEqual([null, 'R1', null, 'C1']);
      expect(goHome).toHaveBeenCalledWith('root');
      await answerUserRecord(null);
      expect(userInfo.iUserInfoData.value).toBeNull();
      expect(await userInfo.getIUserInfo()).toBeNull();
      expect(reloads).toHaveBeenCalledOnce();
    });

    it('ends, and the application reloads, even if the user record cannot be loaded', async () => {
      sendAndRespond({ auth: 'false' });
      await settled();
      platform.expectOne(({ url }) => url === USER_RECORD).error(new ProgressEvent('error'));
      await vi.advanceTimersByTimeAsync(4000);
      expect(userInfo.iUserInfoData.value).toBeNull();
      expect(reloads).toHaveBeenCalledOnce();
    });

    it('is restored even if the first request for it fails', async () => {
      sendAndRespond({ auth: 'false' });
      await settled();
      platform.expectOne(({ url }) => url === USER_RECORD).error(new ProgressEvent('error'));
      // Within this second the failed request is repeated. The next `expectOne` finds the second
      // attempt, as the first is no longer open.
      await vi.advanceTimersByTimeAsync(1000);
      const headers = { auth: 'true', 'auth-token': 'T2', rtkn: 'R2', utkn: 'U2' };
      platform.expectOne(({ url }) => url === USER_RECORD).flush(ANA, { headers });
      await answerUserRecord(ANA);
      expect([tokens(), userInfo.iUserInfoData.value]).toEqual([['T2', 'R2', 'U2', 'C1'], ANA]);
    });

    it('is restored before the user is confirmed, as a bet may depend on it', async () => {
      sendAndRespond({ auth: 'false' });
      // Not awaited yet, as it can't finish before the requests below are answered. The `then`
      // records whether there was a session at the very moment the user was confirmed.
      const hasSession = TestBed.inject(AuthService)
        .isSameUser()
        .then(() => authState.isAuthenticated());
      await settled();
      const headers = { auth: 'true', 'auth-token': 'T2', rtkn: 'R2', utkn: 'U2' };
      platform.expectOne(({ url }) => url === USER_RECORD).flush(ANA, { headers });
      await settled();
      // `match` accepts any number of open requests, including none, where `expectOne` would
      // throw.
      for (const request of platform.match(({ url }) => url === USER_RECORD)) request.flush(ANA);
      expect(await hasSession).toBe(true);
    });

    it('is not changed by responses to an earlier session or from other sites', () => {
      const late = send('/vudo/late.json').sent;
      authState.setToken('T2', 'R2', 'U2', 'C1');
      // This request was sent with T1, but the current token is T2, so its `auth: false` concerns
      // a session that is already gone.
      late.flush({}, { headers: { auth: 'false' } });
      sendAndRespond({ auth: 'false' }, 'https://outside.example/pixel');
      sendAndRespond(
        { auth: 'true', 'auth-token': 'evil', rtkn: 'evil' },
        'https://outside.example/vudo/pixel',
      );
      expect(tokens()).toEqual(['T2', 'R2', 'U2', 'C1']);
      expect(goHome).not.toHaveBeenCalled();
    });

    // Normally the current `utkn` wins, so U1 stays although the response offers U2. After an
    // external login the current one is disregarded and U2 is taken.
    it.each([
      [{ utkn: 'U2' }, 'U1'],
      [{ utkn: 'U2', extknLogin: 'true' }, 'U2'],
    ])('is renewed by the response headers %j', async (headers, utkn) => {
      sendAndRespond({ auth: 'true', 'auth-token': 'T2', rtkn: 'R2', ...headers });
      expect(tokens()).toEqual(['T2', 'R2', utkn, 'C1']);
      expect(goHome).toHaveBeenCalledWith('root');
      await answerUserRecord({ ...ANA, nickname: 'renewed' });
      expect(userInfo.iUserInfoData.value).toMatchObject({ nickname: 'renewed' });
      expect(reloads).toHaveBeenCalledOnce();
    });

    it('is restored with all tokens when a remembered session is reopened', async () => {
      sendAndRespond({ auth: 'false' });
      await settled();
      const headers = { auth: 'true', 'auth-token': 'T2', rtkn: 'R2', utkn: 'U2' };
      platform.expectOne(({ url }) => url === USER_RECORD).flush(ANA, { headers });
      // Checked without waiting, as the tokens must be in memory before the caller gets the
      // response. U2 is accepted because the lost session has no `utkn`; C1 comes from the current
      // state, not from the response.
      expect(tokens()).toEqual(['T2', 'R2', 'U2', 'C1']);
      await answerUserRecord(ANA);
      expect(userInfo.iUserInfoData.value).toEqual(ANA);
      expect(reloads).toHaveBeenCalledOnce();
      // The user is led home when the session is lost, but stays on the current page when it is restored.
      expect(goHome).toHaveBeenCalledOnce();
    });

    it('has no user if reopening it takes too long, but is still restored by the late response', async () => {
      sendAndRespond({ auth: 'false' });
      await settled();
      const late = platform.expectOne(({ url }) => url === USER_RECORD);
      await vi.advanceTimersByTimeAsync(4000);
      expect(userInfo.iUserInfoData.value).toBeNull();
      // The time limit has removed the user but kept R1. The request was sent with R1 as well, so
      // the user doesn't count as logged out and the response may restore the session.
      late.flush(ANA, { headers: { auth: 'true', 'auth-token': 'T2', rtkn: 'R2', utkn: 'U2' } });
      await answerUserRecord(ANA);
      expect([tokens(), userInfo.iUserInfoData.value]).toEqual([['T2', 'R2', 'U2', 'C1'], ANA]);
    });

    it('is not restored by a late response after a logout', () => {
      const late = send('/vudo/late.json').sent;
      // No need to wait: `end` clears the tokens in memory before its first pause. The response
      // then finds neither a token nor an `rtkn`, which means that the user has left.
      void TestBed.inject(CurrentSession).end();
      late.flush({}, { headers: { auth: 'true', 'auth-token': 'T2', rtkn: 'R2' } });
      expect(authState.isAuthenticated()).toBe(false);
    });

    it('is not replaced by a late response after a login in another tab', async () => {
      const late = send('/vudo/late.json').sent;
      // Writes to the device only, as another tab would; this tab still holds T1 and R1. Switching
      // then finds R3 instead of R1 and raises the replacement count, which no longer equals the
      // one noted with the late request.
      for (const [key, value] of Object.entries({ 'auth-token': 'T3', rtkn: 'R3', utkn: 'U3' }))
        await TestBed.inject(Storage).set(key, value);
      await TestBed.inject(AuthService).switchToStoredSession();
      late.flush({}, { headers: { auth: 'true', 'auth-token': 'T2', rtkn: 'R2' } });
      expect(tokens()).toEqual(['T3', 'R3', 'U3', 'C1']);
    });

    it('is not restored if the user has logged out while it was being reopened', async () => {
      sendAndRespond({ auth: 'false' });
      await settled();
      // Without `mayReturn`, the `rtkn` is cleared too. The open request was sent with R1, which
      // now differs from null, so its new tokens are refused.
      await TestBed.inject(CurrentSession).end();
      const headers = { auth: 'true', 'auth-token': 'T2', rtkn: 'R2', utkn: 'U2' };
      platform.expectOne(({ url }) => url === USER_RECORD).flush(ANA, { headers });
      await settled();
      expect([authState.isAuthenticated(), userInfo.iUserInfoData.value]).toEqual([false, null]);
    });

    it('has no user if they log out while their record is loading', async () => {
      sendAndRespond({ auth: 'true', 'auth-token': 'T2', rtkn: 'R2' });
      await settled();
      await TestBed.inject(CurrentSession).end();
      platform.expectOne(({ url }) => url === USER_RECORD).flush(ANA);
      await settled();
      expect(userInfo.iUserInfoData.value).toBeNull();
      expect(await userInfo.getIUserInfo()).toBeNull();
    });

    it('loads a missing user record before something is sent for the user', async () => {
      // Removes only the published user; the tokens stay valid. The promise below is awaited after
      // the answer, since awaiting it earlier would block the test.
      userInfo.iUserInfoData.next(null);
      const isSameUser = TestBed.inject(AuthService).isSameUser();
      await answerUserRecord(ANA);
      expect([await isSameUser, userInfo.iUserInfoData.value]).toEqual([true, ANA]);
    });

    it('leaves the user on the current page if the edition is configured so', () => {
      // Can be set after `start`, because the interceptor reads this property anew for each new
      // session.
      settings.properties = { ...settings.properties, skipHomeRedirectionAfterExternalLogin: 'true' };
      sendAndRespond({ auth: 'true', 'auth-token': 'T2', rtkn: 'R2' });
      expect(goHome).not.toHaveBeenCalled();
    });
  });

  describe('session expiration', () => {
    const CHECK = '/vudo/checkIfSessionExpired.json';
    const expired = vi.fn();

    beforeEach(() => {
      vi.useFakeTimers();
      expired.mockReset();
    });
    afterEach(() => vi.useRealTimers());

    const startTimed = () => {
      start({ shouldCheckIfSessionExpired: 'true' });
      TestBed.inject(AuthService).getSessionExpiredSubject().subscribe(expired);
    };
    // `match` also removes what it returns from the open requests, so each call yields only the
    // checks sent since the previous one.
    const checks = () => platform.match(({ url }) => url.startsWith(CHECK));

    it('checks the session when its duration has passed without a response, and again while it is valid', () => {
      startTimed();
      authState.setToken('T&1', null, null, null);
      sendAndRespond({ auth: 'true', 'auth-expiration-date': '1000' });
      vi.advanceTimersByTime(900);
      // Restarts the timer at 900 ms, so the check is due at 1900 ms instead of 1000 ms. After 999
      // ms more, at 1899 ms, nothing may have been sent.
      sendAndRespond({ auth: 'true', 'auth-expiration-date': '1000' });
      vi.advanceTimersByTime(999);
      expect(checks()).toEqual([]);

      vi.advanceTimersByTime(1);
      const [check] = checks();
      expect(check!.request.urlWithParams).toContain('?session=T%261');
      // "Not expired" starts the timer again with the remembered 1000 ms, as this answer has no
      // duration of its own. The second check reports the expiry, after which no timer may remain.
      check!.flush({ data: false });
      vi.advanceTimersByTime(1000);
      checks()[0]!.flush({ data: true });
      expect(expired).toHaveBeenCalledOnce();
      expect(vi.getTimerCount()).toBe(0);
    });

    it('sends no check after a logout', () => {
      startTimed();
      sendAndRespond({ auth: 'true', 'auth-expiration-date': '1000' });
      void TestBed.inject(CurrentSession).end();
      // The logout doesn't stop the timer. It still fires, but finds no token and sends nothing.
      vi.advanceTimersByTime(1000);
      expect(checks()).toEqual([]);
    });

    // These convert to 0, -5, NaN and 0. None is greater than 0, so no timer starts.
    it.each(['0', '-5', 'soon', ''])('ignores the invalid duration "%s"', (length) => {
      startTimed();
      sendAndRespond({ auth: 'true', 'auth-expiration-date': length });
      expect(vi.getTimerCount()).toBe(0);
    });

    it('limits the duration to the longest delay of a timer', () => {
      startTimed();
      sendAndRespond({ auth: 'true', 'auth-expiration-date': '9000000000' });
      // One millisecond short of the limit of 2147483647. Unlimited, the requested 9000000000
      // would overflow the timer and fire at once.
      vi.advanceTimersByTime(2147483646);
      expect(checks()).toEqual([]);
      vi.advanceTimersByTime(1);
      expect(checks()).toHaveLength(1);
    });

    it('sets no timer unless the edition enables it', () => {
      start();
      sendAndRespond({ auth: 'true', 'auth-expiration-date': '1000' });
      expect(vi.getTimerCount()).toBe(0);
    });
  });
});

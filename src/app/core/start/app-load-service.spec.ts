import type { HttpTestingController, TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, setUpSession } from '../../../testing/session-fixture';
import type { AuthStateService } from '../session/auth-state-service';
import { HttpCancelService } from '../session/http-cancel-service';
import type { AppSettings } from '../settings/app-settings';
import { environment } from '../settings/environment';
import type { UserInfoService } from '../user/user-info-service';
import { AccessControlService } from './access-control-service';
import { AppLoadService } from './app-load-service';

const START_RESPONSES: Record<string, unknown> = {
  '/vudo/parametersData.json': { parameterTypeMap: {}, parameterValueMap: {} },
  '/vudo/iParameters.json': { timezoneOffsetInSeconds: '7200', version: 'of the instance' },
  '/restapi/offer/null/languages': ['sr', 'en'],
  '/vudo/isAllowedAccess.json': { vudoResponseStatus: 'OK' },
};
const PROPERTIES = { instanceCode: 'korrs', context: 'vudo', context_vudo2: 'restapi', version: '4.2' };
const USER_RECORD = '/vudo/profile/iUserInfo.json';

describe('AppLoadService', () => {
  let settings: AppSettings;
  let platform: HttpTestingController;
  let authState: AuthStateService;
  let userInfo: UserInfoService;
  let start: AppLoadService;
  let isDone: boolean;

  beforeEach(() => {
    vi.useFakeTimers();
    ({ settings, platform, authState, userInfo } = setUpSession());
    settings.properties = null;
    start = TestBed.inject(AppLoadService);
  });
  afterEach(() => vi.useRealTimers());

  const wait = (time = 0) => vi.advanceTimersByTimeAsync(time);
  const run = async () => {
    isDone = false;
    void start.initializeApp().then(() => (isDone = true));
    await wait();
  };
  const pathOf = ({ request }: TestRequest) => request.url.split('?')[0]!;
  const open = () => platform.match(() => true).filter(({ cancelled }) => !cancelled);
  /** Answers all open requests and returns their paths. */
  const answer = async (responses: Record<string, unknown> = START_RESPONSES) => {
    const requests = open();
    for (const request of requests) {
      const body = responses[pathOf(request)];
      if (body === undefined) request.flush('', { status: 503, statusText: '' });
      else request.flush(body as object);
    }
    await wait();
    return requests.map(pathOf);
  };
  const answerProperties = (properties = {}) => answer({ properties: { ...PROPERTIES, ...properties } });
  const overlay = () => document.querySelector('.network-error')?.textContent;

  it('loads everything that is needed before the first screen', async () => {
    await run();
    expect(await answerProperties()).toEqual(['properties']);
    expect(isDone).toBe(false);
    expect(await answer()).toEqual(Object.keys(START_RESPONSES));
    expect(isDone).toBe(true);
    expect(settings).toMatchObject({ application: 'MOBILE', languages: ['sr', 'en'], restrictAccess: false });
    expect(settings.icParams).toMatchObject({ timezoneOffsetInSeconds: '7200', version: '4.2' });
    expect(settings.timezoneOffsetInMs).toBe(7200000 + 60000 * new Date().getTimezoneOffset());
  });

  it.each([undefined, 'soon', ''])('uses the device time if the offset is "%s"', async (offset) => {
    await run();
    await answerProperties();
    await answer({ ...START_RESPONSES, '/vudo/iParameters.json': { timezoneOffsetInSeconds: offset } });
    expect(settings.timezoneOffsetInMs).toBe(0);
  });

  it('finishes if access is refused, and keeps the reason for the page that shows it', async () => {
    const data = { message: 'Not from here', reason: 'COUNTRY_BLOCKED' };
    await run();
    await answerProperties();
    await answer({ ...START_RESPONSES, '/vudo/isAllowedAccess.json': { vudoResponseStatus: 'ERROR', data } });
    expect(isDone).toBe(true);
    expect(settings).toMatchObject({ restrictAccess: true, restrictAccessURL: data });
    expect(TestBed.inject(AccessControlService).getRestrictAccessDataSnapshot()).toEqual(data);
  });

  it('takes the language from the address only on the first run', async () => {
    history.replaceState(null, '', '/sr/home?languageCode=sr');
    await run();
    expect(localStorage.getItem('lang')).toBe('sr');
    await answerProperties();
    await answer();
    localStorage.setItem('lang', 'en');
    await run();
    expect(localStorage.getItem('lang')).toBe('en');
  });

  describe('session', () => {
    beforeEach(() => authState.saveToken('T1', 'R1', 'U1', 'C1'));

    it.each([
      ['', 'T1', ''],
      ['?token=T2&utkn=U2', 'T2', ''],
      ['?token=T2', 'T1', '?token=T2'],
      ['?token=T%0A2&utkn=U2', 'T1', '?token=T%0A2&utkn=U2'],
    ])('is taken from the device or from the address "%s"', async (query, token, left) => {
      history.replaceState(null, '', `/sr/home${query}`);
      authState.setToken(null, null, null, null);
      await run();
      expect(location.pathname + location.search).toBe(`/sr/home${left}`);
      await answerProperties();
      await answer({ ...START_RESPONSES, [USER_RECORD]: ANA });
      expect([authState.getToken(), authState.getRtkn(), authState.getCstamp()]).toEqual([token, 'R1', 'C1']);
      expect(await authState.checkToken()).toBe(token);
      expect(userInfo.iUserInfoData.value).toEqual(ANA);
    });

    it.each([undefined, { vudoResponseStatus: 'ERROR' }])(
      'requests the user record once more after the response %j',
      async (response) => {
        await run();
        await answerProperties();
        expect(await answer({ ...START_RESPONSES, [USER_RECORD]: response })).toContain(USER_RECORD);
        expect(isDone).toBe(false);
        expect(await answer({ [USER_RECORD]: ANA })).toEqual([USER_RECORD]);
        expect([isDone, userInfo.iUserInfoData.value]).toEqual([true, ANA]);
      },
    );

    it('uses the stored user record until the new one arrives', async () => {
      await userInfo.saveIUserInfoOnly(ANA);
      await run();
      await answerProperties();
      const others = open().filter((request) => pathOf(request) !== USER_RECORD);
      others.forEach((request) => request.flush(START_RESPONSES[pathOf(request)] as object));
      await wait(6000);
      expect([isDone, userInfo.iUserInfoData.value, overlay()]).toEqual([true, ANA, undefined]);
      const record = { ...ANA, nickname: 'new' };
      expect(await answer({ [USER_RECORD]: record })).toEqual([USER_RECORD]);
      expect(userInfo.iUserInfoData.value).toEqual(record);
    });

    it('keeps requesting the record of a user who is new on this device, until the session ends', async () => {
      await run();
      await answerProperties();
      await answer();
      for (const _ of ['once more', 'later']) expect(await answer()).toEqual([USER_RECORD]);
      expect([isDone, userInfo.iUserInfoData.value]).toEqual([true, null]);
      await wait(1000);
      expect(await answer({ [USER_RECORD]: ANA })).toEqual([USER_RECORD]);
      expect(userInfo.iUserInfoData.value).toEqual(ANA);

      await run();
      await answerProperties();
      for (const _ of ['start', 'once more', 'later']) await answer();
      authState.setToken(null, null, null, null);
      await wait(120_000);
      expect(open()).toEqual([]);
    });

    it('ends, with its user, if another tab has logged out', async () => {
      await userInfo.saveIUserInfo(ANA);
      for (const key of ['auth-token', 'rtkn', 'utkn']) localStorage.setItem(`korvan/${key}`, 'null');
      await run();
      await answerProperties();
      expect(await answer()).not.toContain(USER_RECORD);
      expect([authState.isAuthenticated(), userInfo.iUserInfoData.value]).toEqual([false, null]);
      expect(authState.getCstamp()).toBe('C1');
    });

    it('is requested with an external token before all other requests, even if the response is slow', async () => {
      history.replaceState(null, '', '/sr/home?extkn=E1');
      authState.setToken(null, null, null, null);
      await run();
      await answerProperties();
      await wait(20_000);
      const [first, ...others] = open();
      expect(others).toEqual([]);
      expect(first!.request.headers.get('extkn')).toBe('E1');
      const headers = { auth: 'true', 'auth-token': 'T3', rtkn: 'R3', utkn: 'U3', extknLogin: 'true' };
      first!.flush(ANA, { headers });
      await wait();
      const next = open();
      expect(new Set(next.map(({ request }) => request.headers.get('x-auth-token')))).toEqual(
        new Set(['T3', null]),
      );
      expect(next.find((request) => pathOf(request) === '/vudo/parametersData.json')).toBeDefined();
    });

    it('is kept on a device that stores nothing, also on the next run', async () => {
      vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
        throw new DOMException('', 'QuotaExceededError');
      });
      history.replaceState(null, '', '/sr/home?token=T2&utkn=U2');
      for (const _ of ['start', 'change of language']) {
        await run();
        await answerProperties();
        await answer({ ...START_RESPONSES, [USER_RECORD]: ANA });
        expect(isDone).toBe(true);
        expect([authState.getToken(), authState.getUtkn()]).toEqual(['T2', 'U2']);
      }
    });
  });

  describe('failed requests', () => {
    it("shows an error in the user's language after the fourth failure, and continues on the next response", async () => {
      localStorage.setItem('lang', 'sr');
      await run();
      for (const _ of [1, 2, 3]) await answer({});
      expect(overlay()).toBeUndefined();
      await wait(5000);
      expect(overlay()).toBe('Internet konekcija nije stabilna. Učitajte aplikaciju ponovo.U redu');
      await wait(3000);
      await answerProperties();
      expect(overlay()).toBeUndefined();
      await answer();
      expect(isDone).toBe(true);
    });

    it('retries only the failed requests, including those with an empty response', async () => {
      await run();
      await answerProperties();
      await answer({
        ...START_RESPONSES,
        '/vudo/parametersData.json': null,
        '/vudo/iParameters.json': undefined,
      });
      expect(overlay()).toBe('Internet connection is not stable. Reload the app.Ok');
      await wait(3000);
      const missing = ['/vudo/parametersData.json', '/vudo/iParameters.json'];
      expect(await answer({ [missing[0]!]: START_RESPONSES[missing[0]!] })).toEqual(missing);
      expect(overlay()).toBeDefined();
      await wait(3000);
      expect(await answer()).toEqual([missing[1]]);
      expect(overlay()).toBeUndefined();
      expect(isDone).toBe(true);
    });

    it.each(['/vudo/parametersData.json', '/restapi/offer/null/languages'])(
      'retries when %s returns an error record',
      async (path) => {
        await run();
        await answerProperties();
        await answer({ ...START_RESPONSES, [path]: { vudoResponseStatus: 'ERROR' } });
        expect(isDone).toBe(false);
        await wait(3000);
        expect(await answer()).toEqual([path]);
        expect(isDone).toBe(true);
      },
    );

    it('repeats requests that a login has cancelled, without showing an error', async () => {
      await run();
      await answerProperties();
      TestBed.inject(HttpCancelService).cancelPendingRequests();
      await wait();
      expect(overlay()).toBeUndefined();
      expect(await answer()).toEqual(Object.keys(START_RESPONSES));
      expect(isDone).toBe(true);
    });
  });

  describe("start inside a partner's site", () => {
    const LOGIN = { token: 'T5', rtkn: 'R5', utkn: 'U5', cstamp: 'C5' };

    it.each([
      ['/vudo/oryx/login.json', {}, { token: 'P1', currency: 'EUR', version: '2' }],
      [
        '/vudo/easit/login.json',
        { isEasitIntegration: 'true' },
        { accessCode: 'P1', languageCode: 'en', currency: 'EUR' },
      ],
    ])("logs the partner's player in only once with %s", async (address, properties, body) => {
      await authState.saveToken('T&1', 'R1', 'U1', 'C1');
      await userInfo.saveIUserInfo(ANA);
      const query = '?playMode=real&token=P1&languageCode=en&currency=EUR&platform=mob&version=2';
      history.replaceState(null, '', `/${query}`);
      await run();
      await answerProperties(properties);
      const logout = platform.expectOne('/vudo/logout.html?auth-token=T%261');
      expect(logout.request.headers.keys()).toEqual([]);
      logout.error(new ProgressEvent('error'));
      await wait();
      expect([authState.getToken(), authState.getCstamp(), userInfo.iUserInfoData.value]).toEqual([
        null,
        'C1',
        null,
      ]);

      const login = platform.expectOne(({ url }) => url === address);
      expect(login.request.body).toEqual(body);
      login.flush({ vudoResponseStatus: 'OK', data: LOGIN });
      await wait();
      expect(await answer({ ...START_RESPONSES, [USER_RECORD]: ANA })).toContain(USER_RECORD);
      expect(authState.getToken()).toBe('T5');

      await run();
      await answerProperties(properties);
      expect(await answer({ ...START_RESPONSES, [USER_RECORD]: ANA })).toHaveLength(5);
      expect([isDone, authState.getToken()]).toEqual([true, 'T5']);
    });

    it('starts without a user if the partner login is refused', async () => {
      history.replaceState(null, '', '/?playMode=fun');
      await run();
      await answerProperties();
      await answer({ '/vudo/logout.html': '' });
      await answer({ '/vudo/oryx/login.json': { vudoResponseStatus: 'ERROR' } });
      await answer();
      expect([isDone, authState.isAuthenticated()]).toEqual([true, false]);
    });
  });

  it('waits in a kiosk for the session from its host page, and ignores other origins', async () => {
    const settable = environment as { KIOSK_ORIGIN: string };
    settable.KIOSK_ORIGIN = 'https://kiosk.example';
    const sendMessage = async (origin: string, data: object) => {
      window.dispatchEvent(new MessageEvent('message', { origin, data }));
      await wait();
    };
    const AUTH = { messageType: 'AUTH', sessionId: 'K1', rtkn: 'R1', utkn: 'U1' };
    settings.application = 'KIOSK';
    await userInfo.saveIUserInfoOnly(ANA);
    await run();
    await sendMessage('https://outside.example', AUTH);
    await sendMessage('https://kiosk.example', { ...AUTH, rtkn: '' });
    expect(open()).toEqual([]);
    await sendMessage('https://kiosk.example', AUTH);
    await sendMessage('https://kiosk.example', { ...AUTH, sessionId: 'K2' });
    await answerProperties();
    expect(await answer()).not.toContain(USER_RECORD);
    expect([isDone, authState.getToken()]).toEqual([true, 'K1']);
    expect(await userInfo.getIUserInfo()).toBeNull();

    await run();
    await answerProperties();
    expect(await answer({ ...START_RESPONSES, [USER_RECORD]: ANA })).toContain(USER_RECORD);
    expect([isDone, authState.getToken()]).toEqual([true, 'K1']);
    settable.KIOSK_ORIGIN = '';
  });

  it("adds only one style rule for the operator's desktop splash logo", async () => {
    for (const _ of ['start', 'change of language']) {
      await run();
      await answerProperties({ responsiveThreshold: '1000' });
      await answer();
    }
    const rules = [...document.querySelectorAll('style')].filter(({ textContent }) =>
      textContent.includes('/vudo/getLogo.json?device=desktop&type=splash&resolution=2'),
    );
    expect(settings.application).toBe('DESKTOP');
    expect(rules).toHaveLength(1);
  });
});

import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FcmService } from '../../account/push-messages/fcm-service';
import { CameraService } from '../../core/device/camera-service';
import { UtilsService } from '../../core/device/utils-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { LoginService } from '../../core/session/login-service';
import { AppSettings } from '../../core/settings/app-settings';
import { FaceLogin } from './face-login';
import type { FaceLoginInstance } from './face-login-script';

const FACE = { interviewId: 'i', token: 't', transactionId: 'x', interviewToken: 'w' };
const ANSWER = { token: 'T', rtkn: 'R', utkn: 'U', cstamp: 'C', uuid: 'u' };

describe('FaceLogin', () => {
  const instance = { isDesktop: false, warmup: vi.fn(async () => undefined), renderLogin: vi.fn() };
  const create = vi.fn((_options: object) => instance);
  const post = vi.fn();
  const alert = vi.fn();
  const handleLoginError = vi.fn();
  const onLogin = vi.fn();
  let device: { isNative: boolean; cameraAllowed: boolean; pushToken: string | null };
  let face: FaceLogin;

  beforeEach(() => {
    vi.clearAllMocks();
    device = { isNative: false, cameraAllowed: true, pushToken: null };
    instance.isDesktop = false;
    const recognise: FaceLoginInstance['renderLogin'] = (_, { onSuccess }) => onSuccess(FACE);
    instance.renderLogin.mockImplementation(recognise);
    post.mockReturnValue(of(ANSWER));
    vi.stubGlobal('OnBoarding', { create });
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: HttpClient, useValue: { post } },
        { provide: FcmService, useValue: { getTokenForLogin: async () => device.pushToken } },
        { provide: CameraService, useValue: { requestPermission: async () => device.cameraAllowed } },
        { provide: UtilsService, useValue: { isNative: () => device.isNative } },
        { provide: OverlayService, useValue: { alert } },
        { provide: ScriptLoaderService, useValue: { loadIncodeLoginScript: async () => undefined } },
        { provide: LoginService, useValue: { handleLoginError } },
      ],
    });
    TestBed.inject(AppSettings).icParams = { 'incode.apiKey': 'key', 'incode.apiUrl': 'https://id.rs' };
    face = TestBed.inject(FaceLogin);
  });

  const render = () => face.renderLogin(document.createElement('div'), onLogin);

  it.each([
    [false, null, 'fcm_app_type=WEB'],
    [true, 'a+b', 'fcm_app_type=APP&fcm_token=a%2Bb'],
  ])(
    'sends the recognised face to the platform (in the app: %s, push token: %s)',
    async (isNative, pushToken, rest) => {
      Object.assign(device, { isNative, pushToken });
      expect(await render()).toBe(true);
      const fields = `sessionId=i&token=t&transactionId=x&interviewToken=w&${rest}`;
      expect(String(post.mock.calls[0]![1])).toBe(fields);
      expect(onLogin).toHaveBeenCalledExactlyOnceWith(ANSWER);
    },
  );

  it.each([
    ['sr_ME', 'sr'],
    ['en', 'en'],
  ])('for the language %s, creates the script instance with "%s", and only once', async (language, lang) => {
    TestBed.inject(TranslateService).use(language);
    await render();
    await render();
    expect(create).toHaveBeenCalledExactlyOnceWith({ apiKey: 'key', apiURL: 'https://id.rs', lang });
    expect(instance.warmup).toHaveBeenCalledTimes(1);
  });

  it('shows nothing on desktop', async () => {
    instance.isDesktop = true;
    expect(await render()).toBe(false);
    expect([instance.renderLogin, post, alert].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);
  });

  const failing = (error: unknown) => (): void =>
    void instance.renderLogin.mockImplementation((_, { onError }) => onError(error));
  it.each<[string, () => void, string]>([
    [
      'the camera is refused',
      () => Object.assign(device, { isNative: true, cameraAllowed: false }),
      'Camera usage denied by user',
    ],
    ['the script fails with a message', failing(new Error('<b>No</b> face')), '&lt;b&gt;No&lt;/b&gt; face'],
    ['the script fails with an object', failing({ code: 7 }), '{&quot;code&quot;:7}'],
    ['the script fails without a reason', failing(undefined), ''],
    ['the script is missing', () => vi.stubGlobal('OnBoarding', undefined), 'incode.face_login_unavailable'],
  ])('shows the reason if %s', async (_when, arrange, message) => {
    arrange();
    expect(await render()).toBe(false);
    expect(alert).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ header: 'global.error', message }),
    );
    expect(onLogin).not.toHaveBeenCalled();
  });

  it('can be tried again if the script loads late', async () => {
    vi.stubGlobal('OnBoarding', undefined);
    expect(await render()).toBe(false);
    vi.stubGlobal('OnBoarding', { create });
    expect(await render()).toBe(true);
  });

  it('handles a refused login like one with a password', async () => {
    post.mockReturnValue(throwError(() => new HttpErrorResponse({ status: 401, error: { status: '1' } })));
    expect(await render()).toBe(false);
    expect(handleLoginError).toHaveBeenCalledExactlyOnceWith({ status: '1' });
  });
});

import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { from } from 'rxjs';
import { FcmService } from '../../account/push-messages/fcm-service';
import { CameraService } from '../../core/device/camera-service';
import { UtilsService } from '../../core/device/utils-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { escapeHtml } from '../../core/overlays/escape-html';
import { VudoApi } from '../../core/requests/vudo-api';
import { pageGlobals } from '../../third-party/page-elements';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { responseOf } from '../../core/session/response-of';
import type { LoginResponse } from '../../core/session/login-records';
import { LoginService } from '../../core/session/login-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { FaceLoginInstance, FaceLoginScript, RecognisedFace } from './face-login-script';

const SCRIPT_TIMEOUT = 10_000;

type LoginHandler = (response: LoginResponse) => unknown;

/** Logs the user in by their face, which a script of the external identity service recognises. */
@Service()
export class FaceLogin {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly utils = inject(UtilsService);
  private readonly camera = inject(CameraService);
  private readonly push = inject(FcmService);
  private readonly login = inject(LoginService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  /** Created and warmed up once, then reused. */
  private instance: Promise<FaceLoginInstance> | null = null;

  /** Loads the script in advance. External callers expect the result 0. */
  async prepareIncodeInstance(): Promise<0> {
    await this.getInstance();
    return 0;
  }

  /**
   * Shows the face login in the container, and passes the platform's response to `onLogin`. Returns whether
   * there was one; if not, the error has already been shown. On desktop, shows nothing and returns `false`.
   */
  async renderLogin(container: HTMLElement, onLogin: LoginHandler): Promise<boolean> {
    try {
      const instance = await this.getInstance();
      if (instance.isDesktop) return false;
      if (this.utils.isNative() && !(await this.camera.requestPermission())) {
        throw new Error('Camera usage denied by user');
      }
      const face = await new Promise<RecognisedFace>((onSuccess, onError) =>
        instance.renderLogin(container, { onSuccess, onError }),
      );
      return await this.logIn(face, onLogin);
    } catch (error) {
      await this.showError(error);
      return false;
    }
  }

  /** Rejects if the script can't be loaded. The next call tries again. */
  private async getInstance(): Promise<FaceLoginInstance> {
    this.instance ??= this.createInstance();
    try {
      return await this.instance;
    } catch (error) {
      this.instance = null;
      throw error;
    }
  }

  private async createInstance(): Promise<FaceLoginInstance> {
    try {
      await responseOf(from(this.scripts.loadIncodeLoginScript()), SCRIPT_TIMEOUT);
      const language = this.translate.getCurrentLang() ?? '';
      const instance = (pageGlobals()['OnBoarding'] as FaceLoginScript).create({
        apiKey: this.parameters.getIcParameterValue('incode.apiKey') ?? '',
        apiURL: this.parameters.getIcParameterValue('incode.apiUrl') ?? '',
        lang: language === 'sr_ME' ? 'sr' : language,
      });
      await responseOf(from(instance.warmup()));
      return instance;
    } catch (error) {
      console.warn('Could not start the face login:', error);
      throw new Error(await this.translate.getAsync('incode.face_login_unavailable'), { cause: error });
    }
  }

  /** A refused login is handled like one with a password. */
  private async logIn(face: RecognisedFace, onLogin: LoginHandler): Promise<boolean> {
    const fields = {
      sessionId: face.interviewId,
      token: face.token,
      transactionId: face.transactionId,
      interviewToken: face.interviewToken,
      fcm_app_type: this.utils.isNative() ? 'APP' : 'WEB',
      fcm_token: (await this.push.getTokenForLogin()) || null,
    };
    const request = this.api.postForm<LoginResponse>('/incode/login.html', fields);
    try {
      await onLogin(await responseOf(request));
      return true;
    } catch (error) {
      this.login.handleLoginError(error instanceof HttpErrorResponse ? error.error : null);
      return false;
    }
  }

  private async showError(error: unknown): Promise<void> {
    const ownText = (error as { readonly message?: unknown } | null)?.message;
    const message = typeof ownText === 'string' && ownText ? ownText : (JSON.stringify(error) ?? '');
    await this.overlays.alert({
      header: await this.translate.getAsync('global.error'),
      message: escapeHtml(message),
    });
  }
}

import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, tap } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { IUserForm } from '../../core/user/user-form';
import { UserInfoService } from '../../core/user/user-info-service';

type AsyncResponse<T = unknown> = Observable<VudoResponse<T>>;

const JSON_WITH_CHARSET = { headers: { 'Content-Type': 'application/json; charset=UTF-8' } };
const JSON_WITH_SEMICOLON = { headers: { 'Content-Type': 'application/json;' } };

/** Requests for the registration. Each is sent on subscription, and its errors are passed to the caller. */
@Service()
export class RegistrationService {
  private readonly api = inject(VudoApi);
  private readonly userInfo = inject(UserInfoService);

  private readonly registrationDataSubject = new BehaviorSubject<unknown>(null);
  private readonly registrationConfigReady = new BehaviorSubject<true | null>(null);
  private registrationFormConfiguration: unknown = null;
  private updateUserInfo = false;

  saveRegistrationFormFirstStep(
    form: IUserForm,
    captcha?: string | null,
  ): AsyncResponse<{ readonly userUuid: string }> {
    const query = { captcha: captcha || null };
    return this.api
      .put<VudoResponse<{ readonly userUuid: string }>>('/register/first-step.html', form, query)
      .pipe(requireField('vudoResponseStatus'));
  }

  /** The caller gets the response before the user record is reloaded, which then has a finished registration. */
  saveRegistrationFormSecondStep(form: IUserForm): AsyncResponse {
    const response = this.api.put<VudoResponse>('/register/second-step.html', form);
    return this.reloadUserAfter(response.pipe(requireField('vudoResponseStatus')));
  }

  /**
   * An empty code is sent, too. Without this field, the platform activates the account without checking the
   * code.
   */
  activateAccount(id: string, em: string, code?: string | null): AsyncResponse {
    return this.api
      .postForm<VudoResponse>('/user/activate.html', { id, em, type: 'finish', code })
      .pipe(requireField('vudoResponseStatus'));
  }

  getSecretQuestions(): Observable<readonly string[]> {
    return this.api.get('/register/getSecretQuestions.json');
  }

  /** Returns the address at which the registration continues. */
  initTelenorRegistration(request: { readonly termsAndConditions: boolean }): AsyncResponse<string> {
    return this.api.post('/telenor/register/init.json', request, {}, JSON_WITH_CHARSET);
  }

  checkIfEmailAvailable(email: string): AsyncResponse {
    return this.api.post('/register/checkEmailAvailable.html', { email });
  }

  checkIfUsernameAvailable(username: string): AsyncResponse {
    return this.api.post('/register/checkUsernameAvailable.html', { username });
  }

  checkIfNicknameAvailable(nickname: string): AsyncResponse {
    return this.api.post('/register/checkNicknameAvailable.html', { nickname });
  }

  checkIfAffiliateAvailable(affiliate: string): AsyncResponse {
    return this.api.post('/register/checkIfAffiliateAvailable.html', { affiliate });
  }

  checkPasswordFormat(password: string): AsyncResponse {
    return this.api.post('/register/checkPasswordFormat.html', { password });
  }

  checkPhoneNumberFormat(phoneNumber: string, shorterFormat = false): AsyncResponse {
    const body = shorterFormat ? { phoneNumber, shorterFormat } : { phoneNumber };
    return this.api.post('/register/checkPhoneNumberFormat.html', body);
  }

  checkPersonalNumberFormat(personalNumber: string, country: string): AsyncResponse {
    return this.api.postForm('/register/checkPersonalNumberFormat.html', { personalNumber, country });
  }

  checkIfPersonalNumberAvailable(
    personalNumber: string,
    country: string,
    blinkingCustomerId?: string | null,
  ): AsyncResponse {
    return this.api.postForm('/register/checkPersonalNumberAvailable.html', {
      personalNumber,
      country,
      blinkingCustomerId: blinkingCustomerId || null,
    });
  }

  // Other registration forms of the platform. The caller defines the content of the requests.

  /** Names by country code. */
  getListOfCountries(): Observable<Readonly<Record<string, string>>> {
    return this.api.get('/getListOfCountries.json');
  }

  registrationFormFirstStepWithConfig(form: unknown): AsyncResponse {
    return this.api.put('/register/first-step-new-user-config.html', form);
  }

  registrationFormSecondStepWithConfig(form: unknown): AsyncResponse {
    return this.reloadUserAfter(this.api.put('/register/second-step-new-user-config.html', form));
  }

  registerNewUserFirstStep(form: unknown): AsyncResponse {
    return this.api.put('/register/first-step-new-user.html', form);
  }

  /** If `registrationStatus` is set, another step follows, so the status is kept in the user record. */
  registerNewUserSecondStep(
    form: unknown,
    registrationStatus?: string | null,
    blinkingCustomerId?: string | null,
  ): AsyncResponse {
    const query = {
      registrationStatus: registrationStatus || null,
      blinkingCustomerId: blinkingCustomerId || null,
    };
    const response: AsyncResponse = this.api.put('/register/second-step-new-user.html', form, query);
    return this.reloadUserAfter(response, !registrationStatus).pipe(
      tap(({ vudoResponseStatus }) => {
        if (vudoResponseStatus === 'OK') this.updateUserInfo = true;
      }),
    );
  }

  resendActivationMail(username: string): AsyncResponse {
    return this.api.post('/register/resendActivationMail.html', { username });
  }

  validateFormConfig(username: string, body: unknown, step: string | number): AsyncResponse {
    return this.api.post('/register/validateFormConfig.json', body, { username, step }, JSON_WITH_SEMICOLON);
  }

  sendRegistrationCode(username: string, password: string): AsyncResponse {
    return this.api.postForm('/register/firststep.json', { username, password });
  }

  confirmNumber(username: string, code: string, body: unknown, extended = false): AsyncResponse {
    return this.api.post('/register/secondstep.json', body, { username, code, extended: extended || null });
  }

  resendCodeAfrica(username: string): AsyncResponse {
    return this.api.post('/register/resendcode.json', null, { username });
  }

  validateFormConfigAfrica(body: unknown, username: string, step: string | number): AsyncResponse {
    const query = { username, step };
    return this.api.post('/register/firststep-check-form.json', body, query, JSON_WITH_SEMICOLON);
  }

  saveRegistrationNewAccount(username: string, body: unknown, step: string | number): AsyncResponse {
    const query = { username, step };
    return this.api.post('/registration/createNewUserAccount.html', body, query, JSON_WITH_SEMICOLON);
  }

  getRegistrationData(): void {
    this.load('/registrationData.json', (data) => {
      if (data !== null) this.registrationDataSubject.next(data);
    });
  }

  getRegistrationDataSubject(): Observable<unknown> {
    return this.registrationDataSubject.asObservable();
  }

  initRegistrationFormConfiguration(): void {
    this.load('/register/formConfiguration.html', (configuration) => {
      this.registrationFormConfiguration = configuration;
      if (configuration !== null) this.registrationConfigReady.next(true);
    });
  }

  getRegistrationFormConiguration(): unknown {
    return this.registrationFormConfiguration;
  }

  registrationConfigReadyObservable(): Observable<true | null> {
    return this.registrationConfigReady.asObservable();
  }

  resetUpdateUserInfoFlag(): void {
    this.updateUserInfo = false;
  }

  /** Returns whether the second step of a new user was accepted. */
  getUpdateUserInfoFlag(): boolean {
    return this.updateUserInfo;
  }

  private reloadUserAfter(response: AsyncResponse, isFinished = true): AsyncResponse {
    return response.pipe(
      tap(({ vudoResponseStatus }) => {
        if (vudoResponseStatus === 'OK') this.userInfo.pollAndSaveIUserInfo(isFinished);
      }),
    );
  }

  /** If the request fails, the data that was loaded before is kept. */
  private load(path: string, take: (response: unknown) => void): void {
    this.api.get(path).subscribe({
      next: take,
      error: (error) => console.warn('Could not load the registration data:', error),
    });
  }
}

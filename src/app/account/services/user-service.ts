/*
 * Turns questions and orders about the user's account into HTTP observables. Reads go through
 * `get` and form posts through `postForm`, save for a few requests that need a body, parameters or
 * base address of their own. Local state changes in three places: reading the account feeds a
 * subject that others can watch, saving the details may start a new read of the user record, and
 * choosing a home page writes to the settings and the stored user. The observables are cold, so
 * subscribing twice to one result sends its request twice.
 */
import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, catchError, switchMap, tap } from 'rxjs';
import { ErrorHandlerService } from '../../core/session/error-handler-service';
import { FORM_HEADERS, uriParameters } from '../../core/session/uri-parameters';
import type { VudoResponse } from '../../core/session/vudo-response';
import { AppSettings } from '../../core/settings/app-settings';
import { DomainService } from '../../core/settings/domain-service';
import type { IUserForm } from '../../core/user/user-form';
import { UserInfoService } from '../../core/user/user-info-service';
import type { UserNotification } from '../notifications/user-notification';
import type { BankAccountStatus } from './bank-account-status';
import type { IUserAccount, IUserFreeBetAccount } from './user-accounts';
import type { WithdrawalAnswer, WithdrawalLocation, WithdrawalRequest } from './withdrawal';

/**
 * Taken from `uriParameters` itself, so that `get` and `postForm` accept exactly the fields that
 * it can encode.
 */
type Fields = Parameters<typeof uriParameters>[0];

/**
 * What the user's account can be asked for. Nothing is sent before somebody subscribes, and refusals and
 * failures reach the caller as they come. Without a user the platform answers null.
 */
@Service()
export class UserService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly settings = inject(AppSettings);
  private readonly userInfo = inject(UserInfoService);
  private readonly errors = inject(ErrorHandlerService);
  /**
   * Null stands both for an account that hasn't been read yet and for an answer of null, so
   * watchers can't tell the two apart.
   */
  private readonly iUserAccount$ = new BehaviorSubject<IUserAccount | null>(null);

  /** The account as it was last read. */
  getUserAccountAsObservable(): Observable<IUserAccount | null> {
    // Hands out a read-only view, so that only this service can push a value. A late subscriber
    // gets the latest one at once.
    return this.iUserAccount$.asObservable();
  }

  getUserAccountInfo(): Observable<IUserAccount | null> {
    const account = this.get<IUserAccount | null>('/profile/iUserAccount.json');
    // The subject is fed as a side effect of the caller's subscription. A null answer overwrites
    // the account, while a failed request skips this step and leaves the earlier one in place.
    return account.pipe(tap((answer) => this.iUserAccount$.next(answer)));
  }

  getUserAccountWithTerminalInfo(): Observable<unknown> {
    return this.get('/profile/iUserAccountWithTerminal.json');
  }

  getUserFreeBetAccountInfo(): Observable<IUserFreeBetAccount | null> {
    return this.get('/profile/iUserFreeBetAccount.json');
  }

  getUsername(): Observable<unknown> {
    return this.get('/async/getUsername.json');
  }

  getUserLastLoginTimestamp(): Observable<unknown> {
    return this.get('/user/lastLogin.json');
  }

  /** The session as the providers of games know it. */
  getSessonId(): Observable<{ readonly string: string } | null> {
    return this.get('/getSessionId.json');
  }

  getLiwToken(): Observable<unknown> {
    return this.get('/casino/liw/gameToken.json');
  }

  /** Tells the platform that the user is still there. */
  updateUserSession(): Observable<VudoResponse> {
    return this.http.post<VudoResponse>(this.address('/updateInactiveUserSession.json'), null, {
      headers: FORM_HEADERS,
    });
  }

  getUserDetailsForm(): Observable<IUserForm | null> {
    return this.get('/profile/iUserForm.json');
  }

  /** Saved details can change the user record, so that is read again. */
  saveUserForm(form: IUserForm): Observable<VudoResponse | null> {
    const answer = this.http.put<VudoResponse | null>(this.address('/profile/saveIUserForm.html'), form);
    return answer.pipe(
      tap((saved) => {
        // Only "OK" starts the new read; a refusal or null just passes through. The read isn't
        // awaited, so the caller may get the answer before the user record is fresh.
        if (saved?.vudoResponseStatus === 'OK') this.userInfo.pollAndSaveIUserInfo(false);
      }),
    );
  }

  updateUserAddress(city: string, street: string, streetNum: string): Observable<VudoResponse> {
    return this.postForm('/updateUserAddress.html', { city, street, streetNum });
  }

  upsertUserAttribute(
    attribute: string,
    value: string,
    validTo?: string | null,
    forDownload?: boolean | null,
  ): Observable<VudoResponse> {
    return this.postForm('/upsertUserAttribute.html', { attribute, value, validTo, forDownload });
  }

  uploadUserPolitician(politician: boolean): Observable<VudoResponse> {
    return this.postForm('/updatePolitician.html', { politician });
  }

  /** The document is the base64 part of a data address, or the text "null" where only the rest counts. */
  uploadVerificationDocument(
    document: string,
    documentType?: string | null,
    mimeType?: string | null,
    uploadedAt?: number | null,
    bankAccount?: string | null,
    politician?: boolean | null,
  ): Observable<VudoResponse> {
    // The document itself is the body, so the rest travels in the query. An empty text or a time
    // of 0 becomes null, but `politician` is passed as it is, because `|| null` would turn a plain
    // false into null as well.
    const params = uriParameters({
      documentType: documentType || null,
      mimeType: mimeType || null,
      uploadedAt: uploadedAt || null,
      bankAccount: bankAccount || null,
      politician,
    });
    const address = this.address('/profile/uploadVerificationDocument.html');
    return this.http.post<VudoResponse>(address, document, { params });
  }

  updateHomePage(homePage: string): Observable<VudoResponse> {
    const params = uriParameters({ homePage });
    return this.http.post<VudoResponse>(this.address('/profile/updateHomePage.html'), null, { params });
  }

  /** The new home page holds at once, whatever becomes of the request. */
  updateAndSaveUserWithHomePage(homePage: string): Observable<VudoResponse> {
    // Runs as soon as the method is called, even if nobody subscribes to the result.
    this.settings.homePageConfig = homePage;
    // The stored user is changed after any answer, whatever its status, but not after a failed
    // request. `switchMap` holds the answer back until the save has finished, so an error while
    // reading or saving the user reaches the caller instead of the answer.
    return this.updateHomePage(homePage).pipe(
      switchMap(async (answer) => {
        const user = await this.userInfo.getIUserInfo();
        if (user) await this.userInfo.saveIUserInfoOnly({ ...user, homePage });
        return answer;
      }),
    );
  }

  /** `ITicket` is null when there is no such ticket. */
  getTicketByUuid(uuid: string): Observable<{ readonly ITicket: unknown }> {
    // Encoding keeps the value within one path segment: "a/b" becomes "a%2Fb" and can't lead to a
    // different address.
    return this.get(`/profile/getTicketByUuid/${encodeURIComponent(uuid)}.json`);
  }

  payOutTicket(tcode: string, pin: string, ptv: number, type: string): Observable<VudoResponse> {
    return this.postForm('/ticket/payOutTicket.json', { tcode, pin, ptv, type });
  }

  getLocationsForWithdrawal(): Observable<readonly WithdrawalLocation[]> {
    return this.get('/profile/locationsForWithdrawal.json');
  }

  getLocationsForDisplay(): Observable<unknown> {
    return this.get('/locationForDisplay.json');
  }

  withdrawalRequest(
    amount: number,
    locationCode: string | null,
    balance: number,
    wdType: string,
    bankAcc: string,
    answer?: string | null,
    question?: string | null,
  ): Observable<WithdrawalAnswer> {
    // An empty answer or question is turned into null, while `locationCode` is passed on just as
    // the caller gave it.
    return this.postForm('/profile/withdrawalRequest.html', {
      amount,
      wdType,
      bankAcc,
      balance,
      locationCode,
      answer: answer || null,
      question: question || null,
    });
  }

  withdrawalRequestForKiosk(amount: number, balance: number): Observable<WithdrawalAnswer> {
    // Uses the same address as `withdrawalRequest`. The `kiosk` flag tells the two apart, and no
    // location, type or bank account is given.
    return this.postForm('/profile/withdrawalRequest.html', { amount, kiosk: true, balance });
  }

  getActiveWithdrawalRequest(): Observable<WithdrawalRequest | null> {
    return this.get('/profile/getActiveWithdrawalRequest.json');
  }

  cancelRequest(): Observable<VudoResponse> {
    return this.get('/profile/withdrawalCancel.json');
  }

  checkBankAccountFormat(bankAccountNumber: string): Observable<VudoResponse> {
    return this.postForm('/profile/checkBankAccountNumberFormat.html', { bankAccountNumber });
  }

  getDefaultBankAccount(): Observable<VudoResponse> {
    return this.get('/profile/defaultBankAccount.json');
  }

  /** Without a status all of them. */
  getBankAccounts(status?: BankAccountStatus | null): Observable<VudoResponse> {
    return this.get('/profile/bankAccounts.json', { status });
  }

  getMyTotalBetReferralCampaignStats(id: string): Observable<unknown> {
    return this.get(`/profile/getMyTotalBetReferralCampaignStats/${encodeURIComponent(id)}.json`);
  }

  getReferralCampaignUserSettlement(numOfMonths: number): Observable<unknown> {
    return this.get('/profile/getReferralCampaignUserSettlement.json', { numOfMonths });
  }

  getUserNotifications(userUuid: string): Observable<readonly UserNotification[] | null> {
    // This request goes to the REST address, so it can't use `get`. Its errors pass through the
    // error handler, whose observable takes the place of the failed one.
    const address = `${this.domain.getRestApiAddress()}/user/notifications`;
    return this.http
      .get<readonly UserNotification[] | null>(address, { params: uriParameters({ userUuid }) })
      .pipe(catchError((error) => this.errors.handleError(error)));
  }

  /**
   * Joins without a separator, so `path` must begin with a slash. The base is read when a method
   * is called, not when its result is subscribed to.
   */
  private address(path: string): string {
    return `${this.domain.getAddress()}${path}`;
  }

  /**
   * `T` is the caller's promise about the answer; nothing checks the JSON against it at run time.
   */
  private get<T>(path: string, query: Fields = {}): Observable<T> {
    return this.http.get<T>(this.address(path), { params: uriParameters(query) });
  }

  private postForm<T>(path: string, fields: Fields): Observable<T> {
    return this.http.post<T>(this.address(path), uriParameters(fields), { headers: FORM_HEADERS });
  }
}

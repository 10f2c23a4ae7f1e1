import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, switchMap, tap } from 'rxjs';
import { requireField, nullIfNoContent } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { RestApi } from '../../core/requests/rest-api';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { AppSettings } from '../../core/settings/app-settings';
import type { IUserForm } from '../../core/user/user-form';
import { UserInfoService } from '../../core/user/user-info-service';
import type { ITicket } from '../../tickets/played/played-ticket';
import type { UserNotification } from '../notifications/user-notification';
import type { BankAccountStatus } from './bank-account-status';
import type { IUserAccount, IUserFreeBetAccount } from './user-accounts';
import type { WithdrawalAnswer, WithdrawalLocation, WithdrawalRequest } from './withdrawal';

/** Timeout in ms. Uploading a photo of a document can take long on a slow connection. */
export const UPLOAD_TIMEOUT = 180_000;

/**
 * Requests for the user's account. Each is sent on subscription, and its errors are passed to the caller. If no
 * user is logged in, the platform responds with `null`, which most methods turn into an error.
 */
@Service()
export class UserService {
  private readonly api = inject(VudoApi);
  private readonly rest = inject(RestApi);
  private readonly settings = inject(AppSettings);
  private readonly userInfo = inject(UserInfoService);
  private readonly iUserAccount$ = new BehaviorSubject<IUserAccount | null>(null);

  /** The account as last loaded. */
  getUserAccountAsObservable(): Observable<IUserAccount | null> {
    return this.iUserAccount$.asObservable();
  }

  getUserAccountInfo(): Observable<IUserAccount | null> {
    const account = this.api.get<IUserAccount>('/profile/iUserAccount.json').pipe(nullIfNoContent);
    return account.pipe(tap((response) => this.iUserAccount$.next(response)));
  }

  getUserAccountWithTerminalInfo(): Observable<unknown> {
    return this.api.get('/profile/iUserAccountWithTerminal.json');
  }

  getUserFreeBetAccountInfo(): Observable<IUserFreeBetAccount | null> {
    return this.api.get<IUserFreeBetAccount>('/profile/iUserFreeBetAccount.json').pipe(nullIfNoContent);
  }

  getUsername(): Observable<unknown> {
    return this.api.get('/async/getUsername.json');
  }

  getUserLastLoginTimestamp(): Observable<unknown> {
    return this.api.get('/user/lastLogin.json');
  }

  /** Returns the session id that is passed to game providers. */
  getSessonId(): Observable<{ readonly string: string }> {
    return this.api.get('/getSessionId.json');
  }

  getLiwToken(): Observable<unknown> {
    return this.api.get('/casino/liw/gameToken.json');
  }

  /** Tells the platform that the user is still active. */
  updateUserSession(): Observable<VudoResponse> {
    return this.api.postForm('/updateInactiveUserSession.json', {});
  }

  getUserDetailsForm(): Observable<IUserForm | null> {
    return this.api.get<IUserForm>('/profile/iUserForm.json').pipe(nullIfNoContent);
  }

  /** Reloads the user record, as the saved details can change it. */
  saveUserForm(form: IUserForm): Observable<VudoResponse> {
    const response = this.api.put<VudoResponse>('/profile/saveIUserForm.html', form);
    return response.pipe(
      tap((saved) => {
        if (saved.vudoResponseStatus === 'OK') this.userInfo.pollAndSaveIUserInfo(false);
      }),
    );
  }

  updateUserAddress(city: string, street: string, streetNum: string): Observable<VudoResponse> {
    return this.api.postForm('/updateUserAddress.html', { city, street, streetNum });
  }

  upsertUserAttribute(
    attribute: string,
    value: string,
    validTo?: string | null,
    forDownload?: boolean | null,
  ): Observable<VudoResponse> {
    return this.api.postForm('/upsertUserAttribute.html', { attribute, value, validTo, forDownload });
  }

  uploadUserPolitician(politician: boolean): Observable<VudoResponse> {
    return this.api.postForm('/updatePolitician.html', { politician });
  }

  /** `document` is the base64 part of a data URL, or the text "null" if only the other fields matter. */
  uploadVerificationDocument(
    document: string,
    documentType?: string | null,
    mimeType?: string | null,
    uploadedAt?: number | null,
    bankAccount?: string | null,
    politician?: boolean | null,
  ): Observable<VudoResponse> {
    const query = {
      documentType: documentType || null,
      mimeType: mimeType || null,
      uploadedAt: uploadedAt || null,
      bankAccount: bankAccount || null,
      politician,
    };
    return this.api
      .post<VudoResponse>('/profile/uploadVerificationDocument.html', document, query, {
        timeout: UPLOAD_TIMEOUT,
      })
      .pipe(requireField('vudoResponseStatus'));
  }

  updateHomePage(homePage: string): Observable<VudoResponse> {
    return this.api.post('/profile/updateHomePage.html', null, { homePage });
  }

  /** Applies the new home page at once, even if the request fails. */
  updateAndSaveUserWithHomePage(homePage: string): Observable<VudoResponse> {
    this.settings.homePageConfig = homePage;
    return this.updateHomePage(homePage).pipe(
      switchMap(async (response) => {
        const user = await this.userInfo.getIUserInfo();
        if (user) await this.userInfo.saveIUserInfoOnly({ ...user, homePage });
        return response;
      }),
    );
  }

  /** `ITicket` is `null` if there is no such ticket. */
  getTicketByUuid(uuid: string): Observable<{ readonly ITicket?: ITicket | null }> {
    return this.api.get(pathOf`/profile/getTicketByUuid/${uuid}.json`);
  }

  payOutTicket(tcode: string, pin: string, ptv: number, type: string): Observable<VudoResponse> {
    return this.api.postForm('/ticket/payOutTicket.json', { tcode, pin, ptv, type });
  }

  getLocationsForWithdrawal(): Observable<readonly WithdrawalLocation[]> {
    return this.api
      .get<readonly WithdrawalLocation[]>('/profile/locationsForWithdrawal.json')
      .pipe(requireField('length'));
  }

  getLocationsForDisplay(): Observable<unknown> {
    return this.api.get('/locationForDisplay.json');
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
    return this.api.postForm('/profile/withdrawalRequest.html', {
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
    return this.api.postForm('/profile/withdrawalRequest.html', { amount, kiosk: true, balance });
  }

  getActiveWithdrawalRequest(): Observable<WithdrawalRequest | null> {
    return this.api.get<WithdrawalRequest>('/profile/getActiveWithdrawalRequest.json').pipe(nullIfNoContent);
  }

  cancelRequest(): Observable<VudoResponse> {
    return this.api.get('/profile/withdrawalCancel.json');
  }

  checkBankAccountFormat(bankAccountNumber: string): Observable<VudoResponse> {
    return this.api.postForm('/profile/checkBankAccountNumberFormat.html', { bankAccountNumber });
  }

  getDefaultBankAccount(): Observable<VudoResponse> {
    return this.api.get('/profile/defaultBankAccount.json');
  }

  /** Returns all accounts if no status is given. */
  getBankAccounts(status?: BankAccountStatus | null): Observable<VudoResponse> {
    return this.api.get('/profile/bankAccounts.json', { status });
  }

  getMyTotalBetReferralCampaignStats(id: string): Observable<unknown> {
    return this.api.get(pathOf`/profile/getMyTotalBetReferralCampaignStats/${id}.json`);
  }

  getReferralCampaignUserSettlement(numOfMonths: number): Observable<unknown> {
    return this.api.get('/profile/getReferralCampaignUserSettlement.json', { numOfMonths });
  }

  getUserNotifications(userUuid: string): Observable<readonly UserNotification[]> {
    return this.rest
      .get<readonly UserNotification[]>('/user/notifications', { userUuid })
      .pipe(this.rest.logErrors);
  }
}

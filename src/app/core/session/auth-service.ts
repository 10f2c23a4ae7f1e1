import { Service, inject } from '@angular/core';
import { type Observable, Subject, retry, timeout } from 'rxjs';
import { pause } from '../start/pause';
import { UserInfoService } from '../user/user-info-service';
import { responseOf, responseOrNull } from './response-of';
import { AuthStateService } from './auth-state-service';
import { CurrentSession } from './current-session';
import { retryUntilAnswered } from './latest-response';
import { runWithTabLock } from './tab-lock';

/**
 * Timeout in milliseconds for the user record on startup, which is requested twice at most, and for reopening a
 * lost session.
 */
const USER_TIMEOUT = 3000;
/** Milliseconds until all tabs can read what one of them has stored, even on a busy device. */
const STORAGE_DELAY = 500;
/** A missing user record is requested again after this delay. It doubles each time, up to a minute. */
const RETRY_DELAY = 1000;
const MAX_RETRY_DELAY = 60_000;

/**
 * Handles sessions that begin or end without a login in this tab: by the headers of a response, on startup, or
 * in another tab.
 */
@Service()
export class AuthService {
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly session = inject(CurrentSession);
  private readonly reload = new Subject<void>();
  private readonly expired = new Subject<void>();
  private latestRun = 0;
  private userLoaded: Promise<void> = Promise.resolve();
  /** `false` after this tab has taken over a session, until the platform returns its user. */
  private isUserConfirmed = true;

  /**
   * Takes over a session that the platform has issued. Without a token, the current session is lost, and this
   * tries to reopen it.
   */
  async authenticateInternal(
    token: string | null,
    rtkn: string | null,
    utkn: string | null,
    cstamp: string | null,
  ): Promise<void> {
    if (!token) return this.reopenSession();
    const { authState } = this;
    const previousRtkn = authState.getRtkn();
    authState.setToken(token, rtkn, utkn, cstamp);
    // Another tab has logged in or out since the last response.
    if ((await authState.checkRtkn()) !== previousRtkn) return this.switchToStoredSession();
    await authState.trySaveToken(token, rtkn, utkn, cstamp);
    await this.loadNewUser();
  }

  /** Takes over the session stored on the device, as another tab may have logged in or out. */
  async switchToStoredSession(): Promise<void> {
    const previousToken = this.authState.getToken();
    await this.authState.reloadTokens();
    const token = this.authState.getToken();
    if (token === previousToken) return;
    if (token) void this.loadNewUser();
    else void this.endSession();
  }

  /**
   * Returns whether the session still belongs to the user on the screen, or to the given one. Another user may
   * have logged in in another tab, and no request of this one may be sent in their session. Also returns `false`
   * if the platform doesn't return the user of a session that this tab has taken over.
   */
  async isSameUser(userUuid = this.userInfo.iUserInfoData.value?.uuid): Promise<boolean> {
    await this.userLoaded;
    // Without the record, a bet would get another UUID when the user retries it after a lost response.
    const isRecordMissing = this.authState.isAuthenticated() && !this.userInfo.iUserInfoData.value;
    if (!this.isUserConfirmed || isRecordMissing) await this.reloadUser(this.authState.getToken());
    return !userUuid || (this.isUserConfirmed && this.userInfo.iUserInfoData.value?.uuid === userUuid);
  }

  /** Loads the user of the new session, then requests a reload of the application. */
  private async loadNewUser(): Promise<void> {
    const run = ++this.latestRun;
    this.isUserConfirmed = false;
    this.userLoaded = this.loadUser();
    await this.userLoaded;
    if (run === this.latestRun) this.reload.next();
  }

  /** Clears the user, as there is no session any more, then requests a reload of the application. */
  private async endSession(): Promise<void> {
    this.latestRun++;
    await this.session.end({ mayReturn: true });
    this.reload.next();
  }

  /**
   * Loads the user of the current session. Without a quick response, the stored record is used, and the request
   * is repeated in the background. A token that opens a session is valid for only one request, so with
   * `opensSession` there is no short timeout.
   */
  async loadUser({ opensSession = false } = {}): Promise<void> {
    const token = this.authState.getToken();
    const request = this.userInfo.pollIUserInfo();
    const read = opensSession ? request : request.pipe(timeout(USER_TIMEOUT), retry(1));
    const record = await responseOf(read).catch(() => null);
    // The record belongs to the session with which it was requested.
    if (!token || this.authState.getToken() !== token) return;
    if (record) {
      await this.userInfo.saveIUserInfo(record);
      this.isUserConfirmed = true;
      return;
    }
    void this.retryLoadUser(token);
    const storedRecord = await this.userInfo.getIUserInfo();
    if (storedRecord && this.authState.getToken() === token) await this.userInfo.saveIUserInfo(storedRecord);
  }

  getReloadSubject(): Observable<void> {
    return this.reload.asObservable();
  }

  sessionExpired(): void {
    this.expired.next();
  }

  getSessionExpiredSubject(): Observable<void> {
    return this.expired.asObservable();
  }

  /**
   * Reopens a remembered session. The platform returns it only once, with the next user record. So only one tab
   * requests it, and the others take over what it has stored. A failed request is repeated, and even a late
   * response logs the user in again.
   */
  private async reopenSession(): Promise<void> {
    const run = ++this.latestRun;
    const { authState } = this;
    authState.dropToken();
    const isSettled = () => run !== this.latestRun || authState.isAuthenticated();
    const takeOverStoredSession = async () => {
      await pause(STORAGE_DELAY);
      if (!isSettled()) await this.switchToStoredSession();
    };
    const request = this.userInfo.pollIUserInfo().pipe(retryUntilAnswered('the user'));
    this.userLoaded = runWithTabLock('session', async () => {
      await takeOverStoredSession();
      if (isSettled()) return;
      await Promise.race([responseOrNull(request), pause(USER_TIMEOUT)]);
      await takeOverStoredSession();
      if (!isSettled()) await this.endSession();
    });
    await this.userLoaded;
  }

  /**
   * Requests the user record until it arrives. Users who came by a link or logged in in another tab have no
   * stored record on this device, and would be treated as visitors without it.
   */
  private async retryLoadUser(token: string): Promise<void> {
    const isCurrent = () => this.authState.getToken() === token;
    for (let delay = RETRY_DELAY; isCurrent(); delay = Math.min(2 * delay, MAX_RETRY_DELAY)) {
      if (await this.reloadUser(token)) return;
      await pause(delay);
    }
  }

  /** Returns whether the platform has returned the user record. */
  private async reloadUser(token: string | null): Promise<boolean> {
    const record = await responseOrNull(this.userInfo.pollIUserInfo());
    if (!record || this.authState.getToken() !== token) return false;
    const wasKnown = this.userInfo.iUserInfoData.value?.uuid === record.uuid;
    await this.userInfo.saveIUserInfo(record);
    this.isUserConfirmed = true;
    if (!wasKnown) this.reload.next();
    return true;
  }
}

import { Service, inject } from '@angular/core';
import { type Observable, Subject, retry, timeout } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { answerOf, answerOrNull } from './answer-of';
import { AuthStateService } from './auth-state-service';
import { CurrentSession } from './current-session';
import { oneTabAtATime } from './one-tab-at-a-time';

/**
 * Timeout in milliseconds for the user record on startup, which is requested twice at most, and for reopening a
 * lost session.
 */
const PATIENCE = 3000;
/** Milliseconds until all tabs can read what one of them has stored, even on a busy device. */
const STORING = 500;
/** A missing user record is requested again after this delay. It doubles each time, up to a minute. */
const FIRST_REPEAT = 1000;
const LONGEST_REPEAT = 60_000;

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
  private newest = 0;
  private userFound: Promise<void> = Promise.resolve();
  /** Whether the platform has confirmed to which user the current session belongs. */
  private isUserSure = true;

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
    if (!token) return this.openAgain();
    const { authState } = this;
    const held = authState.getRtkn();
    authState.setToken(token, rtkn, utkn, cstamp);
    if ((await authState.checkRtkn()) !== held) return this.followOtherTab();
    await authState.keepToken(token, rtkn, utkn, cstamp);
    await this.welcome();
  }

  /** Takes over the session stored on the device, as another tab may have logged in or out. */
  async followOtherTab(): Promise<void> {
    const held = this.authState.getToken();
    await this.authState.readAgain();
    const token = this.authState.getToken();
    if (token !== held) void (token ? this.welcome() : this.farewell());
  }

  /**
   * Returns whether the session still belongs to the user on the screen, or to the given one. Another user may
   * have logged in in another tab, and no request of this one may be sent in their session. Returns `false`
   * until the platform has confirmed the user.
   */
  async keepsUser(shown = this.userInfo.iUserInfoData.value?.uuid): Promise<boolean> {
    await this.userFound;
    if (!this.isUserSure) await this.findUserLater(this.authState.getToken());
    return !shown || (this.isUserSure && this.userInfo.iUserInfoData.value?.uuid === shown);
  }

  /** Loads the user of the new session, then requests a reload of the application. */
  private async welcome(): Promise<void> {
    const run = ++this.newest;
    this.isUserSure = false;
    this.userFound = this.findUser();
    await this.userFound;
    if (run === this.newest) this.reload.next();
  }

  /** Clears the user, as there is no session any more, then requests a reload of the application. */
  private async farewell(): Promise<void> {
    this.newest++;
    await this.session.end({ mayReturn: true });
    this.reload.next();
  }

  /**
   * Loads the user of the current session. Without a quick response, the stored record is used, and the request
   * is repeated in the background. A token that opens a session is valid for only one request, so with
   * `opensSession` there is no short timeout.
   */
  async findUser({ opensSession = false } = {}): Promise<void> {
    const token = this.authState.getToken();
    const answer = this.userInfo.pollIUserInfo();
    const read = opensSession ? answer : answer.pipe(timeout(PATIENCE), retry(1));
    const found = await answerOf(read).catch(() => null);
    // If the session hasn't changed, an empty response counts like none.
    if (!token || this.authState.getToken() !== token) return;
    if (!found) void this.askAgain(token);
    const record = found ?? (await this.userInfo.getIUserInfo());
    if (!record || this.authState.getToken() !== token) return;
    await this.userInfo.saveIUserInfo(record);
    if (found) this.isUserSure = true;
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
   * requests it, and the others take over what it has stored. Even a late response logs the user in again.
   */
  private async openAgain(): Promise<void> {
    const run = ++this.newest;
    const { authState } = this;
    authState.loseToken();
    const isBack = async () => {
      await after(STORING);
      if (run === this.newest && !authState.isAuthenticated()) await this.followOtherTab();
      return run !== this.newest || authState.isAuthenticated();
    };
    await oneTabAtATime('session', async () => {
      if (await isBack()) return;
      await Promise.race([answerOrNull(this.userInfo.pollIUserInfo()), after(PATIENCE)]);
      if (!(await isBack())) await this.farewell();
    });
  }

  /**
   * Requests the user record until it arrives. Users who came by a link or logged in in another tab have no
   * stored record on this device, and would be treated as visitors without it.
   */
  private async askAgain(token: string): Promise<void> {
    const isHeld = () => this.authState.getToken() === token;
    for (let delay = FIRST_REPEAT; isHeld(); delay = Math.min(2 * delay, LONGEST_REPEAT)) {
      if (await this.findUserLater(token)) return;
      await after(delay);
    }
  }

  /** Returns whether the platform has returned the user record. */
  private async findUserLater(token: string | null): Promise<boolean> {
    const record = await answerOrNull(this.userInfo.pollIUserInfo());
    if (!record || this.authState.getToken() !== token) return false;
    const wasKnown = this.userInfo.iUserInfoData.value?.uuid === record.uuid;
    await this.userInfo.saveIUserInfo(record);
    this.isUserSure = true;
    if (!wasKnown) this.reload.next();
    return true;
  }
}

const after = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

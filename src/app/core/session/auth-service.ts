import { Service, inject } from '@angular/core';
import { type Observable, Subject, retry, timeout } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { answerOf, answerOrNull } from './answer-of';
import { AuthStateService } from './auth-state-service';
import { CurrentSession } from './current-session';
import { oneTabAtATime } from './one-tab-at-a-time';

/** How long a start waits for the user record, twice at the most, and a lost session for its return. */
const PATIENCE = 3000;
/** On a busy device it takes so long until all tabs read what one has stored. */
const STORING = 500;
/** A record that did not come is asked for again after so long, then after twice as long, up to a minute. */
const FIRST_REPEAT = 1000;
const LONGEST_REPEAT = 60_000;

/** The sessions that begin or end without a login here: by the headers of an answer, or with a start. */
@Service()
export class AuthService {
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly session = inject(CurrentSession);
  private readonly reload = new Subject<void>();
  private readonly expired = new Subject<void>();
  private newest = 0;
  private userFound: Promise<void> = Promise.resolve();
  /** Whether the platform has said whose session it is that another tab has opened. */
  private isUserSure = true;

  /** Takes over a session that the platform has issued, or tries to open the held one again, which is lost. */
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

  /** Another tab may have logged in or out: what it has stored takes the place of the session held here. */
  async followOtherTab(): Promise<void> {
    const held = this.authState.getToken();
    await this.authState.readAgain();
    const token = this.authState.getToken();
    if (token !== held) void (token ? this.welcome() : this.farewell());
  }

  /**
   * Whether the session is still that of the user who is on the screen, or of the one who is named. Another tab may
   * have logged somebody else in, who has not asked for what was tapped here. While the platform doesn't say who,
   * it is nobody.
   */
  async keepsUser(shown = this.userInfo.iUserInfoData.value?.uuid): Promise<boolean> {
    await this.userFound;
    if (!this.isUserSure) await this.findUserLater(this.authState.getToken());
    return !shown || (this.isUserSure && this.userInfo.iUserInfoData.value?.uuid === shown);
  }

  /** Finds out whose session is held now, then asks for a reload of the application. */
  private async welcome(): Promise<void> {
    const run = ++this.newest;
    this.isUserSure = false;
    this.userFound = this.findUser();
    await this.userFound;
    if (run === this.newest) this.reload.next();
  }

  /** Without a session the user is forgotten. */
  private async farewell(): Promise<void> {
    this.newest++;
    await this.session.end({ mayReturn: true });
    this.reload.next();
  }

  /**
   * Finds out whose session a start has found. Nobody waits long for that: without an answer it is who
   * it was the last time, and the record is taken when it comes. Only a token that opens a session is
   * waited for: it is good for one request.
   */
  async findUser({ opensSession = false } = {}): Promise<void> {
    const token = this.authState.getToken();
    const answer = this.userInfo.pollIUserInfo();
    const read = opensSession ? answer : answer.pipe(timeout(PATIENCE), retry(1));
    const found = await answerOf(read).catch(() => null);
    // An empty answer to a session that still stands tells no more than none.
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
   * A remembered session comes back with the headers of the next user record, once. So one tab alone asks for
   * it; the others take over what that one has stored. An answer that comes after the user has gone brings him back.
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

  /** Whoever came by a link, or logged in in another tab, was never here: without his record he is a stranger. */
  private async askAgain(token: string): Promise<void> {
    const isHeld = () => this.authState.getToken() === token;
    for (let delay = FIRST_REPEAT; isHeld(); delay = Math.min(2 * delay, LONGEST_REPEAT)) {
      if (await this.findUserLater(token)) return;
      await after(delay);
    }
  }

  /** Tells whether the platform has said it. */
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

import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, Subject, retry, timeout } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { answerOf, answerOrNull } from './answer-of';
import { AuthStateService } from './auth-state-service';
import { CurrentSession } from './current-session';

/** How long a start waits for the user record, twice at the most. */
const START_PATIENCE = 3000;

/** The sessions that begin or end without a login here: by the headers of an answer, or with a start. */
@Service()
export class AuthService {
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly session = inject(CurrentSession);
  private readonly reload = new ReplaySubject<void>(1);
  private readonly expired = new Subject<void>();
  private newest = 0;

  /**
   * Takes over or drops a session, then asks for a reload of the application. Without a session the
   * former user is forgotten, whatever becomes of the read.
   */
  async authenticateInternal(
    token: string | null,
    rtkn: string | null,
    utkn: string | null,
    cstamp: string | null,
  ): Promise<void> {
    const run = ++this.newest;
    await this.authState.keepToken(token, rtkn, utkn, cstamp);
    const record = await answerOrNull(this.userInfo.pollIUserInfo());
    // A login, a logout or newer headers have taken over meanwhile.
    if (run !== this.newest || this.authState.getToken() !== token) return;

    if (!token) await this.session.end({ mayReturn: true });
    else if (record) await this.userInfo.saveIUserInfo(record);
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
    const read = opensSession ? answer : answer.pipe(timeout(START_PATIENCE), retry(1));
    const record = await answerOf(read).catch(() => {
      void this.findUserLater(token);
      return this.userInfo.getIUserInfo();
    });
    if (record && this.authState.getToken() === token) await this.userInfo.saveIUserInfo(record);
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

  private async findUserLater(token: string | null): Promise<void> {
    const record = await answerOrNull(this.userInfo.pollIUserInfo());
    if (!record || this.authState.getToken() !== token) return;
    const wasKnown = this.userInfo.iUserInfoData.value?.uuid === record.uuid;
    await this.userInfo.saveIUserInfo(record);
    if (!wasKnown) this.reload.next();
  }
}

import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, Subject } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { answerOrNull } from './answer-of';
import { AuthStateService } from './auth-state-service';

/** The re-authentication that the headers of an answer ask for. */
@Service()
export class AuthService {
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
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

    if (record) await this.userInfo.saveIUserInfo(record);
    else if (!token) await this.userInfo.forgetUser();
    this.reload.next();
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
}

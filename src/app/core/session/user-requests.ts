import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { answerOrNull } from './answer-of';
import { AuthService } from './auth-service';

/** Sends all requests that move a user's money, since another user may log in in another tab at any time. */
@Service()
export class UserRequests {
  private readonly auth = inject(AuthService);
  private readonly user = inject(UserInfoService).iUserInfoData;

  /**
   * Sends a request only if the session belongs to the user on the screen. Returns `null` if there is no
   * response or the session's user can't be confirmed, and `undefined` if another user is shown by then, who
   * must not see the response.
   */
  async answerFor<T>(request: Observable<T>, patience?: number): Promise<T | null | undefined> {
    const asker = this.user.value?.uuid;
    const isHis = await this.auth.keepsUser(asker);
    const isHere = () => this.user.value?.uuid === asker;
    const answer = isHis && isHere() ? await answerOrNull(request, patience) : null;
    return isHere() ? answer : undefined;
  }
}

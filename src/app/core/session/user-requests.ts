import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { responseOrNull } from './response-of';
import { AuthService } from './auth-service';
import { AuthStateService } from './auth-state-service';

/** Sends all requests that move a user's money, since another user may log in in another tab at any time. */
@Service()
export class UserRequests {
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly user = inject(UserInfoService).iUserInfoData;

  /**
   * Sends a request only if the session belongs to the user on the screen. Returns `null` if there is no
   * response or the session's user can't be confirmed, and `undefined` if another user is shown by then, who
   * must not see the response.
   */
  async responseFor<T>(request: Observable<T>, timeoutMs?: number): Promise<T | null | undefined> {
    const token = this.authState.getToken();
    let userUuid = this.user.value?.uuid;
    const isSameUser = await this.auth.isSameUser(userUuid);
    // If the record of the user was missing, `isSameUser` has loaded it. The user is still the same.
    if (token && this.authState.getToken() === token) userUuid ??= this.user.value?.uuid;
    const isStillShown = () => this.user.value?.uuid === userUuid;
    const response = isSameUser && isStillShown() ? await responseOrNull(request, timeoutMs) : null;
    return isStillShown() ? response : undefined;
  }
}

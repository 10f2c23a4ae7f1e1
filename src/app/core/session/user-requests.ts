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
  /** How often other tabs had replaced the session when the user on the screen was last updated. */
  private replacementCount = 0;

  constructor() {
    this.user.subscribe(() => (this.replacementCount = this.authState.getReplacementCount()));
  }

  /**
   * Sends a request only if the session belongs to the user on the screen. Returns `null` if there is no
   * response or the session's user can't be confirmed, and `undefined` if another user is shown by then, who
   * must not see the response.
   */
  async responseFor<T>(request: Observable<T>, timeoutMs?: number): Promise<T | null | undefined> {
    const { authState, replacementCount } = this;
    const token = authState.getToken();
    const userUuid = this.user.value?.uuid;
    const isStillShown = () => {
      const shownUuid = this.user.value?.uuid;
      if (userUuid || !token) return shownUuid === userUuid;
      // The record of a logged-in user is missing and may load at any time, so compare the sessions instead.
      const isReplaced = authState.getReplacementCount() !== replacementCount;
      return !isReplaced && (!shownUuid || authState.getToken() === token);
    };
    const isSameUser = await this.auth.isSameUser(userUuid);
    const response = isSameUser && isStillShown() ? await responseOrNull(request, timeoutMs) : null;
    return isStillShown() ? response : undefined;
  }
}

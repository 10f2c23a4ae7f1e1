import { Service, inject } from '@angular/core';
import { UserInfoService } from '../user/user-info-service';
import { AuthStateService } from './auth-state-service';
import { PushTopic } from './push-topic';

/** Ends the session. Nothing else may do so, so that no data of its user is left behind. */
@Service()
export class CurrentSession {
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly topic = inject(PushTopic);

  /**
   * Clears the tokens, unsubscribes from the user's push topic and clears the user record. Then publishes `null`
   * as user, so that all services drop that user's data. With `mayReturn`, the platform can still reopen a
   * remembered session.
   */
  async end({ mayReturn = false } = {}): Promise<void> {
    const { authState } = this;
    await authState.trySaveToken(null, mayReturn ? authState.getRtkn() : null, null, authState.getCstamp());
    this.topic.unsubscribe();
    await this.userInfo.clearIUserInfo();
    this.userInfo.iUserInfoData.next(null);
  }
}

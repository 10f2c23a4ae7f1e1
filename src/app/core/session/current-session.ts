import { Service, inject } from '@angular/core';
import { UserInfoService } from '../user/user-info-service';
import { AuthStateService } from './auth-state-service';
import { PushTopic } from './push-topic';

/** Whatever ends a session ends it here, so that nothing of its user stays behind. */
@Service()
export class CurrentSession {
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly topic = inject(PushTopic);

  /**
   * Drops the tokens, leaves the user's push topic, clears his record and then tells everybody, who drop
   * what they hold of him. With `mayReturn` the platform can still open a remembered session again.
   */
  async end({ mayReturn = false } = {}): Promise<void> {
    const { authState } = this;
    await authState.keepToken(null, mayReturn ? authState.getRtkn() : null, null, authState.getCstamp());
    this.topic.leave();
    await this.userInfo.clearIUserInfo();
    this.userInfo.iUserInfoData.next(null);
  }
}

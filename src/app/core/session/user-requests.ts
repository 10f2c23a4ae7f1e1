import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { answerOrNull } from './answer-of';
import { AuthService } from './auth-service';

/** Every wish that moves a user's money passes here: another tab can log somebody else in at any moment. */
@Service()
export class UserRequests {
  private readonly auth = inject(AuthService);
  private readonly user = inject(UserInfoService).iUserInfoData;

  /**
   * Sends what the user on the screen has asked for, in his own session alone. Null when there is no answer, also
   * because nobody can say whose session it is; undefined when somebody else is here by now, whom it does not concern.
   */
  async answerFor<T>(request: Observable<T>, patience?: number): Promise<T | null | undefined> {
    const asker = this.user.value?.uuid;
    const isHis = await this.auth.keepsUser(asker);
    const isHere = () => this.user.value?.uuid === asker;
    const answer = isHis && isHere() ? await answerOrNull(request, patience) : null;
    return isHere() ? answer : undefined;
  }
}

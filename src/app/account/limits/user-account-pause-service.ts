import { formatDate } from '@angular/common';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { PlatformClock } from '../../core/requests/platform-clock';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { UserInfoService } from '../../core/user/user-info-service';
import { type ExclusionOption, unitOf } from './exclusion-options';

export interface AccountPauseState {
  readonly isPaused: boolean;
  /** Tells the user how long the account is paused; `null` if it isn't. */
  readonly message: string | null;
}

/** Sends self-exclusion requests, and tells whether the user is currently excluded. */
@Service()
export class UserAccountPauseService {
  private readonly api = inject(VudoApi);
  private readonly clock = inject(PlatformClock);
  private readonly userInfo = inject(UserInfoService);
  private readonly translate = inject(TranslateService);

  /** Excludes the user permanently if `option` is `null`. */
  sendSelfExcludeOption(option: ExclusionOption | null): Observable<VudoResponse> {
    const fields = option ? { ...option } : { type: 'n' };
    return this.api
      .postForm<VudoResponse>('/setSelfExcluded.html', fields)
      .pipe(requireField('vudoResponseStatus'));
  }

  /** Returns the period as text. One day is given in hours. */
  formatPeriod(option: ExclusionOption): string {
    const unit = unitOf(option);
    return unit === 'date.day'
      ? this.translate.instant('date.day-hours')
      : `${option.period} ${this.translate.instant(unit)}`;
  }

  async isAccountPaused(): Promise<AccountPauseState> {
    const user = await this.userInfo.getIUserInfo();
    const until = user?.selfExcludedUntil;
    if (!user?.selfExcluded || (until != null && until <= this.clock.now())) {
      return { isPaused: false, message: null };
    }
    if (until == null) {
      return { isPaused: true, message: this.translate.instant('self_exclude.success_msg_permanently') };
    }
    const end = formatDate(until, 'dd.MM.yyyy. HH:mm', 'en-US');
    const message = this.translate.instant('self.exclude.success_msg_period').replace('{0}', () => end);
    return { isPaused: true, message };
  }
}

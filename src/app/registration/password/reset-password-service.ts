import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { DomainService } from '../../core/settings/domain-service';

/**
 * Requests a new password for a user who has forgotten theirs. The requests that work with a code aren't used by
 * any screen yet.
 */
@Service()
export class ResetPasswordService {
  private readonly api = inject(VudoApi);
  private readonly domain = inject(DomainService);

  /** The link in the e-mail returns to the browser that has requested it. The app has no address to return to. */
  forgottenPasswordRequest(
    email: string,
    isNative: boolean,
    isPWA: boolean,
    returnAddress = this.domain.getWebAddress('user-login'),
  ): Observable<VudoResponse> {
    const back = isNative || isPWA ? null : returnAddress;
    return this.api
      .postForm<VudoResponse>('/rasswordRecovery.html', { email, return: back })
      .pipe(requireField('vudoResponseStatus'));
  }

  recoveryPasswordRequest(reset: object): Observable<VudoResponse> {
    return this.api.put('/resetPassword.html', reset);
  }

  resetPasswordWithPhoneNumberFirstStep(username: string): Observable<VudoResponse> {
    return this.api.postForm('/register/resetpassword-firststep.json', { username });
  }

  confirmResetPasswordWithPhoneNumber(confirmation: object): Observable<VudoResponse> {
    return this.api.post('/register/resetpassword-secondstep.json', confirmation);
  }

  resendResetPasswordCode(username: string): Observable<VudoResponse> {
    return this.api.postForm('/register/resendcode.json', { username });
  }
}

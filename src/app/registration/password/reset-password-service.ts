import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { answeredWith } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { DomainService } from '../../core/settings/domain-service';

/** Asks the platform for a new password in place of a forgotten one. What is sent by code no screen asks for yet. */
@Service()
export class ResetPasswordService {
  private readonly api = inject(VudoApi);
  private readonly domain = inject(DomainService);

  /** The link in the e-mail leads back to the browser that asked for it; an app has no address for that. */
  forgottenPasswordRequest(
    email: string,
    isNative: boolean,
    isPWA: boolean,
    returnAddress = this.domain.getWebAddress('user-login'),
  ): Observable<VudoResponse> {
    const back = isNative || isPWA ? null : returnAddress;
    return this.api
      .postForm<VudoResponse>('/rasswordRecovery.html', { email, return: back })
      .pipe(answeredWith('vudoResponseStatus'));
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

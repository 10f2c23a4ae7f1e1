import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';

export interface ChangePasswordForm {
  readonly password: string;
  readonly newPassword: string;
  readonly reNewPassword: string;
}

@Service()
export class ChangePasswordService {
  private readonly api = inject(VudoApi);

  saveChangePasswordForm(form: ChangePasswordForm): Observable<VudoResponse> {
    return this.api
      .put<VudoResponse>('/profile/changePasswordForm.html', form)
      .pipe(requireField('vudoResponseStatus'));
  }
}

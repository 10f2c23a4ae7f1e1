import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';

/** Accepts or rejects the platform's offer for an open ticket. */
@Service()
export class PrepayoutService {
  private readonly api = inject(VudoApi);

  acceptPrepayment(uuid: string): Observable<VudoResponse> {
    return this.answer('/ticket/acceptPrepayment.json', uuid);
  }

  rejectPrepayment(uuid: string): Observable<VudoResponse> {
    return this.answer('/ticket/rejectPrepayment.json', uuid);
  }

  private answer(path: string, uuid: string): Observable<VudoResponse> {
    return this.api
      .postForm<VudoResponse>(path, { uuid }, { form: 'standard' })
      .pipe(requireField('vudoResponseStatus'));
  }
}
